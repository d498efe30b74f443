import type { ChartBase } from '../surface/chartBase'
import { parts, setAttributes } from '../surface/svg'

/** A dashed line across the plot, such as that of the latest price. */
export function initStraightLine(chart: ChartBase, layer: string, y: number, stroke: string) {
  const { left, right } = chart.plot
  const [line] = parts(chart.layer(layer), 'path')
  setAttributes(line, { d: `M${left} ${Math.round(y) + 0.5}H${right}`, stroke, 'stroke-dasharray': '5,5' })
}
