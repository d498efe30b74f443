import { at } from '../../core/at'
import { $color } from '../../core/theme/color'
import { type ChartBase, parts, setAttributes, type ValueScale } from '../../plot'
import type { KLineBar } from '../model/klineBar'

interface CirclesOptions {
  layer: string
  /** One for each bar in view; none where it is 0. */
  data: readonly number[]
  bars: readonly KLineBar[]
  scale: ValueScale
}

/** A ring above or below each bar, in the colour of the way that prices go. */
export function initCircles(chart: ChartBase, { layer, data, bars, scale }: CirclesOptions) {
  const bands = chart.bands()
  const radius = Math.min(3, Math.max(1, bands.band / 2))
  const ring = (i: number, y: number) =>
    `M${bands.centre(i) - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0`
  let above = ''
  let below = ''
  data.forEach((value, i) => {
    if (!value) return
    if (at(bars, i).low < value) above += ring(i, scale.y(value))
    else below += ring(i, scale.y(value))
  })
  const [rise, fall] = parts(chart.layer(layer, true), 'path', 'path')
  const look = { fill: 'none', 'shape-rendering': 'geometricPrecision' }
  setAttributes(rise, { ...look, d: below, stroke: $color.riseColor })
  setAttributes(fall, { ...look, d: above, stroke: $color.fallColor })
}
