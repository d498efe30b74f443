/*
 * Decides whether something a user waits for has come about in a span of market time. Two tables,
 * keyed by the code of the alert, hold the texts and the tests: figures compare a number with the
 * user's value, events look for chart patterns or papers. The caller passes the time of its last
 * look and the present one, so what happened between two looks is found too. Nothing is remembered
 * here; the state of an alert stays with the caller.
 */
import type { Text } from '../../src/core/texts/texts'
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
  /**
   * Exclusive for papers and ended minutes: what came at this very moment belonged to the look
   * before.
   */
  from: number
  to: number
}

/** The price, and whatever has been paid since, reaches something. */
function isPaid({ security, from, to }: Span, isThere: (price: number) => boolean): boolean {
  const { ladder } = security
  const isIn = (index: number) => isThere(ladder.priceAt(index))
  // The standing price counts even if nobody has traded in the span, so a value that is reached
  // already is found at the first look.
  if (isThere(readQuote(security, to).price)) return true
  // High and low are enough to pass over trades, because the conditions are one-sided: if any
  // price between them is high or low enough, one of the two is. A condition for a band in the
  // middle would need another filter.
  const trades = tradesBetween(security, from, to, ['regular'], ({ high, low }) => isIn(high) || isIn(low))
  return trades.some(({ price }) => isIn(price))
}

/** By how many percent the day's price goes beyond the close before. */
function changesBy(span: Span, sign: 1 | -1, percent: number): boolean {
  const { security, from, to } = span
  const { day, preClose } = readQuote(security, to)
  const [{ opens }] = security.hours.stretches(day)
  // Trades of an earlier day must not be measured against today's preClose, so the span begins no
  // sooner than a millisecond before the opening.
  const today = { ...span, from: Math.max(from, opens - 1) }
  // From a close of 50000, a price of 48500 gives 3 with sign -1. That exceeds 2.9 but not 3.
  return isPaid(today, (price) => (sign * 100 * (price - preClose)) / preClose > percent)
}

/**
 * Compares two moments and leaves the start of the span aside, so a jump that is gone by the time
 * of the look is not seen.
 */
function changesInFiveMinutes({ security, to }: Span, sign: 1 | -1, percent: number): boolean {
  const { day, preClose, price } = readQuote(security, to)
  const [last] = tradesBack(security, day, to - 5 * MINUTE, 1, { sessions: ['regular'] })
  // With no regular trade that day up to five minutes ago, as just after the opening, the close
  // before stands in. From 40000 to 40400 is a rise of 1 percent.
  const before = last ? security.ladder.priceAt(last.price) : preClose
  return (sign * 100 * (price - before)) / before > percent
}

/** In the price units of the security. */
const scaled = ({ security }: Span, value: number) => Number((value * 10 ** security.priceBase).toFixed(6))
const barOfDay = ({ security, to }: Span) => readQuote(security, to).bar
/**
 * A calculated security has no order book. The empty answer lets the figures below fall back on
 * values that reach nothing, given a user's value of zero or more.
 */
function bestOffers({ security, to }: Span) {
  if (isCalculated(security)) return {}
  const { bids, asks } = readOrderBook(security, to, 1)
  return { bid: bids[0], ask: asks[0] }
}

const price = (value: number) => value.toFixed(3)
const percent = (value: number) => `${value.toFixed(2)}%`
const amount = (value: number) => value.toLocaleString('en')

interface Figure {
  /** What the alert says has happened, and how it writes the value. */
  text: Text
  write(value: number): string
  /**
   * The value comes in the user's units; whoever compares it with prices or turnover has to scale
   * it first.
   */
  reaches(span: Span, value: number): boolean
}

