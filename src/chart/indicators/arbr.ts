import { at } from '../../core/at'
import type { Indicator } from './indicator'
import { percentOf, sumOf } from './windows'

/** How far prices went above and below the open (AR) and the close of the day before (BR). */
export const ARBR: Indicator<[number]> = {
  defaults: [26],
  lines: () => ['AR', 'BR'],
  value(bars, i, [period], rows) {
    const before = (k: number) => (k ? at(bars, k - 1).close : at(bars, k).open)
    const above = sumOf(bars, i, period, ({ high, open }) => high - open)
    const below = sumOf(bars, i, period, ({ open, low }) => open - low)
    const gained = sumOf(bars, i, period, ({ high }, k) => Math.max(0, high - before(k)))
    const lost = sumOf(bars, i, period, ({ low }, k) => Math.max(0, before(k) - low))
    const [ar, br] = rows[i - 1] ?? []
    return [percentOf(above, below, ar), percentOf(gained, lost, br)]
  },
}
