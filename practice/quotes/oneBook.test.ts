/*
 * Checks that separate calls agree about one security at one moment. The ticks of the day are the
 * yardstick: prices, volume and amount in the detail row, the statistics and the flow of money
 * must all follow from them, and the order book must match the bid and ask in the row. The market
 * reads its clock from a variable that the test sets before it asks about a sample.
 */
import { expect, it } from 'vitest'
import { createBroker } from '../broker/broker'
import { createMarket, type Security } from '../market/market'
import { quoteService } from '.'

/**
 * The market gets a function that reads this variable, so setting it moves the clock without
 * building market, broker and service anew.
 */
let now = Date.parse('2026-06-03T06:00:00Z')
const market = createMarket(() => now)
const broker = createBroker({ deliver() {}, market })
const service = quoteService(market, broker)
const user = broker.users.find(({ quotes }) => quotes === 'realTime')!
broker.quoteRights.claim(user, 'device', true)

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Reply = any
function ask(call: string, params: object): Reply {
  // Turns 'GET v1/optiondate' into 'GET /quotes-dataservice-app/api/v1/optiondate', the key of the
  // handler in the service.
  const path = call.replace(' ', ' /quotes-dataservice-app/api/') as keyof typeof service
  // The token is for the same user and device that claimed quote rights above.
  const headers = { 'x-quotestoken': broker.quoteRights.tokenFor(user, 'device'), 'x-lang': '3' }
  return service[path]!({ params: { ...params }, headers, host: '' })
}

const moments = {
  'in the morning': '2026-06-03T02:11:07Z',
  'at lunch': '2026-06-03T04:20:00Z',
  'after the close': '2026-06-03T08:30:00Z',
  'before New York opens': '2026-06-03T12:59:30Z',
  'when New York trades': '2026-06-03T17:45:11Z',
  'after New York has closed': '2026-06-03T21:10:00Z',
  'on a Sunday': '2026-06-07T09:00:00Z',
}

const isKind =
  (market: string, type3: number) =>
  (one: Security): boolean =>
    one.market === market && one.type3 === type3

const kinds: Record<string, (security: Security) => boolean> = {
  'Hong Kong stocks': isKind('hk', 10104),
  'Hong Kong funds': isKind('hk', 20102),
  warrants: isKind('hk', 50102),
  'bull and bear contracts': isKind('hk', 50103),
  'US stocks': isKind('us', 10105),
  'Shanghai stocks': isKind('sh', 10101),
  'Shenzhen stocks': isKind('sz', 10101),
  'Singapore stocks': isKind('sg', 10110),
}

/** One for each moment, from the small to the large. */
function samplesOf(kind: string): Security[] {
  const all = kind === 'options' ? options() : [...market.listings.values()].filter(kinds[kind]!)
  // Each place is three tenths of the one before. A list of 100 gives the places 90, 27, 8, 2, 0,
  // 0 and 0, so a short list may yield the same security for several moments.
  return Object.keys(moments).map((_, place) => all[Math.floor(all.length * 0.9 * 0.3 ** place)]!)
}

function options(): Security[] {
  // Takes the third expiry, and below it the calls of up to 40 strikes.
  const { maturityDate } = ask('GET v1/optiondate', { market: 'us', code: 'AAPL' }).list[2]
  const { rowList } = ask('GET v2/optionchain', { market: 'us', code: 'AAPL', maturityDate, count: '40' })
  return rowList.map(({ callData }: Reply) => market.find('usoption', callData.code)!)
}

const sum = (list: Reply[], read: (one: Reply) => number) => list.reduce((all, one) => all + read(one), 0)

/** Every trade of the day, page by page. */
function allTicks({ market, symbol }: Security): Reply[] {
  const ticks: Reply[] = []
  // The first page starts from zeros, and each answer brings the context for the next. An empty
  // page ends the loop.
  let pageCtx = { seq: 0, from: 0, session: 0 }
  for (;;) {
    const page = ask('POST v3-1/tick', { id: { market, symbol }, pageCtx, count: 1000, session: 1 })
    if (!page.list.length) return ticks
    ticks.push(...page.list)
    pageCtx = page.nextPageCtx
  }
}

