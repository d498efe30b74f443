import { at } from '../../core/at'
import { smooth } from './ema'
import type { Indicator } from './indicator'

/** Twice the distance of the two lines is the bar, as mainland and Hong Kong charts have it. */
export const MACD: Indicator<[number, number, number]> = {
  isSmoothed: true,
  defaults: [12, 26, 9],
  lines: () => ['DIF', 'DEA', 'MACD'],
  value(bars, i, [short, long, period], rows) {
    const [, dea, , shortBefore, longBefore] = rows[i - 1] ?? []
    const shortAverage = smooth(at(bars, i).close, short, shortBefore)
    const longAverage = smooth(at(bars, i).close, long, longBefore)
    const diff = shortAverage - longAverage
    const signal = smooth(diff, period, dea)
    return [diff, signal, 2 * (diff - signal), shortAverage, longAverage]
  },
}
