import { at } from '../../core/at'
import type { KLineBar } from '../model/klineBar'

type Bars = readonly KLineBar[]
type ValueOf = (bar: KLineBar, i: number) => number

/** Sum over the last `count` of the values up to `i`, or over as many as there are. */
export function sumOf(bars: Bars, i: number, count: number, valueOf: ValueOf): number {
  let sum = 0
  for (let k = Math.max(0, i - count + 1); k <= i; k++) sum += valueOf(at(bars, k), k)
  return sum
}

export function meanOf(bars: Bars, i: number, count: number, valueOf: ValueOf): number {
  return sumOf(bars, i, count, valueOf) / Math.min(count, i + 1)
}

/** Lowest low and highest high of the last `count` bars. */
export function extremesOf(bars: Bars, i: number, count: number) {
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
