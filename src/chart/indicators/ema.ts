import { at } from '../../core/at'
import type { Indicator } from './indicator'

/** The next value of an exponential average. The first one is the value itself. */
export const smooth = (value: number, period: number, before = value) =>
  before + ((value - before) * 2) / (period + 1)

/** Exponential moving averages of the close. */
export const EMA: Indicator = {
  isSmoothed: true,
  defaults: [5, 10, 20],
  lines: (periods) => periods.map((period) => `EMA${period}`),
  value: (bars, i, periods, rows) =>
    periods.map((period, line) => smooth(at(bars, i).close, period, rows[i - 1]?.[line])),
}
