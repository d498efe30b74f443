/*
 * Checks the trade marks of a chart against the bars that the same market serves. The clock stands
 * still and the service's handler is called directly, without a server. For one stock of each
 * market, the daily marks are compared with the daily bars, and then the last day is asked for
 * again by the minute.
 */
import { expect, it } from 'vitest'
import { createBroker } from '../../broker/broker'
import { KLineDirection, KLineType } from '../../../src/net/records/klineTypes'
import type { OrderKline } from '../../../src/net/trade/orderApi'
import { readBars } from '../../market/bars'
import { createMarket } from '../../market/market'
import { timeSharingPoints } from '../../quotes/charts'
import { tradeMarks } from './tradeMarks'

/**
 * Afternoon in Hong Kong and Shanghai, after the close, but early morning in New York, before the
 * regular session.
 */
const NOW = Date.parse('2026-06-03T09:00:00Z')
const market = createMarket(() => NOW)
const broker = createBroker({ deliver() {}, market })
const user = broker.users[0]!
const client = user.clients[0]!
const account = client.accounts[0]!
/**
 * The handler wants a logged-in session, so one is opened by hand and its token is sent as the
 * authorization.
 */
const authorization = broker.sessions.open({ user, client, account, device: 'device' })

/**
 * Flattens the answer to one entry for each bar, with the purchases before the sales. The first
 * mark must exist, or reading its content throws and the test fails.
 */
function tradesOf(id: { market: string; symbol: string }, type: 0 | 1, beginDate: number, endDate: number) {
  const params = { ...id, type, beginDate, endDate }
  const answer = tradeMarks(broker)['POST /api/order/query-order-kline/v1']!
  const { list } = answer({ params, headers: { authorization }, host: '' }) as OrderKline
  return list.map(({ latestTime, list: [mark] }) => ({
    latestTime: Number(latestTime),
    fills: [...mark!.content!.bought!, ...mark!.content!.sold!],
  }))
}

it.each(['hk00700', 'usAAPL', 'sh600519'])(
  "tells an account's trades in %s at the bars that had them",
  (id) => {
    const stock = { market: id.slice(0, 2), symbol: id.slice(2) }
    const security = market.find(stock.market, stock.symbol)!
    const query = { type: KLineType.KT_DAY, direction: KLineDirection.KD_NONE, count: 250 }
    // Keyed by stamp, since a chart finds the bar of a mark by its time alone.
    const bars = new Map(readBars(security, NOW, query).map((bar) => [bar.stamp, bar]))
    // An end date of 0 sets no end.
    const daily = tradesOf(stock, 1, 20260105, 0)
    // Without this, an empty list would pass the loop below unchecked.
    expect(daily.length).toBeGreaterThan(3)
    for (const { latestTime, fills } of daily)
      for (const { price, volume } of fills) {
        // A mark at a time that has no bar makes this line throw, which fails the test as it
        // should.
        const { low, high } = bars.get(latestTime)!
        // Bars hold prices scaled by a power of ten: 12.34 with a priceBase of 2 is 1234. The
        // small tolerance absorbs floating-point error of that multiplication.
        expect(price * 10 ** security.priceBase).toBeGreaterThanOrEqual(low - 1e-6)
        expect(price * 10 ** security.priceBase).toBeLessThanOrEqual(high + 1e-6)
        expect(volume % security.lot).toBe(0)
      }

    const { latestTime, fills } = daily.at(-1)!
    // The stamp has nine digits after its date, so dividing by 1e9 and rounding down leaves the
    // eight digits that the query takes.
    const date = Math.floor(latestTime / 1e9)
    const minutes = tradesOf(stock, 0, date, date)
    // Splitting the day into minutes must neither lose nor repeat a fill. The comparison heeds
    // their order as well.
    expect(minutes.flatMap((minute) => minute.fills)).toEqual(fills)
    const day = security.hours.dayAt(
      broker.trading.bookOf(account).holdings.get(security)!.deals.at(-1)!.time,
    )
    // Each minute must be a point of the regular session's chart, or its mark would have no place
    // there.
    const times = timeSharingPoints(security, day, NOW, 'regular').map((point) => point.latestTime)
    for (const minute of minutes) expect(times).toContain(minute.latestTime)
  },
)
