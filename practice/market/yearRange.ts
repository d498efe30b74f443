/*
 * Joins the range of up to 250 earlier daily bars with that of the quote's own bar. The earlier
 * part is kept for each security and read again only when the quote's day changes, while the
 * quote's bar is added at every call.
 */
import { KLineDirection, KLineType } from '../../src/net/klineTypes'
import { readBars } from './bars'
import type { Day } from './exchanges'
import type { Bar, Quote } from './quote'
import type { Security } from './security'

type Range = Pick<Bar, 'high' | 'low'>

const pastYears = new WeakMap<Security, Range & { day: Day }>()

/** Highest and lowest price of a year, in the prices of its last day. */
export function readYearRange(security: Security, time: number, { day, bar }: Quote): Range {
  let past = pastYears.get(security)
  if (past?.day !== day) {
    const bars = readBars(security, time, {
      type: KLineType.KT_DAY,
      direction: KLineDirection.KD_FORWARD,
      count: 250,
      until: security.hours.minuteStamp(day - 1, 0),
    })
    past = {
      day,
      high: Math.max(...bars.map(({ high }) => high)),
      low: Math.min(...bars.map(({ low }) => low)),
    }
    pastYears.set(security, past)
  }
  // Without a bar, 0 and Infinity leave the earlier range unchanged.
  return { high: Math.max(past.high, bar?.high ?? 0), low: Math.min(past.low, bar?.low ?? Infinity) }
}
