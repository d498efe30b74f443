/*
 * Draws shaded columns and grid lines as two paths in one inner layer. It also sets the chart's
 * clip area, so the top and bottom given here bound the other inner layers too.
 */
import { $env } from '../../core/environment/env'
import type { Column } from '../scales/columns'
import type { ChartBase } from '../surface/chartBase'
import { hairline, hairWidth, parts, setAttributes } from '../surface/svg'

interface GridOptions {
  layer: string
  top: number
  bottom: number
  columns: readonly Column[]
  rows: number
  /** Hours outside the regular session. */
  shaded: readonly Column[]
  /** Lower edges of the panes below. */
  paneEnds: readonly number[]
}

export function initGrid(chart: ChartBase, options: GridOptions) {
  const { layer, top, bottom, columns, rows, shaded, paneEnds } = options
  chart.clip(top, bottom)
  const { left, right } = chart.plot
  const [shades, lines] = parts(chart.layer(layer, true), 'path', 'path')

  setAttributes(shades, {
    fill: $env.skinBlack ? 'rgba(5, 25, 66, 0.2)' : 'rgba(250, 230, 189, 0.2)',
    d: shaded.map(({ x, width }) => `M${x} ${top}h${width}V${bottom}H${x}z`).join(''),
  })

  // One line at the left of each column and one at the plot's right edge, so four columns give
  // five lines.
  const down = [...columns.map(({ x }) => x), right].map((x) => `M${hairline(x, right)} ${top}V${bottom}`)
  const rowHeight = (bottom - top) / rows
  // With top 0, bottom 200 and 4 rows, the lines are placed from 0, 50, 100, 150 and 200.
  const across = Array.from(
    { length: rows + 1 },
    (_, i) => `M${left} ${hairline(top + i * rowHeight, bottom)}H${right}`,
  )
  const edges = paneEnds.map((end) => `M${left} ${end - 0.5}H${right}`)
  setAttributes(lines, {
    fill: 'none',
    stroke: 'var(--kq-line)',
    'stroke-width': hairWidth(),
    d: [...down, ...across, ...edges].join(''),
  })
}
