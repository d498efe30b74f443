/*
 * Builds the row of a quote from a `Reading`, through a table that has one small function for each
 * field. `quoteRow` picks the functions by the names a client sends, runs just those, and adds
 * market and symbol. Helpers such as `ofBook` and `ofShares` wrap a reader so that it answers
 * undefined where the field has no meaning for the security, as with the shares of an index. The
 * functions take what they need from the reading and its view, whose time decides how much of the
 * day is seen. The ranked lists reuse many of these functions under other names.
 */
import type { Sent } from '../../src/core/price'
import type { BrokerQueue, OrderBook, QuoteRow as ReceivedRow } from '../../src/net/records/quoteRow'
import { readVolumeRatio } from '../market/activity'
import { chance } from '../market/chance'
import { lastDividend, limitPricesOn } from '../market/history'
import type { Security } from '../market/market'
import { readBrokerQueue, readOrderBook, type Offer } from '../market/orderBook'
import { connectLinks, isGrey, marginRatio, shortSelling } from '../market/permissions'
import { averagePrice, readAfterClose } from '../market/quote'
import { isCalculated } from '../market/security'
import { hasEnded, tradesBack } from '../market/tape'
import { contractFields } from './contractFields'
import { readMarketState } from './marketState'
import { percentOf } from './percent'
import type { Reading } from './reading'

type QuoteRow = Sent<ReceivedRow>
/**
 * Each reader has to return the type its field has in the row. The table is checked with
 * `satisfies` rather than declared as `Fields`, so its own keys stay known to `quoteRow` and to
 * the ranked lists, and none of its readers counts as optional.
 */
type Fields = { [Name in keyof QuoteRow]?: (reading: Reading) => QuoteRow[Name] }

const currencies = { sh: 1, sz: 1, us: 2, usoption: 2, hk: 3, sg: 5 }

