import { drawTexts, type TextPlace } from './initScale'
import type { PaneRange } from '../scales/panes'
import type { ScaleLabel } from '../scales/priceTicks'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from '../surface/chartBase'
import { textWidth } from '../surface/svg'

export const LABEL_SIZE = 10
/** To the edge of the plot. */
export const LABEL_GAP = 3

/** The column that such texts need beside the plot. */
export function columnFor(labels: readonly ScaleLabel[], kind: 'text' | 'percent'): number {
  const widths = labels.map(({ [kind]: text }) => (text ? textWidth(text, LABEL_SIZE) + 2 * LABEL_GAP : 0))
  return Math.ceil(Math.max(0, ...widths))
}

interface ValueLabelOptions {
  layer: string
  /** From the bottom of the pane to its top. */
  labels: readonly ScaleLabel[]
  scale: ValueScale
  pane: PaneRange
}

/** Each value stands on its line, or below the edge of the pane: over the plot, or beside it where there are columns. */
export function drawValueLabels(chart: ChartBase, { layer, labels, scale, pane }: ValueLabelOptions) {
  const { left, right } = chart.plot
  const isOuter = chart.scaleWidth > 0
  const gap = isOuter ? LABEL_GAP : -LABEL_GAP
  const places = labels.flatMap(({ value, text, percent, color }): TextPlace[] => {
    const y = Math.max(pane.start + LABEL_SIZE, Math.round(scale.y(value)) - 2)
    const look = { y, color, fontSize: LABEL_SIZE }
    const label: TextPlace = { ...look, text, x: left - gap, anchor: isOuter ? 'end' : 'start' }
    if (!percent) return [label]
    return [label, { ...look, text: percent, x: right + gap, anchor: isOuter ? 'start' : 'end' }]
  })
  drawTexts(chart.layer(layer), places)
}
