/*
 * Finds the account's deals in one stock and groups them under the time stamps of the chart's
 * bars, by day or by minute. Each deal is given a trading day, which decides whether it lies in
 * the range asked for, and a bar, under which purchases and sales are collected apart.
 */
import type { OrderKline, TradeFill } from '../../../src/net/trade/orderApi'
import type { Broker } from '../../broker/broker'
import { loggedIn } from '../../broker/request'
import type { Deal } from '../../broker/trading/order'
import { readDay, type Day } from '../../market/exchanges'
import { slotsUntil } from '../../market/tape'
import type { Service } from '../../service'
import { clockText } from './orderRecords'
import { priceOf } from '../../broker/trading/prices'

const TRADES = 0

/** The day and the bar to which a trade belongs: of that day, or of a minute. */
function placeOf({ order: { security }, time }: Deal, isDaily: boolean): { day: Day; bar: number } {
  // The session comes first, since the day of a deal depends on it. A time outside every stretch
  // counts as regular.
  const { hours } = security
  const session = hours.stretchAt(time)?.session ?? 'regular'
  const day = hours.dayAt(time, session)
  // Asks for the slots from the time of the deal up to that same time, so the last one holds the
  // deal. It relies on there being at least one. Daily bars use minute 0, which gives all deals of
  // a day one common stamp.
  const minute = isDaily ? 0 : slotsUntil(security, day, time, { session, since: time }).at(-1)!.minute
  return { day, bar: hours.minuteStamp(day, minute) }
}

/** What the account has traded of a stock, at the bars of its chart. */
export const tradeMarks = (broker: Broker): Service => ({
  'POST /api/order/query-order-kline/v1': loggedIn(broker, ({ account }, { params }): OrderKline => {
    // A missing date becomes NaN and a zero stays 0. Neither holds back a deal in the comparison
    // below, so both mean no limit on that side.
    const dayOf = (date: unknown) => Number(date) && readDay(Number(date))
    const [from, to] = [dayOf(params.beginDate), dayOf(params.endDate)]
    // A session without an account gets an empty list, not a refusal.
    const holdings = account ? [...broker.trading.bookOf(account).holdings.values()] : []
    const holding = holdings.find(
      ({ security }) => security.market === params.market && security.symbol === params.symbol,
    )
    const bars = new Map<number, Record<'bought' | 'sold', TradeFill[]>>()
    for (const deal of holding?.deals ?? []) {
      const { order, time, quantity } = deal
      const { security, side } = order
      const { day, bar } = placeOf(deal, Number(params.type) === 1)
      // Both ends belong to the range. The trading day is compared, not the calendar date of the
      // deal.
      if (day < from || (to && day > to)) continue
      const trades = bars.get(bar) ?? { bought: [], sold: [] }
      trades[side === 'B' ? 'bought' : 'sold'].push({
        // The chart has the exchange's clocks.
        tradeTime: clockText(security.hours.stamp(time)),
        price: priceOf(deal.price, security).toNumber(),
        volume: quantity,
      })
      // A Map keeps the order in which keys were first set, so the bars follow the order of the
      // deals. Two purchases and a sale on one day make one daily bar with two entries bought and
      // one sold.
      bars.set(bar, trades)
    }
    return {
      list: [...bars].map(([latestTime, content]) => ({ latestTime, list: [{ type: TRADES, content }] })),
    }
  }),
})
