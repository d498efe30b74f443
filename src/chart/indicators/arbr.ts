import { at } from '../../core/at'
import type { Indicator } from './indicator'
import { percentOf, sumOf } from './windows'

/** How far prices went above and below the open (AR) and the close of the day before (BR). */
export const ARBR: Indicator<[number]> = {
  defaults: [26],
  lines: () => ['AR', 'BR'],
  value(bars, i, [period], rows) {
    const before = (k: number) => (k ? at(bars, k - 1).close : at(bars, k).open)
    const above = sumOf(i, period, (k) => at(bars, k).high - at(bars, k).open)
    const below = sumOf(i, period, (k) => at(bars, k).open - at(bars, k).low)
    const gained = sumOf(i, period, (k) => Math.max(0, at(bars, k).high - before(k)))
    const lost = sumOf(i, period, (k) => Math.max(0, before(k) - at(bars, k).low))
    const [ar, br] = rows[i - 1] ?? []
    return [percentOf(above, below, ar), percentOf(gained, lost, br)]
  },
}
