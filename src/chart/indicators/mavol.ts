/*
 * Averages volume over each period, with a 1 put in front in both methods, so VOL1 is the plain
 * volume.
 */
import type { Indicator } from './indicator'
import { meanOf } from './windows'

/** Volumes, and their averages over each period. */
export const MAVOL: Indicator = {
  isLocal: true,
  defaults: [5, 10, 20],
  lines: (periods) => [1, ...periods].map((period) => `VOL${period}`),
  value: (bars, i, periods) =>
    [1, ...periods].map((period) => meanOf(bars, i, period, ({ volume }) => volume)),
}
