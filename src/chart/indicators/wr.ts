import { at } from '../../core/at'
import type { Indicator } from './indicator'
import { extremesOf, percentOf } from './windows'

/** Williams %R: how far the close lies below the highest price, from 0 at the top to 100 at the bottom. */
export const WR: Indicator = {
  defaults: [10, 6],
  lines: () => ['WR1', 'WR2'],
  value: (bars, i, periods, rows) =>
    periods.map((period, line) => {
      const { low, high } = extremesOf(bars, i, period)
      return percentOf(high - at(bars, i).close, high - low, rows[i - 1]?.[line])
    }),
}
