import { at } from '../../core/at'
import { type ChartBase, matchChildren, parts, setAttributes, setText, type ValueScale } from '../../plot'
import type { KLineBar } from '../model/klineBar'
import type { TradeMark } from '../model/tradeMarks'

export const MARK_WIDTH = 9
const HEIGHT = 11
const kinds = {
  B: { color: '#0BC0F1', isAbove: false },
  S: { color: '#FF9E0E', isAbove: true },
  /** Both within the bar. */
  T: { color: '#7A5CFF', isAbove: true },
}

const kindOf = ({ bought, sold }: TradeMark) =>
  bought.length && sold.length ? 'T' : bought.length ? 'B' : 'S'

/** A mark at its bar, and the pixels that it takes. */
export interface PlacedMark {
  mark: TradeMark
  bar: KLineBar
  middle: number
  top: number
  bottom: number
}

/** Finds the places of the marks whose bars are in view. On a line the bars are its points. */
export function placeMarks(
  chart: ChartBase,
  marks: readonly TradeMark[],
  data: readonly KLineBar[],
  { scale, isLine }: { scale: ValueScale; isLine: boolean },
): PlacedMark[] {
  const bands = chart.bands()
  const places = new Map(data.map(({ latestTime }, i) => [latestTime, i]))
  return marks.flatMap((mark) => {
    const place = places.get(mark.latestTime)
    if (place === undefined) return []
    const bar = at(data, place)
    const { isAbove } = kinds[kindOf(mark)]
    const price = isLine ? bar.price : isAbove ? bar.high : bar.low
    const top = Math.round(scale.y(price)) + (isAbove ? -20 : 6)
    return [{ mark, bar, middle: Math.floor(bands.centre(place)), top, bottom: top + HEIGHT }]
  })
}

interface BuySoldPointOptions {
  layer: string
  marks: readonly PlacedMark[]
  scale: ValueScale
  /** On candles: also a dot at each price. */
  hasDots: boolean
  onClick(mark: TradeMark): void
}

/** A letter at each bar in which the user traded. */
export function initBuySoldPoint(chart: ChartBase, options: BuySoldPointOptions) {
  const { layer, marks, scale, hasDots, onClick } = options
  const group = chart.layer(layer)
  // Prices come in between the press and the release of a click, so the elements stay the same.
  const elements = matchChildren(group, 'g', marks.length)
  marks.forEach(({ mark, bar, middle, top }, i) => {
    const element = at(elements, i)
    const [dots, box, text] = parts(element, 'path', 'rect', 'text')
    const letter = kindOf(mark)
    // The prices that were paid have no place among adjusted ones.
    const fills = [...mark.bought, ...mark.sold].filter(({ price }) => price >= bar.low && price <= bar.high)
    const squares = fills.map(({ price }) => `M${middle - 1} ${Math.round(scale.y(price)) - 1}h2v2h-2z`)
    setAttributes(dots, { d: hasDots ? squares.join('') : '', fill: '#fff', 'pointer-events': 'none' })
    setAttributes(box, {
      x: middle - 4,
      y: top,
      width: MARK_WIDTH,
      height: HEIGHT,
      rx: 1,
      fill: kinds[letter].color,
    })
    setText(text, letter)
    setAttributes(text, {
      x: middle + 0.5,
      y: top + 9,
      fill: '#fff',
      'font-size': 9,
      'text-anchor': 'middle',
    })
    setAttributes(element, { cursor: 'pointer', 'pointer-events': 'auto' })
  })
  group.onclick = (event) => {
    const clicked = marks[elements.findIndex((element) => element.contains(event.target as Node))]
    if (!clicked) return
    event.stopPropagation() // the cross-hair stays as it is
    onClick(clicked.mark)
  }
}
