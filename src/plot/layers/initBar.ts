import { barBox } from '../scales/bandScale'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from '../surface/chartBase'
import { fillShapes } from '../surface/svg'

interface BarOptions {
  layer: string
  /** One for each bar in view. */
  data: readonly { value: number; color: string }[]
  scale: ValueScale
}

/** Bars up or down from zero. */
export function initBar(chart: ChartBase, { layer, data, scale }: BarOptions) {
  const box = barBox(chart.bands())
  const zero = Math.round(scale.y(0))
  const shapes = data.flatMap(({ value, color: fill }, i) => {
    if (!value) return []
    // What was traded shows, however little it was.
    const y = Math.round(scale.y(value))
    const end = y === zero ? zero - Math.sign(value) : y
    return { d: `M${box.x(i)} ${zero}V${end}h${box.width}V${zero}z`, fill }
  })
  fillShapes(chart.layer(layer), shapes)
}
