import type { Security } from '../market/market'
import { readOrderBook } from '../market/orderBook'
import { readQuote } from '../market/quote'
import { isCalculated } from '../market/security'
import { slotsUntil, tradesBack } from '../market/tape'
import { tradesBetween } from '../broker/trading/marketTrades'
import { papersOf } from '../quotes/news'
import { newPatterns, PATTERN_MINUTES, type Direction, type Pattern } from './patterns'

const MINUTE = 60_000

/** What happens to a stock after one moment and up to another. */
export interface Span {
  security: Security
  from: number
  to: number
}

/** The price, and whatever has been paid since, reaches something. */
function isPaid({ security, from, to }: Span, isThere: (price: number) => boolean): boolean {
  const { ladder } = security
  const isIn = (index: number) => isThere(ladder.priceAt(index))
  if (isThere(readQuote(security, to).price)) return true
  const trades = tradesBetween(security, from, to, ['regular'], ({ high, low }) => isIn(high) || isIn(low))
  return trades.some(({ price }) => isIn(price))
}

/** By how many percent the day's price goes beyond the close before. */
function changesBy(span: Span, sign: 1 | -1, percent: number): boolean {
  const { security, from, to } = span
  const { day, preClose } = readQuote(security, to)
  const [{ opens }] = security.hours.stretches(day)
  const today = { ...span, from: Math.max(from, opens - 1) }
  return isPaid(today, (price) => (sign * 100 * (price - preClose)) / preClose > percent)
}

function changesInFiveMinutes({ security, to }: Span, sign: 1 | -1, percent: number): boolean {
  const { day, preClose, price } = readQuote(security, to)
  const [last] = tradesBack(security, day, to - 5 * MINUTE, 1, { sessions: ['regular'] })
  const before = last ? security.ladder.priceAt(last.price) : preClose
  return (sign * 100 * (price - before)) / before > percent
}

/** In the price units of the security. */
const scaled = ({ security }: Span, value: number) => Number((value * 10 ** security.priceBase).toFixed(6))
const barOfDay = ({ security, to }: Span) => readQuote(security, to).bar
function bestOffers({ security, to }: Span) {
  if (isCalculated(security)) return {}
  const { bids, asks } = readOrderBook(security, to, 1)
  return { bid: bids[0], ask: asks[0] }
}

/** Whether a figure reaches a value, by the code of the alert. */
export const figures: Record<number, (span: Span, value: number) => boolean> = {
  1: (span, value) => isPaid(span, (price) => price >= scaled(span, value)),
  2: (span, value) => isPaid(span, (price) => price <= scaled(span, value)),
  3: (span, value) => changesBy(span, 1, value),
  4: (span, value) => changesBy(span, -1, value),
  5: (span, value) => changesInFiveMinutes(span, 1, value),
  6: (span, value) => changesInFiveMinutes(span, -1, value),
  50: (span, value) => (barOfDay(span)?.volume ?? 0) > value,
  51: (span, value) => (barOfDay(span)?.amount ?? 0) > scaled(span, value),
  52(span, value) {
    const { issuedShares, free } = span.security
    return issuedShares > 0 && (100 * (barOfDay(span)?.volume ?? 0)) / (issuedShares * free) > value
  },
  53: (span, value) => (bestOffers(span).ask?.price ?? Infinity) < scaled(span, value),
  54: (span, value) => (bestOffers(span).ask?.size ?? 0) > value,
  55: (span, value) => (bestOffers(span).bid?.price ?? 0) > scaled(span, value),
  56: (span, value) => (bestOffers(span).bid?.size ?? 0) > value,
}

/** The patterns that the minutes which have ended in this time have completed. */
function patternsOf({ security, from, to }: Span) {
  const minutes = slotsUntil(security, security.hours.dayAt(to), to).filter(
    ({ begins }) => begins + MINUTE <= to,
  )
  const last = minutes.at(-1)
  if (!last || last.begins + MINUTE <= from) return []
  return newPatterns(minutes.flatMap(({ sum }) => sum ?? []).slice(-PATTERN_MINUTES))
}

const hasPattern = (wanted: Pattern) => (span: Span) =>
  patternsOf(span).some(({ pattern }) => pattern === wanted)
const pointsTo = (wanted: Direction) => (span: Span) =>
  patternsOf(span).some(({ direction }) => direction === wanted)
const hasPaper =
  (...types: number[]) =>
  ({ security, from, to }: Span) =>
    papersOf(security, to).some(
      ({ time, paper }) => time > from && (!types.length || types.includes(paper.type)),
    )

/** Whether something has happened, by the code of the alert. */
export const events: Record<number, (span: Span) => boolean> = {
  11: hasPattern('classic'),
  12: hasPattern('candlestick'),
  13: hasPattern('indicator'),
  14: hasPattern('shock'),
  15: hasPaper(),
  16: pointsTo('up'),
  17: pointsTo('down'),
  /** Interim reports, and results. */
  18: hasPaper(2, 3),
}
