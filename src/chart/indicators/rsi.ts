import { at } from '../../core/at'
import type { Indicator } from './indicator'
import { percentOf } from './windows'

/** Relative strength: the share that gains have in all moves. The averages of gains and moves follow the lines. */
export const RSI: Indicator = {
  isSmoothed: true,
  defaults: [6, 12, 24],
  lines: (periods) => periods.map((_, line) => `RSI${line + 1}`),
  value(bars, i, periods, rows) {
    const count = periods.length
    const before = rows[i - 1] ?? []
    const change = i ? at(bars, i).close - at(bars, i - 1).close : 0
    // A plain average until the first full period, then one that smooths.
    const average = (value: number, period: number, last = 0) =>
      i ? last + (value - last) / Math.min(i, period) : 0
    const gains = periods.map((period, line) => average(Math.max(0, change), period, before[count + line]))
    const moves = periods.map((period, line) => average(Math.abs(change), period, before[2 * count + line]))
    return [...gains.map((gain, line) => percentOf(gain, at(moves, line), before[line])), ...gains, ...moves]
  },
}
