/*
 * Joins one value per bar into a single path, with an optional fading area below it and an
 * optional dashed line at a base value. Places come from the chart's bands, so its sizes and bar
 * counts must be set before the call.
 */
import { at } from '../../core/at'
import { CHART_GRID_COLOR } from '../scales/priceTicks'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from '../surface/chartBase'
import { parts, setAttributes } from '../surface/svg'

interface LineOptions {
  layer: string
  /** One for each bar in view. Zeros before the first value, and whatever is no number, are left out. */
  data: readonly number[]
  scale: ValueScale
  stroke: string
  isInner?: boolean
  /** Colour under the line, which fades to nothing at `bottom`. */
  area?: { color: string; bottom: number }
  /** A value that a dashed line marks. */
  base?: number
}

const round = (pixel: number) => Math.round(pixel * 10) / 10

export function initLine(chart: ChartBase, options: LineOptions) {
  const { layer, data, scale, stroke, isInner, area, base } = options
  const group = chart.layer(layer, isInner)
  const [gradient, shadow, dashes, line] = parts(group, 'linearGradient', 'path', 'path', 'path')
  const bands = chart.bands()
  const right = bands.left + bands.width
  const lastIndex = data.length - 1

  let path = ''
  let firstX = 0
  for (let i = 0; i <= lastIndex; i++) {
    const value = at(data, i)
    // Until the path has begun, zero and NaN are both skipped; afterwards zero counts. So 0, 0, 5,
    // 0, NaN, 6 gives points for 5, 0 and 6, and a straight segment bridges the gap.
    if (!(path ? Number.isFinite(value) : value)) continue
    // The first and last bars' points move from their centres to the band edges, so the line
    // reaches both ends.
    const x = round(i === 0 ? bands.left : i === lastIndex ? right : bands.centre(i))
    if (!path) firstX = x
    path += `${path ? 'L' : 'M'}${x} ${round(scale.y(value))}`
  }
  setAttributes(line, {
    d: path,
    stroke,
    fill: 'none',
    'stroke-linejoin': 'round',
    'stroke-linecap': 'round',
    'shape-rendering': 'geometricPrecision',
  })
  if (area) {
    const id = `${chart.chartId}__${layer}`
    setAttributes(gradient, { id, x2: 0, y2: 1 })
    const [top, bottom] = parts(gradient, 'stop', 'stop')
    setAttributes(top, { 'stop-color': area.color })
    setAttributes(bottom, { offset: 1, 'stop-color': area.color, 'stop-opacity': 0 })
    // An empty path stays empty, since V needs an M before it.
    setAttributes(shadow, { d: path && `${path}V${area.bottom}H${firstX}z`, fill: `url(#${id})` })
  }
  // Zero stands for no dashed line; a base at pixel 119.6 gives 120.5.
  const baseY = base ? Math.round(scale.y(base)) + 0.5 : 0
  setAttributes(dashes, {
    d: baseY ? `M${bands.left} ${baseY}H${chart.plot.right}` : '',
    stroke: CHART_GRID_COLOR,
    'stroke-dasharray': '5,5',
  })
}
