/*
 * Finds which trades of an account belong to which bar of one security's chart. The handler drops
 * orders of other securities or outside the days asked for, then groups the fills of the rest by
 * the time of their bar, buys apart from sells. Bars come out in the order in which their first
 * fill was met, not sorted by time.
 */
import type { OrderKline, TradeFill } from '../../src/net/trade/orderApi'
import type { Broker } from '../broker/broker'
import type { Fill, Order } from '../broker/orders'
import { loggedIn } from '../broker/request'
import { readDay } from '../market/exchanges'
import type { Security } from '../market/market'
import { slotsUntil } from '../market/tape'
import type { Service } from '../service'

const TRADES = 0

/** The time of the bar, of a day or a minute, to which a trade belongs. */
function barTime({ security, day }: Order, { time }: Fill, isDaily: boolean): number {
  // A daily bar takes minute 0, so all fills of one day share a stamp; otherwise the last slot up
  // to the trade's own time gives the minute.
  const minute = isDaily ? 0 : slotsUntil(security, day, time, { since: time }).at(-1)!.minute
  return security.hours.minuteStamp(day, minute)
}

/** As the exchange's clocks have it: year-month-day hours:minutes:seconds. */
const timeText = ({ hours }: Security, time: number) =>
  String(hours.stamp(time)).replace(/^(....)(..)(..)(..)(..)(..).*/, '$1-$2-$3 $4:$5:$6')

export const orders = (broker: Broker): Service => ({
  'POST /api/order/query-order-kline/v1': loggedIn(broker, ({ account }, { params }): OrderKline => {
    // A date that is missing or not a number becomes NaN and skips readDay. As the lower limit it
    // excludes nothing, since comparing with NaN is false; as the upper one it is falsy and means
    // no limit.
    const [from, to] = [params.beginDate, params.endDate].map((date) => Number(date) && readDay(Number(date)))
    const bars = new Map<number, Record<'bought' | 'sold', TradeFill[]>>()
    for (const order of account ? broker.orders.of(account) : []) {
      const { security, side, day, fills } = order
      if (security.market !== params.market || security.symbol !== params.symbol) continue
      if (day < from || (to && day > to)) continue
      for (const fill of fills) {
        const time = barTime(order, fill, Number(params.type) === 1)
        const trades = bars.get(time) ?? { bought: [], sold: [] }
        const { price, quantity: volume } = fill
        trades[side === 'B' ? 'bought' : 'sold'].push({
          tradeTime: timeText(security, fill.time),
          price,
          volume,
        })
        bars.set(time, trades)
      }
    }
    return {
      list: [...bars].map(([latestTime, content]) => ({ latestTime, list: [{ type: TRADES, content }] })),
    }
  }),
})
