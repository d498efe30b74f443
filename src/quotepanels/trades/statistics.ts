/*
 * Prepares the statistics of a day's trades for display. Rows by price gain the widths of their
 * bars, and counts are shortened by language. The filters and sortable columns are given as pairs
 * of a number and a name. Those numbers have meaning only within their own list.
 */
import { $env } from '../../core/environment/env'
import type { NumberLike } from '../../core/numbers'
import { $t, makeI18n } from '../../core/texts/texts'
import type { TradeStatisticRow } from '../../net/calls/stockTrades'
import { tickTexts } from './tickTexts'
import { usSessions } from './ticks'

/**
 * The order here is the order of the parts in a bar. The type below comes from it, so a new side
 * will not compile until it has a colour.
 */
const SIDES = ['bidSize', 'askSize', 'bothSize'] as const
export type Side = (typeof SIDES)[number]

/** Fixed: they tell who began a trade, not whether a price rose. */
export const SIDE_COLOURS: Record<Side, string> = {
  bidSize: '#ea3d3d',
  askSize: '#00ba60',
  bothSize: '#6d6d6d',
}

/** Each row with the widths of its bar, in percent of that of the busiest price. */
export function getBWidthRate(rows: readonly TradeStatisticRow[]) {
  // The largest volume of all rows is the measure, not the row's own: 50 beside a busiest 200
  // gives 25.00%. Without rows this is -Infinity, but then no width is worked out.
  const most = Math.max(...rows.map(({ volume }) => volume))
  const widthOf = (size: number) => (size ? `${((size / most) * 100).toFixed(2)}%` : '0')
  return rows.map((row) => ({ ...row, widths: SIDES.map((side) => ({ side, width: widthOf(row[side]) })) }))
}

/**
 * The last five keys are spelled like the columns in SORT_CODES.
 */
export const statisticTexts = makeI18n({
  allTypes: ['全部类型', '全部類型', 'All Type(s)'],
  bought: ['主动买入', '主動買入', 'Active buy'],
  sold: ['主动卖出', '主動賣出', 'Active sell'],
  boughtAndSold: ['主动买入&主动卖出', '主動買入＆賣出', 'Active buying & selling'],
  neutral: ['中性盘', '中性盤', 'Neutral'],
  openingAuction: ['开盘竞价时段', '開市競價時段', 'Opening Auction Session'],
  closingAuction: ['收盘竞价时段', '收市競價時段', 'Closing Auction Session'],
  auctions: ['竞价时段', '競價時段', 'Auction Sessions'],
  byPrice: ['价位分布', '價位分佈', 'Prices Summary'],
  overview: ['数据总览', '數據總覽', 'Data Overview'],
  shares: ['股数统计', '股數統計', 'No. of shares traded'],
  average: ['平均成交价', '平均成交價', 'Avg Filled Price'],
  count: ['总成交笔数', '總成交筆數', 'Tatal Transactions'],
  total: ['总成交量', '總成交量', 'Volume'],
  tradePrice: ['成交价', '成交價', 'Filled Price'],
  bidSize: ['主买', '主買', 'Active buy'],
  askSize: ['主卖', '主賣', 'Active sell'],
  volume: ['成交量', '成交量', 'VOL'],
  rate: ['占比', '佔比', 'Proportion'],
})
const t = statisticTexts

const choice = (value: number, label: string) => ({ value, label })

export const typeList = [
  choice(0, t.allTypes),
  choice(1, t.bought),
  choice(2, t.sold),
  choice(3, t.boughtAndSold),
  choice(4, t.neutral),
]

/** The parts of the day that a market's statistics can be had for. */
export function sessionsOf(market: string) {
  if (market === 'us') return usSessions
  // The same number differs by market: 1 covers both auctions elsewhere, but only the opening one
  // in hk, where 2 is the closing one.
  const parts = [choice(3, tickTexts.allDay), choice(0, tickTexts.regular)]
  if (market !== 'hk') return [...parts, choice(1, t.auctions)]
  return [...parts, choice(1, t.openingAuction), choice(2, t.closingAuction)]
}

const CHINESE = 10_000
const ENGLISH: [size: number, unit: string][] = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
]

/** A number of trades. */
export function countText(value: NumberLike): string {
  // Number(null) would be 0 and read as no trades, so a missing value becomes -1 and ends as '--'.
  // The negated test below catches NaN too.
  const count = Number(value ?? -1)
  if (!(count >= 0)) return '--'
  if (count < CHINESE) return String(count)
  if (!$env.isLangEn) return (count / CHINESE).toFixed(2) + $t(['万', '萬'])
  // Runs from the largest unit down. Counts under 10,000 have already returned, so K fits at the
  // latest: 25_000 gives 25.00K.
  const [size, unit] = ENGLISH.find(([size]) => count >= size)!
  return (count / size).toFixed(2) + unit
}

/** By the column of the table; the server sorts. */
export const SORT_CODES = { tradePrice: 0, bidSize: 1, askSize: 2, bothSize: 3, volume: 4, rate: 5 } as const
export type SortColumn = keyof typeof SORT_CODES
