import type { ChartBase } from '../surface/chartBase'
import { fillShapes } from '../surface/svg'

interface RowBarOptions {
  layer: string
  /** From the top down; together they fill the height of the chart. */
  data: readonly { value: number; color: string }[]
}

/** From this height on, there is room for a gap between two bars. */
const HIGH = 4

/** Bars from left to right, one below the other. */
export function initRowBars(chart: ChartBase, { layer, data }: RowBarOptions) {
  const { left, width } = chart.plot
  const most = Math.max(...data.map(({ value }) => value))
  const step = chart.height / data.length
  const gap = step < HIGH ? 0 : 1
  const shapes = data.flatMap(({ value, color: fill }, i) => {
    const length = most && Math.round((value / most) * width)
    if (!length) return []
    return {
      d: `M${left} ${Math.round(i * step)}h${length}V${Math.round((i + 1) * step) - gap}H${left}z`,
      fill,
    }
  })
  fillShapes(chart.layer(layer), shapes)
}
