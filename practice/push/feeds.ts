/** What the push service tells about a security, by the kind of the topic. */
import type { Sent } from '../../src/core/price'
import { KLINE_DIRECTION_TOPIC, KLINE_PERIOD_TOPIC } from '../../src/net/records/klineTypes'
import { SOCKET_MARKETS, type QuotePush } from '../../src/net/push/quotePush'
import type { QuoteRow as ReceivedRow } from '../../src/net/records/quoteRow'
import { readBars } from '../market/bars'
import type { Session } from '../market/exchanges'
import { bookChanges } from '../market/orderBook'
import { countTrades, tradesBack } from '../market/tape'
import { klinePoint, timeSharingPoints } from '../quotes/charts'
import { readDepth } from '../quotes/depth'
import type { View } from '../quotes/desk'
import { pushedOptionQuote } from '../quotes/options'
import { quoteRow } from '../quotes/quoteFields'
import { Reading } from '../quotes/reading'
import { tickOf } from '../quotes/ticks'
import type { Topic } from './topic'

type QuoteRow = Sent<ReceivedRow>
export type Quote = Sent<NonNullable<QuotePush['quote']>[0]>

/**
 * The publisher asks for the version at every beat and calls read only when it differs from the
 * last one told. A version must therefore change with anything that read would show; the number
 * itself has no meaning to the publisher.
 */
interface Feed {
  /** Another number when there may be something new. */
  version(topic: Topic, time: number): number
  /** The news since the moment of the last push, each as a push of its own. Without one: how things stand. */
  read(topic: Topic, view: View, since?: number): Quote[]
  /** For a rate of pushes that the market does not have; else how things stand is told again. */
  invent?(topic: Topic, view: View, turn: number): Quote[]
}

/**
 * The blank at the end of the first string matters: without it turnoverRate and mktCap would melt
 * into one name.
 */
const movingFields = (
  'latestPrice netchng pctchng open high low volume amount avg amp latestTime preClose priceBase turnoverRate ' +
  'mktCap floatCap pe peTTM pb volumeRatio trdStatus level showLevel msInfo sQuote'
).split(' ')
const bookFields = ['bidPrice', 'bidSize', 'askPrice', 'askSize', 'pos', 'brokerData']

/**
 * Turns the table round, from number to market into market to number: an entry 3: 'hk' becomes hk:
 * 3. Object keys come out as text, hence the Number.
 */
const marketNumbers = Object.fromEntries(
  Object.entries(SOCKET_MARKETS).map(([number, market]) => [market, Number(number)]),
)

/** Kinds of quotes that tell the best offers too. */
const WITH_BOOK = ['full', 'desktop_brf1']

/**
 * Changes in the order book count only for topics that show it; other topics would otherwise be
 * pushed with nothing new in them.
 */
const quotes: Feed = {
  version: ({ security, details }, time) =>
    countTrades(security, time) + (WITH_BOOK.includes(details[0] ?? '') ? bookChanges(security, time) : 0),

  read({ security, details }, view, since) {
    // Sent along each time, because a push of changes alone would not say which security it is
    // about.
    const id = { market: marketNumbers[security.market]!, code: security.symbol }
    if (details[0] === 'desktop_brf1') {
      // Options are told in full each time; since plays no part for them.
      const quoteData = pushedOptionQuote(new Reading(security, view))
      return [{ rt: { quote: { id, quoteData } } }]
    }
    const fields = details[0] === 'full' ? [...movingFields, ...bookFields] : movingFields
    const row = quoteRow(new Reading(security, view), fields)
    // The same fields, read again as they stood at the last push. Nothing has to be remembered
    // between pushes but the time, and level and language stay those of the present view.
    const before = since && quoteRow(new Reading(security, { ...view, time: since }), fields)
    const news = before ? changes(row, before) : row
    // Market and symbol are already in the id. The four fields named after them belong beside
    // quoteData, not inside it; those that have not changed are undefined and vanish in JSON.
    const { market: _market, symbol: _symbol, pos, brokerData, msInfo, sQuote, ...quoteData } = news
    return [{ rt: { quote: { id, quoteData, pos, brokerData, msInfo, sQuote } } }]
  },
}

/**
 * With latestPrice going from 80 to 81 and open staying at 79, only latestPrice is left. Objects
 * are compared by their JSON, as two readings may build separate objects with equal content.
 */
