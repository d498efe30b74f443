import { dateFormat } from '../../core/texts/dates'
import { moneyOf } from '../../core/price'
import type { WarrantCbbcStats } from '../../net/calls/derivativeApi'
import { bandScale, rangeOf, roundOut, valueScale } from '../../plot'

/** What the history of some contracts shows, in the order of its legend. */
export const trendSeries = ['price', 'percent', 'turnover'] as const
export type TrendSeries = (typeof trendSeries)[number]

/** The index, the share of the market's turnover in percent, and the turnover in hundreds of millions. */
export type TrendDay = { date: string } & Record<TrendSeries, number>

/** Oldest first. */
export const toTrendDays = ({ stats = [], priceBase = 4 }: WarrantCbbcStats): TrendDay[] =>
  stats
    .map(({ date, hsiLatestPrice, derivativePercent, derivativeTurnover }) => ({
      date: dateFormat(date),
      price: moneyOf(hsiLatestPrice, priceBase),
      percent: derivativePercent / 100,
      turnover: moneyOf(derivativeTurnover, priceBase) / 1e8,
    }))
    .reverse()

/** The first day of each month, with the year where that is new. The chart begins in the midst of the first one. */
export function monthMarks(days: readonly TrendDay[]): { place: number; text: string }[] {
  const months = days.map(({ date }) => date.slice(0, 7))
  const years = new Set<string>()
  return months.flatMap((month, place) => {
    if (month === months[place - 1]) return []
    const [year, digits] = month.split('-') as [string, string]
    const isNewYear = !years.has(year)
    years.add(year)
    return [{ place, text: place === 0 ? '' : isNewYear ? month : digits }]
  })
}

const TOP = 15
const RIGHT = 50
/** Months and the legend. */
const BOTTOM = 50
/** Between lines and bars. */
const GAP = 14
/** Of the height that lines and bars share. */
const LINES = 0.8
/** Across the lines. */
const ROWS = 7

interface Box {
  width: number
  height: number
  /** Room for labels on the left. */
  left: number
}

/** Where everything stands: lines above, bars below, and all of the room for one of them where the other is hidden. */
export function layOutTrend(days: readonly TrendDay[], isShown: Record<TrendSeries, boolean>, box: Box) {
  const { width, height, left } = box
  const [right, bottom] = [width - RIGHT, height - BOTTOM]
  const hasLines = isShown.price || isShown.percent
  const share = !isShown.turnover ? 1 : hasLines ? LINES : 0
  const border = TOP + (bottom - TOP) * share
  const lines = { top: TOP, bottom: share === 1 ? bottom : border - GAP }
  const bars = { top: border, bottom }
  const scaleOf = (series: TrendSeries, pane: { top: number; bottom: number }) => {
    const range = roundOut(rangeOf(days.map((day) => day[series])))
    return { ...range, ...valueScale(range, pane.bottom, pane.top) }
  }
  return {
    ...{ left, right, top: TOP, bottom, lines, bars },
    bands: bandScale(days.length, { left, width: right - left }, 0.1),
    price: scaleOf('price', lines),
    percent: scaleOf('percent', lines),
    turnover: scaleOf('turnover', bars),
    rows: hasLines
      ? Array.from({ length: ROWS }, (_, i) => TOP + ((lines.bottom - TOP) * i) / (ROWS - 1))
      : [],
  }
}
