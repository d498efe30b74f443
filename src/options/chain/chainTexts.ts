/*
 * Holds the texts of the option chain in three languages: labels of the sides, notices shown
 * without quotes, and menu entries. Each entry lists simplified Chinese, traditional Chinese and
 * English, in this order.
 */
import { makeI18n } from '../../core/texts/texts'

/**
 * The quotation mark opened in pleaseClick is closed by endOfClick, so these two must change
 * together.
 */
export const chainTexts = makeI18n({
  allTypes: ['全部类型', '全部類型', 'All types'],
  call: ['看涨CALL', 'CALL認購', 'CALL'],
  put: ['看跌PUT', 'PUT認沽', 'PUT'],

  // Without the right to quotes
  takenElsewhere: [
    '您的行情账户在另一端登录使用，当前无法查看期权行情。',
    '您的行情賬戶在另一端登錄使用，當前無法查看期權行情。',
    'Your Quote account is used in another terminal. Option quotes cannot be viewed at this time.',
  ],
  pleaseClick: ['请点击“', '請點擊“', 'Please click "'],
  takeBack: ['重新获取', '重新獲取', 'refresh'],
  endOfClick: ['”', '”', '"'],
  noRight: [
    '暂无期权行情权限，无法查看',
    '暫無期權行情權限，無法查看',
    'No permission right of options quote',
  ],
  get: ['立即获取', '立即獲取', 'Get '],
  optionQuotes: ['期权行情', '期權行情', 'options market information'],
  purchase: ['行情购买', '行情購買', 'Market purchase'],

  // Menus of a contract
  viewOption: ['查看期权', '查看期權', 'View Option'],
  fastTrade: ['快捷交易', '快捷交易', 'Fast Trade'],
  createBuyOrder: ['创建买入订单', '創建買入訂單', 'Create a buy order'],
  createSellOrder: ['创建卖出订单', '創建賣出訂單', 'Create a sell order'],
})
