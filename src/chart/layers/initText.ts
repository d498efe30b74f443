import type { ChartBase } from '../surface/chartBase'
import { matchChildren, setAttributes, setText, textWidth } from '../surface/svg'
import { FONT_SIZE } from './initScale'

export interface LegendItem {
  /** Left out where the row is too narrow for the names of all. */
  name?: string
  text: string
  color: string
}

const GAP = 10

/** A legend in one row. The browser sets the items side by side, so they never run into each other. */
export function initText(chart: ChartBase, layer: string, items: readonly LegendItem[], y: number) {
  const { left, width } = chart.plot
  const full = items.map(({ name, text }) => (name ? `${name}: ${text}` : text))
  const fullWidth = full.reduce((sum, text) => sum + textWidth(text, FONT_SIZE) + GAP, 0)
  const texts = fullWidth > width ? items.map(({ text }) => text) : full

  const [row] = matchChildren(chart.layer(layer), 'text', 1)
  setAttributes(row, { x: left + 6, y, 'font-size': FONT_SIZE })
  const spans = matchChildren(row, 'tspan', items.length)
  items.forEach(({ color }, i) => {
    setText(spans[i], texts[i])
    setAttributes(spans[i], { fill: color, dx: i ? GAP : null })
  })
}