it.each([...Object.keys(kinds), 'options'])('all answers about %s tell the same', (kind) => {
  samplesOf(kind).forEach((security, place) => {
    const [when, time] = Object.entries(moments)[place]!
    // Has to come before the calls below, or they would answer for the moment of the previous
    // sample.
    now = Date.parse(time)
    const { id, symbol } = security
    const label = `${id} ${when}`
    const stock = { market: security.market, symbol }
    const row = ask('POST v3/detail', { ids: [stock] }).list[0]

    const ticks = allTicks(security)
    const prices = ticks.map(({ price }) => price)
    const volume = sum(ticks, (tick) => tick.volume)
    // Ticks come newest first, so the first price is the latest and the last one the open. Without
    // a trade the latest is the previous close, while open, high, low and volume are 0.
    expect(row, label).toMatchObject({
      latestPrice: prices[0] ?? row.preClose,
      open: prices.at(-1) ?? 0,
      high: prices.reduce((a, b) => Math.max(a, b), 0),
      low: prices.reduce((a, b) => Math.min(a, b), prices[0] ?? 0),
      volume,
      amount: sum(ticks, (tick) => tick.price * tick.volume) * (row.multiplier ?? 1),
    })

    if (kind !== 'options') {
      const marketTimeType = security.market === 'us' ? 1 : 3
      const of = (bidOrAskType: number) => ask('GET v1/statistic', { ...stock, bidOrAskType, marketTimeType })
      // The gap skips the answer for type 3. Types 1, 2 and 4 must share out the whole volume
      // between them, and totalBidCount is compared with a volume in spite of its name.
      const [all, bought, sold, , neither] = [0, 1, 2, 3, 4].map(of)
      expect(all, label).toMatchObject({ totalTradeCount: ticks.length, totalTradeVol: volume })
      expect(all.totalBidCount, label).toBe(bought.totalTradeVol)
      expect(
        sum([bought, sold, neither], ({ totalTradeVol }) => totalTradeVol),
        label,
      ).toBe(volume)
    }

    const flow = ask('GET v2/mincapflow', { id })
    // Direction 1 is money in and 2 is money out; ticks with another direction count for neither.
    const begunBy = (side: number) =>
      sum(ticks, (tick) => (tick.direction === side ? tick.price * tick.volume : 0))
    expect([flow.in, flow.out], label).toEqual([begunBy(1), begunBy(2)])
    // The list may be empty, and then the net flow has to be 0.
    expect(ask('GET v2-2/capflow', { id }).list[0]?.netin ?? 0, label).toBe(flow.netin)

    const book = ask('POST v1/depthorderbook', { ...stock, depth: 60, merge: true })
    const [bids, asks] = [book.bid, book.ask].map((side: Reply[]) => side.map(({ price }) => price))
    // Bids come best first, so they are turned round to rise towards the asks. Being equal to its
    // own sorted set means that no price occurs twice and the best bid lies below the best ask.
    const ladder = [...bids!.toReversed(), ...asks!]
    expect(ladder, label).toEqual([...new Set(ladder)].sort((a, b) => a - b))
    const [bidPrice, askPrice] = [bids![0] ?? 0, asks![0] ?? 0]
    expect(row, label).toMatchObject({ bidPrice, askPrice, pos: { posData: { 0: { bidPrice, askPrice } } } })
    // With no trdStatus set, the last trade must lie at the best bid or the best ask; where the
    // row has an sQuote, its price counts instead.
    if (!row.trdStatus)
      expect([bidPrice, askPrice], label).toContain(row.sQuote?.latestPrice ?? row.latestPrice)
  })
})
