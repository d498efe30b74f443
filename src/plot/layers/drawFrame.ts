import { drawTexts, type TextPlace } from './initScale'
import type { PaneRange } from '../scales/panes'
import type { ChartBase } from '../surface/chartBase'
import { hairline, hairWidth, parts, setAttributes, textWidth } from '../surface/svg'
import { LABEL_GAP, LABEL_SIZE } from './drawValueLabels'

/** A line through the panes with the time that it stands for. */
export interface TimeMark {
  /** How many places for bars lie before it. */
  place: number
  text?: string
  /** Where the text belongs, if not at the line. */
  textPlace?: number
}

interface FrameOptions {
  price: PaneRange
  volume: PaneRange
  /** Lines across the price pane. */
  splits: number
  marks: readonly TimeMark[]
}

/** The edges and lines of both panes, and the times below them. */
export function drawFrame(chart: ChartBase, { price, volume, splits, marks }: FrameOptions) {
  const { left, right, width } = chart.plot
  const xOf = (place: number) => left + (place / chart.xCount) * width
  const across = (y: number) => `M${left} ${y}H${right}`

  const rows = Array.from({ length: splits + 2 }, (_, i) =>
    across(hairline(price.start + ((price.end - price.start) * i) / (splits + 1), price.end)),
  )
  const edges = [volume.start, volume.end].map((y) => across(hairline(y, volume.end)))
  const columns = marks.map((mark) => {
    const x = hairline(xOf(mark.place), right)
    return `M${x} ${price.start}V${price.end}M${x} ${volume.start}V${volume.end}`
  })
  const [lines] = parts(chart.layer('frame', true), 'path')
  setAttributes(lines, {
    d: [...rows, ...edges, ...columns].join(''),
    stroke: 'var(--kq-line)',
    'stroke-width': hairWidth(),
  })

  let taken = 0
  const texts = marks.flatMap(({ text, place, textPlace = place }, i): TextPlace[] => {
    if (!text) return []
    const anchor = i === 0 ? 'start' : i === marks.length - 1 ? 'end' : 'middle'
    const room = textWidth(text, LABEL_SIZE)
    const [before, gap] = (
      { start: [0, LABEL_GAP], middle: [room / 2, 0], end: [room, -LABEL_GAP] } as const
    )[anchor]
    // It makes way for the text before.
    const x = Math.round(Math.max(xOf(textPlace) + gap, taken + before))
    taken = x - before + room + 2 * LABEL_GAP
    return [{ text, x, y: volume.end + LABEL_SIZE + 2, fontSize: LABEL_SIZE, anchor }]
  })
  drawTexts(chart.layer('times'), texts)
}
