/*
 * Holds the wording of the Stock Connect pages, and writes a date together with its weekday. Each
 * entry lists Simplified Chinese, Traditional Chinese and English, in that order. The boards and
 * the flow directions read these texts while their modules load and keep the results in their own
 * tables.
 */
import { weekdayOf } from '../../core/texts/dates'
import { makeI18n } from '../../core/texts/texts'

/**
 * The position in an entry decides the language, so a new text needs its three wordings in the
 * same order as the rest.
 */
export const connectTexts = makeI18n({
  northFlow: ['北向资金流向', '北向資金流向', 'Northbound Capital Flow'],
  southFlow: ['南向资金流向', '南向資金流向', 'Southward Capital Flow'],
  stockConnect: ['沪股通/深股通', '滬股通/深股通', 'Stock Connect'],
  topFlow: ['资金净流向榜', '資金淨流向榜', 'Net Capital Flow Leaderboard'],
  topTurnovers: ['成交活跃榜', '成交活躍榜', 'Top Turnover Leaderboard'],

  shanghai: ['沪股通', '滬股通', 'Shanghai Connect'],
  shenzhen: ['深股通', '深股通', 'Shenzhen Connect'],
  hongKong: ['港股通', '港股通', 'HK Connect'],
  throughShanghai: ['港股通(沪)', '港股通(滬)', 'SH-HK Connect'],
  throughShenzhen: ['港股通(深)', '港股通(深)', 'SZ-HK Connect'],

  netCapitalFlow: ['资金净流向', '資金淨流向', 'Net Capital Flow'],
  unusedAmount: ['剩余额度', '剩餘額度', 'Remaining Amount'],
  remainingProportion: ['剩余占比', '剩餘占比', 'The Remaining Proportion'],
  unit: ['单位：亿', '單位：億', 'Unit: 100 million'],

  number: ['序号', '序號', 'Serial number'],
  symbol: ['代码', '代碼', 'Symbol'],
  stock: ['股票名称', '股票名稱', 'Stock Name'],
  bought: ['买入额', '買入金額', 'Buy Trades'],
  sold: ['卖出额', '賣出金額', 'Sell Trades'],
  turnover: ['买卖总额', '買賣總額', 'Turnover'],
  netShares: ['净买卖股数', '淨買賣股數', 'Net Buy Qty'],
  shareOfAll: ['买卖股数占流通股比例', '買賣股數佔流通股比例', 'Trade Volume/Shares Out %'],
})

/** A day such as "2024-05-10", with its weekday. */
export const dayText = (date: string) => `${date} ${weekdayOf(date)}`
