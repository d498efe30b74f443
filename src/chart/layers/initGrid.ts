import { $env } from '../../core/env'
import type { ChartBase } from '../surface/chartBase'
import { parts, setAttributes } from '../surface/svg'

export interface GridOptions {
  layer: string
  top: number
  bottom: number
  columns: number
  rows: number
  /** Days whose hours before and after the regular US session are shaded. */
  extendedDays?: number
  /** Lower edges of the panes below. */
  paneEnds: readonly number[]
}

/** Minute points of a US trading day: before, in and after the regular session. */
const DAY = 963
const AFTER = { from: 722, length: 241 }
const BEFORE = { from: 0, length: 331 }

export function initGrid(chart: ChartBase, options: GridOptions) {
  const { layer, top, bottom, columns, rows, extendedDays = 0, paneEnds } = options
  chart.clip(top, bottom)
  const { left, right, width } = chart.plot
  const [shades, lines] = parts(chart.layer(layer, true), 'path', 'path')

  const shade = (day: number, { from, length }: typeof BEFORE) => {
    const x = left + ((day + from / DAY) / extendedDays) * width
    return `M${x} ${top}h${((length / DAY) * width) / extendedDays}V${bottom}H${x}z`
  }
  setAttributes(shades, {
    fill: $env.skinBlack ? 'rgba(5, 25, 66, 0.2)' : 'rgba(250, 230, 189, 0.2)',
    d: Array.from({ length: extendedDays }, (_, day) => shade(day, BEFORE) + shade(day, AFTER)).join(''),
  })

  /** The middle of the pixel at a share of the way; the last line is inside too. */
  const at = (from: number, to: number, share: number) =>
    Math.min(Math.floor(to) - 1, Math.round(from + (to - from) * share)) + 0.5
  const down = Array.from(
    { length: columns + 1 },
    (_, i) => `M${at(left, right, i / columns)} ${top}V${bottom}`,
  )
  const across = Array.from({ length: rows + 1 }, (_, i) => `M${left} ${at(top, bottom, i / rows)}H${right}`)
  const edges = paneEnds.map((end) => `M${left} ${end - 0.5}H${right}`)
  setAttributes(lines, { fill: 'none', stroke: 'var(--kq-line)', d: [...down, ...across, ...edges].join('') })
}
