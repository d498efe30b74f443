import type { Indicator } from './indicator'
import { meanOf } from './windows'

/** Bollinger bands: an average, and lines some standard deviations above and below it. */
export const BOLL: Indicator<[number, number]> = {
  isLocal: true,
  defaults: [20, 2],
  periods: 1,
  lines: () => ['MID', 'UPPER', 'LOWER'],
  value(bars, i, [period, multiple]) {
    if (i + 1 < period) return [0, 0, 0]
    const middle = meanOf(bars, i, period, ({ close }) => close)
    const variance = meanOf(bars, i, period, ({ close }) => (close - middle) ** 2)
    const distance = multiple * Math.sqrt(variance)
    return [middle, middle + distance, middle - distance]
  },
}
