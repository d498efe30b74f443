import { at } from '../../core/at'
import { $color } from '../../core/theme/color'
import { minutesOf } from '../../core/texts/dates'
import type { Column } from '../scales/columns'
import type { ScaleLabel } from '../scales/priceTicks'
import type { PaneRange } from '../scales/panes'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from '../surface/chartBase'
import { matchChildren, setAttributes, setText, textWidth } from '../surface/svg'

export const FONT_SIZE = 12

export interface TextPlace {
  text: string
  x: number
  y: number
  anchor: 'start' | 'middle' | 'end'
  color?: string | null
  fontSize?: number
}

export function drawTexts(group: SVGGElement, places: readonly TextPlace[]) {
  const texts = matchChildren(group, 'text', places.length)
  places.forEach(({ text, x, y, anchor, color, fontSize = FONT_SIZE }, i) => {
    const element = at(texts, i)
    setText(element, text)
    setAttributes(element, {
      x,
      y,
      fill: color ?? $color.fontWhite2,
      'text-anchor': anchor,
      'font-size': fontSize,
    })
  })
}

interface ScaleOptions {
  layer: string
  data: readonly ScaleLabel[]
  scale: ValueScale
  /** The labels stay within it. */
  pane: PaneRange
}

/** Beside a label, towards the plot. */
const GAP = 6

/** Width of a column in which a value stands with its decimals. */
export const columnWidth = (value: number) =>
  Math.max(50, 10 * String(Math.trunc(Math.abs(value))).length + 24)

/** Width of one that has just room for a text. */
export const columnWidthOf = (text: string) => Math.ceil(textWidth(text, FONT_SIZE)) + GAP

/** Long labels are set smaller, to end where the column does. */
const fitting = (text: string, room: number) => Math.min(FONT_SIZE, Math.floor(room / textWidth(text, 1)))

/** Values on the left, and their change on the right where the chart has room. What would touch the label before is left out. */
export function initScale(chart: ChartBase, { layer, data, scale, pane }: ScaleOptions) {
  const { left, right } = chart.plot
  let lastY = Infinity
  const places = data.flatMap(({ value, text, percent, color }): TextPlace[] => {
    const y = Math.min(pane.end - 2, Math.max(pane.start + 10, Math.round(scale.y(value)) + 4))
    if (!(Math.abs(lastY - y) >= FONT_SIZE)) return []
    lastY = y
    const look = { y, color }
    const label: TextPlace = {
      ...look,
      text,
      x: left - GAP,
      anchor: 'end',
      fontSize: fitting(text, left - GAP),
    }
    if (!chart.scaleRight || !percent) return [label]
    const fontSize = fitting(percent, chart.scaleRight - GAP)
    return [label, { ...look, text: percent, x: right + GAP, anchor: 'start', fontSize }]
  })
  drawTexts(chart.layer(layer), places)
}

/** Where the middle of three clock times stands between the others. A break "a/b" takes no room. */
function shareOfDay(first: string, middle: string, last: string): number {
  const [from, to = from] = middle.split('/').map(minutesOf) as [number, number?]
  const start = minutesOf(first)
  return (from - start) / (minutesOf(last) - start - (to - from))
}

/** Of labels that would touch, the last one stays, or else the one further left. */
function withoutOverlaps(places: readonly TextPlace[]): TextPlace[] {
  const spans = places.map(({ text, x, anchor }) => {
    const width = textWidth(text, FONT_SIZE)
    const start = x - width * { start: 0, middle: 0.5, end: 1 }[anchor]
    return { start, end: start + width + GAP }
  })
  const last = spans.length - 1
  let free = -Infinity
  return places.filter((_, i) => {
    const { start, end } = at(spans, i)
    if (start < free || (i < last && end > at(spans, last).start)) return false
    free = end
    return true
  })
}

interface TimeScaleOptions {
  layer: string
  labels: readonly string[]
  /** The labels name these days. */
  days?: readonly Column[]
  /** The last label is that of the newest bar, where there may be room for more bars. */
  endsWithBars?: boolean
}

export function initTimeScale(chart: ChartBase, { layer, labels, days, endsWithBars }: TimeScaleOptions) {
  const { left, width } = chart.plot
  const room = labels.reduce((sum, text) => sum + textWidth(text, FONT_SIZE) + 10, 0)
  const right = left + (endsWithBars ? Math.max(chart.resolveWidth(), Math.min(width, room)) : width)
  const y = chart.height - 4
  const lastIndex = labels.length - 1
  const places = labels.map((text, i): TextPlace => {
    const day = days?.[i]
    if (day) return { text, x: Math.round(day.x + day.width / 2), y, anchor: 'middle' }
    if (i === 0) return { text, x: left, y, anchor: 'start' }
    if (i === lastIndex) return { text, x: right, y, anchor: 'end' }
    return {
      text,
      x: Math.round(left + shareOfDay(labels[0]!, text, labels[lastIndex]!) * width),
      y,
      anchor: 'middle',
    }
  })
  drawTexts(chart.layer(layer), withoutOverlaps(places))
}
