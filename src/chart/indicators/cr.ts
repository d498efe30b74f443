/*
 * Weighs the rises above the earlier middle against the falls below it, then averages that ratio
 * over its own past, read back from `rows`.
 */
import { at } from '../../core/at'
import type { Indicator } from './indicator'
import { meanOf, percentOf, sumOf } from './windows'

/** How far prices went above and below the middle of the bar before, and averages of that. */
export const CR: Indicator<[number, ...number[]], [number, ...number[]]> = {
  defaults: [26, 6, 10, 20, 60],
  lines: () => ['CR', 'MA1', 'MA2', 'MA3', 'MA4'],
  value(bars, i, [period, ...averages], rows) {
    // The first bar has none before it and uses its own middle.
    const middle = (k: number) => {
      const { high, low } = at(bars, Math.max(0, k - 1))
      return (high + low) / 2
    }
    const above = sumOf(bars, i, period, ({ high }, k) => Math.max(0, high - middle(k)))
    const below = sumOf(bars, i, period, ({ low }, k) => Math.max(0, middle(k) - low))
    const energy = percentOf(above, below, rows[i - 1]?.[0])
    // Row `i` is not in `rows` yet, so its own ratio is put in directly.
    return [
      energy,
      ...averages.map((count) => meanOf(bars, i, count, (_, k) => (k === i ? energy : at(rows, k)[0]))),
    ]
  },
}
