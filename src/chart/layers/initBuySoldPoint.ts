import type { KLineBar } from '../model/klineBar'
import type { TradeMark } from '../model/tradeMarks'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from '../surface/chartBase'
import { svgElement } from '../surface/svg'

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
    const bar = data[place]
    const { isAbove } = kinds[kindOf(mark)]
    const price = isLine ? bar.price : isAbove ? bar.high : bar.low
    const top = Math.round(scale.y(price)) + (isAbove ? -20 : 6)
    return [{ mark, bar, middle: Math.floor(bands.centre(place)), top, bottom: top + HEIGHT }]
  })
}

export interface BuySoldPointOptions {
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
  const drawn = marks.flatMap(({ mark, bar, middle, top }) => {
    const letter = kindOf(mark)
    const group = svgElement('g', { cursor: 'pointer' })
    const size = { width: MARK_WIDTH, height: HEIGHT, rx: 1 }
    const box = svgElement('rect', { x: middle - 4, y: top, ...size, fill: kinds[letter].color })
    const text = svgElement('text', {
      x: middle + 0.5,
      y: top + 9,
      fill: '#fff',
      'font-size': 9,
      'text-anchor': 'middle',
    })
    text.textContent = letter
    group.append(box, text)
    group.addEventListener('click', (event) => {
      event.stopPropagation() // the cross-hair stays as it is
      onClick(mark)
    })
    // The prices that were paid have no place among adjusted ones.
    const fills = [...mark.bought, ...mark.sold].filter(({ price }) => price >= bar.low && price <= bar.high)
    const dots = (hasDots ? fills : []).map(({ price }) => {
      const y = Math.round(scale.y(price)) - 1
      return svgElement('rect', { x: middle - 1, y, width: 2, height: 2, fill: '#fff' })
    })
    return [...dots, group]
  })
  chart.layer(layer).replaceChildren(...drawn)
}
