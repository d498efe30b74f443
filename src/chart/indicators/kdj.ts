/*
 * Smooths the close's position in its range into K, K into D, and draws J from both, each bar
 * building on the row before.
 */
import { at } from '../../core/at'
import type { Indicator } from './indicator'
import { extremesOf } from './windows'

/** Where the close lies between the lowest and the highest price, smoothed twice. */
export const KDJ: Indicator<[number, number, number], [number, number, number]> = {
  defaults: [9, 3, 3],
  lines: () => ['K', 'D', 'J'],
  value(bars, i, [period, forK, forD], rows) {
    const { low, high } = extremesOf(bars, i, period)
    // No range would mean dividing by zero.
    if (high === low) return rows[i - 1] ?? [0, 0, 0]
    const position = ((at(bars, i).close - low) / (high - low)) * 100
    // From 50, a position of 80 with `forK` 3 gives K = 60.
    const [before, beforeD] = rows[i - 1] ?? [50, 50]
    const k = before + (position - before) / forK
    const d = beforeD + (k - beforeD) / forD
    return [k, d, 3 * k - 2 * d]
  },
}
