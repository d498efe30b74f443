import { at } from '../../core/at'
import type { KLineBar } from '../model/klineBar'

/** Sum over the last `count` of the values up to `i`, or over as many as there are. */
export function sumOf(i: number, count: number, valueAt: (i: number) => number): number {
  let sum = 0
  for (let k = Math.max(0, i - count + 1); k <= i; k++) sum += valueAt(k)
  return sum
}

export function meanOf(i: number, count: number, valueAt: (i: number) => number): number {
  return sumOf(i, count, valueAt) / Math.min(count, i + 1)
}

/** Lowest low and highest high of the last `count` bars. */
export function extremesOf(bars: readonly KLineBar[], i: number, count: number) {
  let { low, high } = at(bars, i)
  for (let k = Math.max(0, i - count + 1); k < i; k++) {
    const bar = at(bars, k)
    if (bar.low < low) low = bar.low
    if (bar.high > high) high = bar.high
  }
  return { low, high }
}

/** `part` of `whole` in percent. Where nothing was traded or moved, the value before still holds. */
export function percentOf(part: number, whole: number, before = 0): number {
  return whole ? (part / whole) * 100 : before
}
