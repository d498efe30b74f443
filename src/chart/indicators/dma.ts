import type { Indicator } from './indicator'
import { meanOf } from './windows'

/** The distance between a short and a long average, and its own average. */
export const DMA: Indicator = {
  defaults: [10, 50, 10],
  lines: () => ['DDD', 'DDDMA'],
  value(bars, i, [short, long, period], rows) {
    const average = (count: number) => meanOf(i, count, (k) => bars[k].close)
    const distance = average(short) - average(long)
    return [distance, meanOf(i, period, (k) => (k === i ? distance : rows[k][0]))]
  },
}
