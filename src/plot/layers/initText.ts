import { at } from '../../core/at'
import type { ChartBase } from '../surface/chartBase'
import { setText, textWidth } from '../surface/svg'
import { FONT_SIZE } from './initScale'
import './initText.css'

export interface LegendItem {
  /** Left out where the row is too narrow for the names of all. */
  name?: string
  text: string
  color: string
}

/** As in the style sheet. */
const GAP = 10

/** A legend in one row. The browser sets the items side by side, so they never run into each other. */
export function initText(chart: ChartBase, layer: string, items: readonly LegendItem[], top: number) {
  const { left, width } = chart.plot
  const full = items.map(({ name, text }) => (name ? `${name}: ${text}` : text))
  const fullWidth = full.reduce((sum, text) => sum + textWidth(text, FONT_SIZE) + GAP, 0)
  const texts = fullWidth > width ? items.map(({ text }) => text) : full

  const row = chart.legend(layer)
  Object.assign(row.style, { left: `${left + 6}px`, top: `${top}px`, width: `${Math.max(0, width - 6)}px` })
  while (row.childElementCount > items.length) row.lastElementChild!.remove()
  while (row.childElementCount < items.length) row.append(document.createElement('span'))
  items.forEach(({ color }, i) => {
    const span = row.children[i] as HTMLElement
    setText(span, at(texts, i))
    span.style.color = color
  })
}
