/*
 * Gives the price range of a span of days that ends with the quote's day. The days before are read
 * once per security and kept until the quote's day changes; the current day is added from the
 * quote at each call.
 */
import { KLineDirection, KLineType } from '../../src/net/records/klineTypes'
import { readBars } from './bars'
import type { Day } from './exchanges'
import type { Bar, Quote } from './quote'
import type { Security } from './security'

type Range = Pick<Bar, 'high' | 'low'>

/** Reads the highest and the lowest price of so many days, in the prices of the last one. */
function createRangeReader(days: number) {
  const pasts = new WeakMap<Security, Range & { day: Day }>()

  return (security: Security, time: number, { day, bar }: Quote): Range => {
    let past = pasts.get(security)
    if (past?.day !== day) {
      // Stops at the day before, which is why one day less is asked for: 250 here and the current
      // one make 251.
      const bars = readBars(security, time, {
        type: KLineType.KT_DAY,
        direction: KLineDirection.KD_FORWARD,
        count: days - 1,
        until: security.hours.minuteStamp(day - 1, 0),
      })
      past = {
        day,
        high: Math.max(...bars.map(({ high }) => high)),
        low: Math.min(...bars.map(({ low }) => low)),
      }
      pasts.set(security, past)
    }
    // Without earlier bars the kept range is infinite the wrong way round, so the current bar
    // alone decides.
    return { high: Math.max(past.high, bar?.high ?? 0), low: Math.min(past.low, bar?.low ?? Infinity) }
  }
}

export const readYearRange = createRangeReader(251)
export const readWholeRange = createRangeReader(Infinity)
