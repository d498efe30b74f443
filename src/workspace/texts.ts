import { makeI18n } from '../core/texts/texts'

export const workspaceTexts = makeI18n({
  证券交易: ['证券交易', '證券交易', 'Stock trade'],
  自选股: ['自选股', '自選股', 'Watchlists'],
  K线图: ['K线图', 'K線圖', 'K Line'],
  瀑布盯盘: ['瀑布盯盘', '瀑布盯盤', 'Waterfall stare'],
  成交明细: ['成交明细', '成交明細', 'Ticker'],
  时钟: ['时钟', '時鐘', 'Clock'],
  交易: ['交易', '交易', 'Trade'],
  买卖盘: ['买卖盘', '買賣盤', 'BidAsk'],
  资产: ['资产', '資產', 'Assets'],
  持仓: ['持仓', '持倉', 'Positions'],
  今日订单: ['今日订单', '今日訂單', "Today's orders"],
  历史订单: ['历史订单', '歷史訂單', 'Historical orders'],
  美股深度摆盘: ['美股深度摆盘', '美股深度擺盤', 'US Arcabook'],
  大利市报价: ['大利市报价', '大利市報價', 'Mini quotation'],
  多报价: ['多报价', '多報價', 'Multi quotation'],
  行情: ['行情', '行情', 'Quote'],
  '确定重置吗？': ['确定重置吗？', '確定重置嗎？', 'Are you sure to reset?'],
})