/** Figures that can reach a value, by the code of the alert. */
export const figures: Record<number, Figure> = {
  1: {
    text: ['股价涨到', '股價升到', 'The price has risen to'],
    write: price,
    // With a priceBase of 3, a value of 350.2 is compared as 350200. Equality is enough here,
    // unlike in the figures that have to exceed.
    reaches: (span, value) => isPaid(span, (price) => price >= scaled(span, value)),
  },
  2: {
    text: ['股价跌到', '股價跌到', 'The price has fallen to'],
    write: price,
    reaches: (span, value) => isPaid(span, (price) => price <= scaled(span, value)),
  },
  3: {
    text: ['日涨幅超过', '日升幅超過', 'Today the price has risen by more than'],
    write: percent,
    reaches: (span, value) => changesBy(span, 1, value),
  },
  4: {
    text: ['日跌幅超过', '日跌幅超過', 'Today the price has fallen by more than'],
    write: percent,
    reaches: (span, value) => changesBy(span, -1, value),
  },
  5: {
    text: ['5分钟涨幅超过', '5分鐘升幅超過', 'In 5 minutes the price has risen by more than'],
    write: percent,
    reaches: (span, value) => changesInFiveMinutes(span, 1, value),
  },
  6: {
    text: ['5分钟跌幅超过', '5分鐘跌幅超過', 'In 5 minutes the price has fallen by more than'],
    write: percent,
    reaches: (span, value) => changesInFiveMinutes(span, -1, value),
  },
  50: {
    text: ['成交量超过', '成交量超過', 'The volume exceeds'],
    write: amount,
    reaches: (span, value) => (barOfDay(span)?.volume ?? 0) > value,
  },
  51: {
    text: ['成交额超过', '成交額超過', 'The turnover exceeds'],
    write: amount,
    // Turnover is counted in price units and is scaled, while volume above is a plain number of
    // shares.
    reaches: (span, value) => (barOfDay(span)?.amount ?? 0) > scaled(span, value),
  },
  52: {
    text: ['换手率高于', '換手率高於', 'The turnover rate exceeds'],
    write: percent,
    reaches(span, value) {
      const { issuedShares, free } = span.security
      // Percent of the free shares: 10,000 traded of 1,000,000 issued with free at 0.5 make 2.
      // Without the first check a division by zero could give Infinity, which exceeds any value.
      return issuedShares > 0 && (100 * (barOfDay(span)?.volume ?? 0)) / (issuedShares * free) > value
    },
  },
  53: {
    text: ['卖一价低于', '賣盤一檔價低於', 'The best ask is below'],
    write: price,
    // No ask counts as infinitely dear, since 0 would be below any positive value.
    reaches: (span, value) => (bestOffers(span).ask?.price ?? Infinity) < scaled(span, value),
  },
  54: {
    text: ['卖一量高于', '賣盤一檔量高於', 'The volume at the best ask exceeds'],
    write: amount,
    reaches: (span, value) => (bestOffers(span).ask?.size ?? 0) > value,
  },
  55: {
    text: ['买一价高于', '買盤一檔價高於', 'The best bid is above'],
    write: price,
    reaches: (span, value) => (bestOffers(span).bid?.price ?? 0) > scaled(span, value),
  },
  56: {
    text: ['买一量高于', '買盤一檔量高於', 'The volume at the best bid exceeds'],
    write: amount,
    reaches: (span, value) => (bestOffers(span).bid?.size ?? 0) > value,
  },
}

/** The patterns that the minutes which have ended in this time have completed. */
function patternsOf({ security, from, to }: Span) {
  // The running minute is left out, for its prices may still change.
  const minutes = slotsUntil(security, security.hours.dayAt(to), to).filter(
    ({ begins }) => begins + MINUTE <= to,
  )
  const last = minutes.at(-1)
  // If the last ended minute was over by the previous look, it has been judged already. Looks at
  // 10:00:20 and 10:00:40 both end with the minute from 09:59, and the second finds nothing.
  if (!last || last.begins + MINUTE <= from) return []
  // Minutes without trades have no sum and drop out, so the minutes compared need not follow each
  // other directly.
  return newPatterns(minutes.flatMap(({ sum }) => sum ?? []).slice(-PATTERN_MINUTES))
}

const hasPattern = (wanted: Pattern) => (span: Span) =>
  patternsOf(span).some(({ pattern }) => pattern === wanted)
/**
 * A flat pattern counts for neither the long nor the short signal.
 */
const pointsTo = (wanted: Direction) => (span: Span) =>
  patternsOf(span).some(({ direction }) => direction === wanted)
/**
 * Called without types it accepts any paper.
 */
const hasPaper =
  (...types: number[]) =>
  ({ security, from, to }: Span) =>
    papersOf(security, to).some(
      ({ time, paper }) => time > from && (!types.length || types.includes(paper.type)),
    )

/** What can happen, by the code of the alert. */
export const events: Record<number, { text: Text; happens(span: Span): boolean }> = {
  11: { text: ['出现经典形态', '出現經典形態', 'There is a classic form'], happens: hasPattern('classic') },
  12: {
    text: ['出现K线形态', '出現K線形態', 'There is a candlestick form'],
    happens: hasPattern('candlestick'),
  },
  13: {
    text: ['出现指标形态', '出現指標形態', 'There is an indicator form'],
    happens: hasPattern('indicator'),
  },
  14: { text: ['出现震荡形态', '出現震盪形態', 'There is a shock form'], happens: hasPattern('shock') },
  15: { text: ['有新公告', '有新公告', 'There is a new announcement'], happens: hasPaper() },
  16: { text: ['出现利好形态信号', '出現利好形態信號', 'There is a long signal'], happens: pointsTo('up') },
  17: {
    text: ['出现利空形态信号', '出現利空形態信號', 'There is a short signal'],
    happens: pointsTo('down'),
  },
  /** Interim reports, and results. */
  18: { text: ['有新财报', '有新財報', 'There is a new financial report'], happens: hasPaper(2, 3) },
}
