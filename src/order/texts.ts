import { makeI18n } from '../core/texts/texts'
import { orderEntryTexts } from '../trade'

/** The vocabulary of an order, with what only the ticket says. */
const own = makeI18n({
  stock: ['股票', '股票', 'Stock'],
  option: ['期权', '期權', 'Option'],
  direction: ['方向', '方向', 'Direction'],
  type: ['类型', '類型', 'Type'],
  trigger: ['触发价', '觸發價', 'Trigger Price'],
  shares: ['股', '股', 'shares'],
  contracts: ['张', '張', 'Con'],
  contractSize: [
    (shares: string) => `每张合约对应${shares}股`,
    (shares: string) => `每張合約對應${shares}股`,
    (shares: string) => `Each contract corresponds to ${shares} shares`,
  ],

  closeShort: ['可平仓', '可平倉', 'Close Short'],
  maxBuy: ['最大可买', '最大可買', 'Maximum Purchase'],
  maxSell: ['持仓可卖', '持倉可賣', 'Max. Sell'],
  buyingPower: ['购买力', '購買力', 'Buying Power'],
  shortSelling: ['可卖空', '可賣空', 'Short Selling'],
  shortPower: ['卖空购买力', '賣空購買力', 'Short Selling Purchasing Power'],
  originalOrder: ['原订单', '原訂單', 'Original order'],
  alreadyTraded: ['已成交', '已成交', 'Already transacted'],
  range: ['可修改范围', '可修改範圍', 'Modifiable scope'],
  money: ['金额', '金額', 'Amount'],

  preMarket: ['盘前交易', '盤前交易', 'Pre-Market Trading'],
  validity: ['有效期', '有效期', 'Valid Date'],
  greyHours: [
    (hours: string) =>
      `暗盘交易时间为${hours}，暗盘成交是由场外报价系统撮合成交，可取消订单但不支持修改订单。`,
    (hours: string) =>
      `暗盤交易時間為${hours}，暗盤成交是由場外報價系統撮合成交，可取消訂單但不支持修改訂單。`,
    (hours: string) =>
      `The grey trading time is ${hours}, and the grey trading is matched by the over-the-counter quotation system. Orders can be cancelled but not modified.`,
  ],

  reset: ['重置', '重置', 'Reset'],
  submit: ['提交', '提交', 'submit'],
  unlock: ['解锁交易', '解鎖交易', 'Unlock'],

  strikePrice: ['行权价', '行權價', 'Strike Price'],
  callPut: ['看涨/跌', '認購/沽', 'CALL/PUT'],
  call: ['看涨CALL', '認購CALL', 'CALL'],
  put: ['看跌PUT', '認沽PUT', 'PUT'],
  days: [
    (days: number) => `${days}天`,
    (days: number) => `${days}天`,
    (days: number) => `${days} day${days > 1 ? 's' : ''}`,
  ],
})

export const ticketTexts = { ...orderEntryTexts, ...own }
