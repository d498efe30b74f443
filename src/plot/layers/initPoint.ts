import type { ChartBase } from '../surface/chartBase'
import { svgElement } from '../surface/svg'

/** A dot at the last price that fades within a second: prices still come in. */
export function initPoint(chart: ChartBase, layer: string, y: number, fill: string) {
  const { left, width } = chart.bands()
  const dot = svgElement('circle', {
    cx: left + width,
    cy: y,
    r: 3,
    fill,
    'shape-rendering': 'geometricPrecision',
  })
  chart.layer(layer).replaceChildren(dot)
  dot.animate?.({ r: [3, 0] }, { duration: 1000, fill: 'forwards' })
}