function changes(row: QuoteRow, before: QuoteRow): Partial<QuoteRow> {
  const old = before as unknown as Record<string, unknown>
  return Object.fromEntries(
    Object.entries(row).filter(([name, value]) =>
      typeof value === 'object' ? JSON.stringify(value) !== JSON.stringify(old[name]) : value !== old[name],
    ),
  )
}

const minuteLine = (session: Session): Feed => ({
  // The minute is added so that the line also moves on without trades: 179999 ms counts as minute
  // 2, 180000 as minute 3.
  version: ({ security }, time) => countTrades(security, time) + Math.floor(time / 60_000),
  read({ security }, { time }, since) {
    const { hours, priceBase } = security
    const day = hours.dayAt(time, session)
    // At the first push there is no since, and the present time takes its place.
    const points = timeSharingPoints(security, day, time, session, since ?? time)
    return points.map((data) => ({ ts: { data, priceBase } }))
  },
})

/**
 * Finds the number under which a word stands: with a table { 8: 'd' }, the word d gives 8. A word
 * that is not in the table gives NaN, and if it stands there twice the lower number wins, as
 * number-like keys are listed in rising order.
 */
const keyOf = (table: Record<number, string>, word?: string) =>
  Number(Object.keys(table).find((key) => table[Number(key)] === word))

const bars: Feed = {
  version: ({ security }, time) => countTrades(security, time),
  read({ security, details: [period, adjustment] }, { time }) {
    const type = keyOf(KLINE_PERIOD_TOPIC as Record<number, string>, period)
    const direction = keyOf(KLINE_DIRECTION_TOPIC, adjustment)
    // One bar is asked for and sent whole at each push, so since is not needed. If there is none,
    // nothing is pushed.
    const [bar] = readBars(security, time, { type, direction, count: 1 })
    return bar ? [{ kl: { data: klinePoint(security, bar), priceBase: security.priceBase } }] : []
  },
}

/** A list of the newest trades is whole again after the clock has been set ahead. */
const MOST_TRADES = 200

/**
 * Without since the present moment is used, so trades up to now are left out of the first push.
 * The comparison is strict: with since at 1000, a trade at 1000 was told before and one at 1200 is
 * new. No more than MOST_TRADES are looked at for one push.
 */
const trades = (session: Session): Feed => ({
  version: ({ security }, time) => countTrades(security, time),
  read({ security }, { time }, since = time) {
    const day = security.hours.dayAt(time, session)
    return tradesBack(security, day, time, MOST_TRADES, { sessions: [session] })
      .filter((trade) => trade.time > since)
      .reverse()
      .map((trade) => ({ tk: { data: tickOf(security, trade) } }))
  },
  // Repeats the last trade under the present time and with a number raised by the turn: number 57
  // at turn 3 becomes 60, so that repeats can be told apart. If the session has no trade it
  // returns an empty list and not undefined, which keeps the publisher from falling back on read.
  invent({ security }, { time }, turn) {
    const day = security.hours.dayAt(time, session)
    const [last] = tradesBack(security, day, time, 1, { sessions: [session] })
    return last ? [{ tk: { data: tickOf(security, { ...last, time, number: last.number + turn }) } }] : []
  },
})

const depth: Feed = {
  version: ({ security }, time) => countTrades(security, time) + bookChanges(security, time),
  read({ security, details }, { time }) {
    // Any first word but chart and merge means the single form, also when there are no details at
    // all.
    const form = details[0] === 'chart' ? 'chart' : details[0] === 'merge' ? 'merged' : 'single'
    // Taken from the last detail: d=5 gives 5. Where that is no number, is zero or is missing, 10
    // levels are read.
    const levels = Number(details.at(-1)?.replace('d=', '')) || 10
    // The whole book goes out each time, never a difference.
    return [{ ob: { order_book: readDepth(security, time, levels, form) } }]
  },
}

/** By the second word of a topic. */
export const feeds: Record<string, Feed | undefined> = {
  rt: quotes,
  ts: minuteLine('regular'),
  tspre: minuteLine('pre'),
  tsafter: minuteLine('after'),
  kl: bars,
  tk: trades('regular'),
  tkpre: trades('pre'),
  tkafter: trades('after'),
  arcaob: depth,
  sgxob: depth,
}
