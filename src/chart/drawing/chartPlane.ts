import { at } from '../../core/at'
import type { KLineType } from '../../net/records/klineTypes'
import type { ChartRenderOptions } from '../chartOptionsPublisher'
import { barTimes, parseTime, timeOf, timeText } from './barTimes'

/** On the chart's surface, in pixels. */
export type Point = readonly [x: number, y: number]
/** Among the bars, wherever they are drawn: time at the exchange, "YYYY-MM-DD HH:mm:ss", and price. */
export type BarPoint = readonly [time: string, price: number]

/** Where the points of a shape are. */
export interface BarPlaces {
  pointList: readonly BarPoint[]
  /** How many bars each is from the newest of them. It places those that lie before the bars loaded so far. */
  barList?: readonly number[]
}

/** Where times and prices lie on a chart as it has just been drawn, in and out of view. */
export function chartPlane(options: ChartRenderOptions, type: KLineType, stock: string) {
  const { container, data, bars, bands, priceScale, width, scaleWidth, scaleRight, xCount } = options
  const times = barTimes(bars, type, stock.slice(0, 2))
  /** Asked for each time: older bars may have come since. */
  const firstIndex = () => times.index(timeOf(data[0]!))

  // Beyond the last bar the places are as wide as they will be once the chart is full.
  const lastPlace = data.length - 1
  const lastX = bands.centre(lastPlace)
  const emptyPlace = data.length < xCount ? (width - scaleWidth - scaleRight) / xCount : bands.step

  return {
    container,
    toPixels({ pointList, barList }: BarPlaces): Point[] {
      const indices = pointList.map(([time]) => times.index(parseTime(time)))
      const newest = Math.max(...indices)
      const first = firstIndex()
      return pointList.map(([, price], i) => {
        const index = at(indices, i)
        const back = barList?.[i]
        const place = (index < 0 && back !== undefined ? newest + back : index) - first
        const x = place > lastPlace ? lastX + (place - lastPlace) * emptyPlace : bands.centre(place)
        return [x, priceScale!.y(price)]
      })
    },
    toBars(points: readonly Point[]): Required<BarPlaces> {
      const first = firstIndex()
      const indices = points.map(
        ([x]) => first + lastPlace + (x - lastX) / (x > lastX ? emptyPlace : bands.step),
      )
      const newest = Math.max(...indices)
      return {
        pointList: points.map(([, y], i) => [timeText(times.time(at(indices, i))), priceScale!.value(y)]),
        barList: indices.map((index) => index - newest),
      }
    },
  }
}

export type ChartPlane = ReturnType<typeof chartPlane>
