/*
 * Draws one horizontal line with an optional boxed label at its right end. The text is measured
 * first, as the box takes its width from it and grows leftwards. Without a label the text is empty
 * and the box has no size.
 */
import type { ChartBase } from '../surface/chartBase'
import { parts, setAttributes, setText, textWidth } from '../surface/svg'

export interface StraightLineOptions {
  layer: string
  y: number
  stroke: string
  isDashed?: boolean
  /** In a box at the right end of the line. */
  label?: { text: string; color: string; background: string }
}

const FONT_SIZE = 11
const BOX_HEIGHT = FONT_SIZE + 5

/** A line across the plot, such as that of the latest price. */
export function initStraightLine(chart: ChartBase, options: StraightLineOptions) {
  const { layer, y, stroke, isDashed, label } = options
  const { left, right } = chart.plot
  const [line, box, text] = parts(chart.layer(layer), 'path', 'rect', 'text')
  setAttributes(line, {
    d: `M${left} ${Math.round(y) + 0.5}H${right}`,
    stroke,
    'stroke-dasharray': isDashed ? '5,5' : null,
  })
  const width = label ? Math.ceil(textWidth(label.text, FONT_SIZE)) + 8 : 0
  // Centred on the line but kept within the chart: with a height of 16, y = 100 puts the box at
  // 92, and y = 3 at 0 instead of -5.
  const boxY = Math.min(chart.height - BOX_HEIGHT, Math.max(0, Math.round(y - BOX_HEIGHT / 2)))
  setText(text, label?.text ?? '')
  setAttributes(box, {
    x: right - width,
    y: boxY,
    width,
    height: label ? BOX_HEIGHT : 0,
    fill: label?.background,
  })
  // Ends 4 pixels from the edge, half of the 8 added to the width, which leaves the same margin on
  // the left.
  setAttributes(text, {
    x: right - 4,
    y: boxY + FONT_SIZE + 1,
    fill: label?.color,
    'font-size': FONT_SIZE,
    'text-anchor': 'end',
  })
}