/** Every field of a quote, by the name that clients ask for. */
export const quoteFields = {
  name: ({ security, text }) => text(security.name),
  // The three types nest as leading digits. A `type3` of 50412 would give a `type2` of 504 and a
  // `type1` of 5.
  type1: ({ security }) => Math.floor(security.type3 / 10_000),
  type2: ({ security }) => Math.floor(security.type3 / 100),
  type3: ({ security }) => security.type3,
  exchange: ({ security }) => security.exchange,
  listSector: ({ security }) => security.board ?? 0,
  currency: ({ security }) => currencies[security.market],
  priceBase: ({ security }) => security.priceBase,
  trdUnit: ({ security }) => security.lot,
  // The distance from the present price to the next one up the ladder, always told with four
  // decimals. With a `priceBase` of 2, a step of 20 becomes 20 * 100 = 2000, which is 0.20 either
  // way.
  qtyUnit: ({ security: { ladder, priceBase }, quote }) => {
    const index = ladder.indexOf(quote.price)
    return (ladder.priceAt(index + 1) - ladder.priceAt(index)) * 10 ** (4 - priceBase)
  },
  stc: ({ security }) => security.stc,
  qtType: (reading) => (isTraded(reading) ? 1 : 5),
  greyFlag: ({ security }) => (isGrey(security) ? 1 : 0),
  trdStatus: ({ security, view }) => (hasEnded(security, view.time) ? 1 : 0),
  level: ({ view }) => view.level,
  showLevel: ({ view }) => view.level,
  msInfo: readMarketState,

  latestPrice: ({ quote }) => quote.price,
  preClose: ({ quote }) => quote.preClose,
  netchng: ({ quote }) => quote.price - quote.preClose,
  pctchng: ({ quote }) => percentOf(quote.price - quote.preClose, quote.preClose),
  // A day may have no bar yet. Open, high, low, volume and amount are 0 then, while the latest
  // price still comes from the quote.
  open: ({ quote }) => quote.bar?.open ?? 0,
  high: ({ quote }) => quote.bar?.high ?? 0,
  low: ({ quote }) => quote.bar?.low ?? 0,
  volume: ({ quote }) => quote.bar?.volume ?? 0,
  amount: ({ quote }) => quote.bar?.amount ?? 0,
  // Without a bar there is nothing to average, so the price itself stands in and clients never get
  // an average of 0 beside a real price.
  avg: ({ security, quote: { bar, price } }) => (bar ? averagePrice(security, bar) : price),
  amp: ({ quote: { bar, preClose } }) => (bar ? percentOf(bar.high - bar.low, preClose) : 0),
  // The time of the last trade in the regular session up to the moment viewed, not the time of
  // asking. Before the first such trade it is the opening of the day's first stretch of trading.
  latestTime: ({ security, view, quote }) => {
    const [last] = tradesBack(security, quote.day, view.time, 1, { sessions: ['regular'] })
    const { opens } = security.hours.stretches(quote.day)[0]
    return security.hours.stamp(last?.time ?? opens)
  },
  week52High: ({ year }) => year.high,
  week52Low: ({ year }) => year.low,
  historyHigh: (reading) => (reading.security.market === 'sg' ? reading.history.high : undefined),
  historyLow: (reading) => (reading.security.market === 'sg' ? reading.history.low : undefined),
  upperLimit: ({ security, quote }) => limitPricesOn(security, quote.preClose)?.upper,
  lowerLimit: ({ security, quote }) => limitPricesOn(security, quote.preClose)?.lower,
  up: ({ breadth }) => breadth?.up,
  unchange: ({ breadth }) => breadth?.unchange,
  down: ({ breadth }) => breadth?.down,
  // A ratio rather than a percentage, but told in the same ten-thousandths: 1.5 becomes 15000.
  volumeRatio: ({ security, view, quote }) =>
    Math.round(readVolumeRatio(security, view.time, quote) * 10_000),

  issuedShare: ofShares(({ security }) => security.issuedShares),
  floatShare: ofShares(floatShares),
  issueShares: ofShares(({ security }) => security.issuedShares),
  mktCap: ofShares(({ security, quote }) => security.issuedShares * quote.price),
  floatCap: ofShares((reading) => floatShares(reading) * reading.quote.price),
  totalAsset: ofShares(({ security, quote }) =>
    Math.round((security.issuedShares * quote.price) / 10 ** security.priceBase),
  ),
  turnoverRate: ofShares((reading) => percentOf(reading.quote.bar?.volume ?? 0, floatShares(reading))),
  // Without a company these fields take over the missing value instead of a number. The ratios
  // below divide by the unrounded figures, so they can differ a little from a division by the
  // rounded `eps` told here. Earnings of zero give a ratio of 0, by the rule of `percentOf`, and
  // losses a negative one.
  eps: ({ company }) => company && Math.round(company.eps),
  epsTTM: ({ company }) => company && Math.round(company.epsTTM),
  pe: ({ company, quote }) => company && percentOf(quote.price, company.eps),
  peTTM: ({ company, quote }) => company && percentOf(quote.price, company.epsTTM),
  pb: ({ company, quote }) => company && percentOf(quote.price, company.bookValue),
  dividend: ofShares(({ security, quote }) => lastDividend(security, quote.day)),
  divYield: ofShares(({ security, quote }) => percentOf(lastDividend(security, quote.day), quote.price)),
  postVolume: ({ security, view, quote }) => readAfterClose(security, quote.day, view.time)?.volume,
  postAmount: ({ security, view, quote }) => readAfterClose(security, quote.day, view.time)?.amount,

  pos: (reading) => (isTraded(reading) ? readPositions(reading) : undefined),
  brokerData: (reading) =>
    reading.security.market === 'hk' && isTraded(reading) ? readBrokerData(reading) : undefined,
  bidPrice: ofBook(({ bids }) => bids[0]?.price),
  bidSize: ofBook(({ bids }) => bids[0]?.size),
  askPrice: ofBook(({ asks }) => asks[0]?.price),
  askSize: ofBook(({ asks }) => asks[0]?.size),
  sQuote: (reading) => (isTraded(reading) ? readExtendedQuote(reading) : undefined),

  ...contractFields,

  scmType: ({ security }) => connectLinks(security),
  // Shares of Shanghai and Shenzhen get 5, or 7 where the draw falls below 0.12, since 5 | 2 is 7.
  // Other markets get undefined.
  aStockFlag: ({ security: { market, fate } }) =>
    market === 'sh' || market === 'sz' ? 5 | (chance(fate, 30) < 0.12 ? 2 : 0) : undefined,
  marginRatio: ({ security }) => marginRatio(security),
  jyShortShell: ({ security }) => shortSelling(security).canBorrow,
  shortRate: ({ security }) => shortSelling(security).margin,
  feeRate: ({ security }) => shortSelling(security).interest,
  maxAvailable: ({ security }) => shortSelling(security).available,
  ah: ({ security: { twin }, text }) => twin && linkTo(twin, text),
  adr: ({ security: { receipt }, text }) => receipt && linkTo(receipt.other, text),
} satisfies Fields

/**
 * Calculated securities have no offers to show. This test is what leaves `pos`, `brokerData`,
 * `sQuote` and the best bid and ask undefined for them.
 */
