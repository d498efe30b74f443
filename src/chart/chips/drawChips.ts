import { at } from '../../core/at'
import { $color } from '../../core/theme/color'
import { formatStockPrice } from '../../core/texts/formatters'
import { type ChartBase, initRowBars, parts, setAttributes, setText, textWidth } from '../../plot'
import type { ChipsDay } from './usePositionCost'

export const AVERAGE_COLOR = '#0bc0f1'
export const LIMIT_COLOR = '#828282'

const FONT_SIZE = 11
const LABEL_HEIGHT = 15
/** On the way to its label, a line bends to where that has room. */
const BEND = 8

/** A price named on the right, most with a line to where it stands among the bars. */
interface Mark {
  layer: string
  price: number
  line?: string
  isDashed?: boolean
  color: string
  background?: string
}

function marksOf(day: ChipsDay, column: NonNullable<ChipsDay['column']>): Mark[] {
  const end = { color: $color.fontWhite3 }
  const limit = { color: $color.fontWhite1, line: LIMIT_COLOR }
  const average = { color: '#121212', background: AVERAGE_COLOR, line: AVERAGE_COLOR }
  const marks: Mark[] = [
    { layer: 'price_highest', price: column[0]!.price, ...end },
    { layer: 'straightLine_pressPosition', price: day.pressPosition, ...limit, isDashed: true },
    { layer: 'straightLine_avgCost', price: day.avgCost, ...average },
    { layer: 'straightLine_supPosition', price: day.supPosition, ...limit },
    { layer: 'price_lowest', price: column.at(-1)!.price, ...end },
  ]
  return marks.sort((a, b) => b.price - a.price)
}

/** Draws how much was bought at which price, from the highest down. */
export function drawChips(chart: ChartBase, day: ChipsDay) {
  const { column = [], close, priceBase } = day
  const marks = marksOf(day, column)
  const texts = marks.map(({ price }) => formatStockPrice(price, { base: priceBase }))
  const labelWidth = Math.ceil(Math.max(...texts.map((text) => textWidth(text, FONT_SIZE)))) + 6
  chart.scaleRight = labelWidth + BEND

  const data = column.map(({ price, vol }) => ({
    value: vol,
    color: price > close ? $color.fallColor : $color.riseColor,
  }))
  initRowBars(chart, { layer: 'bar_chips', data })

  /** The middle of the first bar that is no dearer. */
  const yOf = ({ price }: Mark) => {
    const row = column.findIndex((bar) => bar.price <= price)
    return ((row < 0 ? column.length - 1 : row) + 0.5) * (chart.height / column.length)
  }
  const rows = marks.map(yOf)
  const middles = spreadLabels(rows, LABEL_HEIGHT, chart.height)
  marks.forEach((mark, i) =>
    drawMark(chart, mark, { text: at(texts, i), y: at(rows, i), middle: at(middles, i), labelWidth }),
  )
}

/** Moves labels, given from the top down, apart as far as they need and the column allows. */
function spreadLabels(middles: readonly number[], height: number, columnHeight: number): number[] {
  const placed: number[] = []
  let least = height / 2
  for (const middle of middles) {
    placed.push(Math.max(middle, least))
    least = placed.at(-1)! + height
  }
  let most = columnHeight - height / 2
  for (let i = placed.length - 1; i >= 0; i--) {
    const middle = Math.min(at(placed, i), most)
    placed[i] = middle
    most = middle - height
  }
  return placed
}

interface MarkPlace {
  text: string
  /** Of the line. */
  y: number
  /** Of the label. */
  middle: number
  labelWidth: number
}

function drawMark(chart: ChartBase, mark: Mark, { text, y, middle, labelWidth }: MarkPlace) {
  const { left, right } = chart.plot
  const [line, box, label] = parts(chart.layer(mark.layer), 'path', 'rect', 'text')
  const top = Math.round(middle - LABEL_HEIGHT / 2)
  setAttributes(line, {
    d: mark.line ? `M${left} ${Math.floor(y) + 0.5}H${right}L${right + BEND} ${top + 7.5}` : '',
    fill: 'none',
    stroke: mark.line,
    'stroke-dasharray': mark.isDashed ? '5,5' : null,
  })
  setAttributes(box, {
    x: right + BEND,
    y: top,
    width: labelWidth,
    height: LABEL_HEIGHT - 1,
    fill: mark.background ?? 'none',
  })
  setText(label, text)
  setAttributes(label, {
    x: chart.width - 3,
    y: top + FONT_SIZE,
    fill: mark.color,
    'font-size': FONT_SIZE,
    'text-anchor': 'end',
  })
}
