import type { Indicator } from './indicator'
import { meanOf } from './windows'

/** Volumes and their averages. */
export const MAVOL: Indicator = {
  isLocal: true,
  defaults: [],
  lines: () => ['VOL1', 'VOL5', 'VOL10', 'VOL20'],
  value: (bars, i) => [1, 5, 10, 20].map((period) => meanOf(i, period, (k) => bars[k].volume)),
}