function isTraded({ security }: Reading): boolean {
  return !isCalculated(security)
}

/** 0 where nobody waits on that side. */
function ofBook(read: (book: Reading['book']) => number | undefined) {
  // Two kinds of nothing are kept apart: undefined for a security without a book, 0 for a book
  // with an empty side.
  return (reading: Reading) => (isTraded(reading) ? (read(reading.book) ?? 0) : undefined)
}

/** An index has no shares. */
function ofShares(read: (reading: Reading) => number) {
  // A `type3` from 60000 to 69999 marks an index. The reader is not even called for it, so readers
  // wrapped here may count on shares.
  return (reading: Reading) => (Math.floor(reading.security.type3 / 10_000) === 6 ? undefined : read(reading))
}

/**
 * `free` is a fraction of the issued shares: 0.25 of 1000 makes 250. `floatShare`, `floatCap` and
 * `turnoverRate` all go through here and so rest on the same number.
 */
function floatShares({ security }: Reading): number {
  return Math.round(security.issuedShares * security.free)
}

const linkTo = ({ market, symbol, name }: Security, text: Reading['text']) => ({
  market,
  symbol,
  name: text(name),
})

/**
 * Pairs bids and asks level by level. The shorter side is filled up with zeros, and at least one
 * level is told even if both sides are empty. `cittThan` weighs the sides against each other: 300
 * bid and 100 asked give 200 / 400, told as 5000, and two empty sides give 0.
 */
function readPositions({ book }: Reading): Sent<OrderBook> {
  const { bids, asks } = book
  const none = { price: 0, size: 0, orders: 0 }
  const sum = (offers: Offer[]) => offers.reduce((all, { size }) => all + size, 0)
  return {
    posData: Array.from({ length: Math.max(bids.length, asks.length, 1) }, (_, level) => {
      const [bid, ask] = [bids[level] ?? none, asks[level] ?? none]
      return {
        bidPrice: bid.price,
        bidSize: bid.size,
        bidOrderCount: bid.orders,
        askPrice: ask.price,
        askSize: ask.size,
        askOrderCount: ask.orders,
      }
    }),
    cittThan: percentOf(sum(bids) - sum(asks), sum(bids) + sum(asks)),
  }
}

/** So many lines of a broker queue are told. */
const QUEUE = 40

/** Numbers of brokers, with a mark where the next price begins. */
function readBrokerData({ security, view }: Reading): BrokerQueue {
  // Reads a book of its own, `QUEUE` levels deep, instead of the one in the reading. The brokers
  // of all levels are strung together with a mark before each level but the first: bids of [11,
  // 12] and [13] become 11, 12, `s-1`, 13, and asks would have `s1`. Marks count towards the 40
  // lines, since the cut comes after they are put in.
  const { bids, asks } = readOrderBook(security, view.time, QUEUE)
  const queue = (offers: Offer[], sign: string) =>
    readBrokerQueue(security, offers)
      .flatMap((brokers, level) => [...(level ? [`s${sign}${level}`] : []), ...brokers])
      .slice(0, QUEUE)
      .map((Id) => ({ Id }))
  return { bidBroker: queue(bids, '-'), askBroker: queue(asks, '') }
}

/** Compared with the last price of the regular hours. */
function readExtendedQuote({ security, quote, extended, view }: Reading): QuoteRow['sQuote'] {
  // Undefined when the reading has no extended session. The change is measured from `quote.price`,
  // not from `preClose`, and the time is the moment viewed rather than that of the last trade.
  const bar = extended
  return (
    bar && {
      symbol: security.symbol,
      latestPrice: bar.close,
      netchng: bar.close - quote.price,
      pctchng: percentOf(bar.close - quote.price, quote.price),
      high: bar.high,
      low: bar.low,
      volume: bar.volume,
      amount: bar.amount,
      latestTime: security.hours.stamp(view.time),
    }
  )
}

/** The fields asked for, or all. */
export function quoteRow(reading: Reading, props?: string[]): QuoteRow {
  const { market, symbol } = reading.security
  // An empty list of names means all fields, just as a missing one does.
  const names = (props?.length ? props : Object.keys(quoteFields)) as (keyof typeof quoteFields)[]
  const entries = names
    .filter((name) => name in quoteFields)
    .map((name) => [name, quoteFields[name](reading)])
  // Market and symbol come last and whatever was asked for, so a client can tell which security a
  // short row belongs to. Four fields asked for make a row of six.
  return { ...Object.fromEntries(entries), market, symbol }
}
