/*
 * Turns the market's tape and bars into the points of a client's charts. Minute lines are built
 * slot by slot from running sums, which yield the average price so far and, by subtraction, the
 * volume of each minute. Bars are read ready-made and only reshaped by `klinePoint`. The handlers
 * settle the security, the view and the day before they ask for points, and the view's time limits
 * what is shown.
 */
import {
  KLINE_PERIOD_TOPIC,
  type KlinePoint,
  type KLineDirection,
  type KLineType,
} from '../../src/net/records/klineTypes'
import { readBars, type PeriodBar } from '../market/bars'
import { readDayOfTime, type Day, type Session } from '../market/exchanges'
import { preCloseOn } from '../market/history'
import type { Security } from '../market/market'
import { averagePrice, barOf } from '../market/quote'
import { join } from '../market/run'
import { slotsUntil, sumUntil } from '../market/tape'
import { Refusal, type Service } from '../service'
import type { QuoteDesk } from './desk'
import { percentOf } from './percent'
import { sessionsOf } from './sessions'

const change = (price: number, preClose: number) => ({
  preClose,
  netchng: price - preClose,
  pctchng: percentOf(price - preClose, preClose),
})

/**
 * `adjustedAmount` is taken out of the bar so that it is not sent. It only replaces the plain
 * amount in the average price, where the bar has one.
 */
export const klinePoint = (
  security: Security,
  { stamp, preClose, adjustedAmount, ...bar }: PeriodBar,
): KlinePoint => ({
  latestTime: stamp,
  ...bar,
  avg: averagePrice(security, { ...bar, amount: adjustedAmount ?? bar.amount }),
  ...change(bar.close, preClose),
})

/** The minutes of a session as points of a line, with the average price of the session so far. */
export function timeSharingPoints(
  security: Security,
  day: Day,
  time: number,
  session: Session,
  since?: number,
): KlinePoint[] {
  const slots = slotsUntil(security, day, time, { session, since })
  // After hours, the day that has just ended is the one before.
  const ended = session === 'after' && sumUntil(security, day)
  // If the day has trades of its own after hours, its close is the reference for the change;
  // otherwise it is the close before that day.
  const preClose = ended ? barOf(security, ended).close : preCloseOn(security, day)
  // With `since`, the running sum starts with what the session traded before the first slot. The
  // averages then still cover the whole session, and the first point does not count earlier volume
  // as its own.
  let total = since && slots[0] ? sumUntil(security, day, slots[0].begins - 1, session) : undefined
  let before = total ? barOf(security, total) : { close: preClose, volume: 0, amount: 0 }
  return slots.map(({ minute, sum }) => {
    // A minute without trades has no sum and leaves the total as it was, so its point repeats the
    // last price with a volume of 0. Before the first trade the point stands at `preClose`.
    total = total && sum ? join(total, sum) : (sum ?? total)
    const bar = total ? barOf(security, total) : before
    const point = {
      latestTime: security.hours.minuteStamp(day, minute),
      price: bar.close,
      avg: averagePrice(security, bar),
      volume: bar.volume - before.volume,
      amount: bar.amount - before.amount,
      ...change(bar.close, preClose),
    }
    // The next point subtracts this bar: totals of 300 and then 500 shares give that minute a
    // volume of 200.
    before = bar
    return point
  })
}

/** Minute lines and bars. */
export const charts = ({ find, viewOf }: QuoteDesk): Service => ({
  'GET /api/v3-1/timesharing': (call) => {
    const security = find(call.params)
    const { hours, priceBase } = security
    const view = viewOf(security, call)
    const sessions = sessionsOf(security, call.params.session)
    const days = Number(call.params.days ?? 1)
    // The first session asked for decides which day counts as today; the other days are counted
    // back from it.
    const today = hours.dayAt(view.time, sessions[0])
    return {
      priceBase,
      days,
      level: view.level,
      showLevel: view.level,
      data: Array.from({ length: days }, (_, i) => today - days + 1 + i).map((day) => ({
        list: sessions
          .map((session) => ({
            type: hours.stretches(day).find((one) => one.session === session)!.segment,
            list: timeSharingPoints(security, day, view.time, session),
          }))
          .filter(({ list }) => list.length),
      })),
    }
  },

  'GET /api/v3/timesharing': (call) => {
    const security = find(call.params)
    const view = viewOf(security, call)
    const day = call.params.date ? readDayOfTime(call.params.date) : security.hours.dayAt(view.time)
    // A day without any trades so far gives an empty list, not a flat line at the previous close.
    const hasTraded = sumUntil(security, day, view.time)
    return {
      priceBase: security.priceBase,
      list: hasTraded ? timeSharingPoints(security, day, view.time, 'regular') : [],
    }
  },

  'GET /api/v3/kline': (call) => {
    const { type, direction, count, start } = call.params
    // This also catches a missing type, which becomes NaN. Such calls are refused before the
    // security is looked up.
    if (!(Number(type) in KLINE_PERIOD_TOPIC))
      throw new Refusal(404004, `The practice market has no bars of type ${type}.`)
    const security = find(call.params)
    const view = viewOf(security, call)
    // At most 5,000 bars are read, 300 if no count is given. A missing or zero `start` sets no
    // limit other than the view's time.
    const bars = readBars(security, view.time, {
      type: Number(type) as KLineType,
      direction: Number(direction ?? 0) as KLineDirection,
      count: Math.min(Number(count ?? 300), 5000),
      until: Number(start) || undefined,
    })
    return {
      priceBase: security.priceBase,
      level: view.level,
      showLevel: view.level,
      list: bars.map((bar) => klinePoint(security, bar)),
    }
  },
})
