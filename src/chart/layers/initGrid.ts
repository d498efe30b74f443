/*
 * Draws the background of a chart with two paths, one for all shaded hours and one for all lines,
 * so the number of elements stays the same however many days or rows there are. Each shape becomes
 * a piece of path text, and the pieces are joined at the end.
 */
import { $env } from '../../core/env'
import type { Column } from '../scales/columns'
import type { ChartBase } from '../surface/chartBase'
import { hairline, parts, setAttributes } from '../surface/svg'

interface GridOptions {
  layer: string
  top: number
  bottom: number
  columns: readonly Column[]
  rows: number
  /** Days whose hours before and after the regular US session are shaded. */
  extendedDays: readonly Column[]
  /** Lower edges of the panes below. */
  paneEnds: readonly number[]
}

/** Minute points of a US trading day: before, in and after the regular session. */
const DAY = 963
/**
 * In minute points of DAY: 722 + 241 = 963, so this shade ends at the right edge of its day's
 * column.
 */
const AFTER = { from: 722, length: 241 }
const BEFORE = { from: 0, length: 331 }

export function initGrid(chart: ChartBase, options: GridOptions) {
  const { layer, top, bottom, columns, rows, extendedDays, paneEnds } = options
  chart.clip(top, bottom)
  const { left, right } = chart.plot
  const [shades, lines] = parts(chart.layer(layer, true), 'path', 'path')

  const shade = (day: Column, { from, length }: typeof BEFORE) => {
    const x = day.x + (from / DAY) * day.width
    return `M${x} ${top}h${(length / DAY) * day.width}V${bottom}H${x}z`
  }
  setAttributes(shades, {
    fill: $env.skinBlack ? 'rgba(5, 25, 66, 0.2)' : 'rgba(250, 230, 189, 0.2)',
    d: extendedDays.map((day) => shade(day, BEFORE) + shade(day, AFTER)).join(''),
  })

  const down = [...columns.map(({ x }) => x), right].map((x) => `M${hairline(x, right)} ${top}V${bottom}`)
  const rowHeight = (bottom - top) / rows
  // One line more than there are rows, as both edges get one: 4 rows from 0 to 100 give 0, 25, 50,
  // 75 and 100 before `hairline` adjusts them.
  const across = Array.from(
    { length: rows + 1 },
    (_, i) => `M${left} ${hairline(top + i * rowHeight, bottom)}H${right}`,
  )
  const edges = paneEnds.map((end) => `M${left} ${end - 0.5}H${right}`)
  setAttributes(lines, { fill: 'none', stroke: 'var(--kq-line)', d: [...down, ...across, ...edges].join('') })
}
