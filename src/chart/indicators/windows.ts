import type { KLineBar } from '../model/klineBar'

/** Sum over the last `count` of the values up to `i`, or over as many as there are. */
export function sumOf(i: number, count: number, at: (i: number) => number): number {
  let sum = 0
  for (let k = Math.max(0, i - count + 1); k <= i; k++) sum += at(k)
  return sum
}

export function meanOf(i: number, count: number, at: (i: number) => number): number {
  return sumOf(i, count, at) / Math.min(count, i + 1)
}

/** Lowest low and highest high of the last `count` bars. */
export function extremesOf(bars: readonly KLineBar[], i: number, count: number) {
  let { low, high } = bars[i]
  for (let k = Math.max(0, i - count + 1); k < i; k++) {
    if (bars[k].low < low) low = bars[k].low
    if (bars[k].high > high) high = bars[k].high
  }
  return { low, high }
}

/** `part` of `whole` in percent. Where nothing was traded or moved, the value before still holds. */
export function percentOf(part: number, whole: number, before = 0): number {
  return whole ? (part / whole) * 100 : before
}
