import { makeI18n } from '../core/texts/texts'

export const ipoTexts = makeI18n({
  current: ['认购中', '認購中', 'Current IPOs'],
  records: ['认购记录', '認購記錄', 'Subs. Record'],
  listed: ['已上市', '已上市', 'Listed'],
  greyMarket: ['今日暗盘', '今日暗盤', "Today's Grey Market"],
  toBeListed: ['待上市', '待上市', 'To Be Listed'],

  operate: ['操作', '操作', 'Operate'],
  subscribe: ['认购', '認購', 'Subscribe'],
  symbol: ['代码', '代碼', 'Symbol'],
  name: ['股票名称', '股票名稱', 'Name'],
  leastAmount: ['起购金额', '起購金額', 'Minimum purchase amount'],
  offerPrice: ['招股价', '招股價', 'Offer Price'],
  lot: ['每手股数', '每手股數', 'Lot Size'],
  cashDeadline: ['现金认购截止时间', '現金認購截止時間', 'Cash Subs. Deadline'],
  financingDeadline: ['融资认购截止时间', '融資認購截止時間', 'Financing Subs. Deadline'],

  cancel: ['撤单', '撤單', 'Cancel order'],
  status: ['状态', '狀態', 'Status'],
  published: ['中签公布', '中簽公布', 'Announce Result'],
  allotted: ['中签股数', '中簽股數', 'Allotted'],
  refund: ['退还金额', '退還金額', 'Amount Refunded'],
  listing: ['上市日期', '上市日期', 'Listing'],
  applied: ['申购时间', '申購時間', 'Submission Time'],
  method: ['认购方式', '認購方式', 'Method'],
  total: ['认购总和', '認購總和', 'Total Amount'],
  ended: ['认购截止', '認購截止', 'Subs. Ended'],
  mayCancel: ['确定撤销订单吗？', '確定撤銷訂單嗎？', 'Are you sure to cancel the order?'],
  cancelled: ['撤单成功', '撤單成功', 'Cancellation successful'],

  issuePrice: ['发行价', '發行價', 'Issue Price'],
  lastPrice: ['最新价', '最新價', 'Latest Price'],
  change: ['累计涨幅', '累計漲幅', 'Acc.% Chg'],
  days: ['上市天数', '上市天數', 'Listed Days'],
  firstClose: ['首日收盘', '首日收盤', '1st Day Closing Price'],
  firstChange: ['首日涨幅', '首日漲幅', '1st Day % Chg'],
  oneLot: ['一手中签率', '一手中簽率', 'One Lot Success Rate'],
  greyChange: ['暗盘涨跌幅', '暗盤漲跌幅', 'Grey Mkt Chg'],

  priceNow: ['现价', '現價', 'Latest Price'],
  changeToday: ['涨跌幅', '漲跌幅', 'Chg'],
  greyTrade: ['暗盘交易', '暗盤交易', 'Grey Market Trade'],
})

/** There is no answer to a cancellation: the records tell. */
export const unknownOutcome = [
  '撤单结果未知，请先查看认购记录',
  '撤單結果未知，請先查看認購記錄',
  'Result unknown. Check your subscription records first',
] as const
