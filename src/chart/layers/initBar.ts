import { barBox } from '../scales/bandScale'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from '../surface/chartBase'
import { matchChildren, setAttributes } from '../surface/svg'

interface BarOptions {
  layer: string
  /** One for each bar in view. */
  data: readonly { value: number; color: string }[]
  scale: ValueScale
}

/** Bars up or down from zero: one path for all of a colour. */
export function initBar(chart: ChartBase, { layer, data, scale }: BarOptions) {
  const box = barBox(chart.bands())
  const zero = Math.round(scale.y(0))
  const paths = new Map<string, string>()
  data.forEach(({ value, color }, i) => {
    if (!value || Number.isNaN(value)) return
    // What was traded shows, however little it was.
    const y = Math.round(scale.y(value))
    const end = y === zero ? zero - Math.sign(value) : y
    const path = `M${box.x(i)} ${zero}V${end}h${box.width}V${zero}z`
    paths.set(color, (paths.get(color) ?? '') + path)
  })
  const elements = matchChildren(chart.layer(layer), 'path', paths.size)
  ;[...paths].forEach(([fill, d], i) => setAttributes(elements[i], { d, fill }))
}
