import { at } from '../../core/at'
import type { Indicator } from './indicator'
import { meanOf, sumOf } from './windows'

/** Turnovers are so large that the values would all read as 0.000. */
const SCALE = 1e8

/** Ease of movement: how far prices go for the money that is traded. The move of each bar follows the lines. */
export const EMV: Indicator<[number, number], [number, number, number]> = {
  defaults: [14, 9],
  lines: () => ['EMV', 'EMVA'],
  value(bars, i, [period, averagePeriod], rows) {
    const { high, low, amount } = at(bars, i)
    if (!amount) return [rows[i - 1]?.[0] ?? 0, rows[i - 1]?.[1] ?? 0, 0]
    const before = bars[i - 1] ?? at(bars, i)
    const middles = (high + low - before.high - before.low) / 2
    const move = (SCALE * middles * (high - low)) / amount
    const ease = sumOf(bars, i, period, (_, k) => (k === i ? move : at(rows, k)[2]))
    return [ease, meanOf(bars, i, averagePeriod, (_, k) => (k === i ? ease : at(rows, k)[0])), move]
  },
}
