import type { Indicator } from './indicator'
import { meanOf } from './windows'

/** Simple moving averages of the close. A line begins with its first full period. */
export const MA: Indicator = {
  isLocal: true,
  defaults: [5, 20, 60, 120, 250],
  lines: (periods) => periods.map((period) => `MA${period}`),
  value: (bars, i, periods) =>
    periods.map((period) => (i + 1 < period ? 0 : meanOf(bars, i, period, ({ close }) => close))),
}
