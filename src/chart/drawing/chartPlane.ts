import type { KLineType } from '../../net/klineTypes'
import type { ChartRenderOptions } from '../chartOptionsPublisher'
import { barTimes, parseTime, timeOf, timeText } from './barTimes'

/** On the chart's surface, in pixels. */
export type Point = readonly [x: number, y: number]
/** Among the bars, wherever they are drawn: time at the exchange, "YYYY-MM-DD HH:mm:ss", and price. */
export type BarPoint = readonly [time: string, price: number]

/** Where times and prices lie on a chart as it has just been drawn, in and out of view. */
export function chartPlane(options: ChartRenderOptions, type: KLineType, stock: string) {
  const { container, data, bars, bands, priceScale, width, scaleWidth, scaleRight, xCount } = options
  const times = barTimes(bars, type, stock.slice(0, 2))
  /** Asked for each time: older bars may have come since. */
  const firstIndex = () => times.index(timeOf(data[0]))

  // Beyond the last bar the places are as wide as they will be once the chart is full.
  const lastPlace = data.length - 1
  const lastX = bands.centre(lastPlace)
  const emptyPlace = data.length < xCount ? (width - scaleWidth - scaleRight) / xCount : bands.step

  return {
    container,
    toPixels([time, price]: BarPoint): Point {
      const place = times.index(parseTime(time)) - firstIndex()
      const x = place > lastPlace ? lastX + (place - lastPlace) * emptyPlace : bands.centre(place)
      return [x, priceScale!.y(price)]
    },
    toBars([x, y]: Point): BarPoint {
      const place = lastPlace + (x - lastX) / (x > lastX ? emptyPlace : bands.step)
      return [timeText(times.time(place + firstIndex())), priceScale!.value(y)]
    },
  }
}

export type ChartPlane = ReturnType<typeof chartPlane>
