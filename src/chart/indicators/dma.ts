import { at } from '../../core/at'
import type { Indicator } from './indicator'
import { meanOf } from './windows'

/** The distance between a short and a long average, and its own average. */
export const DMA: Indicator<[number, number, number], [number, number]> = {
  defaults: [10, 50, 10],
  lines: () => ['DDD', 'DDDMA'],
  value(bars, i, [short, long, period], rows) {
    const average = (count: number) => meanOf(bars, i, count, ({ close }) => close)
    const distance = average(short) - average(long)
    return [distance, meanOf(bars, i, period, (_, k) => (k === i ? distance : at(rows, k)[0]))]
  },
}
