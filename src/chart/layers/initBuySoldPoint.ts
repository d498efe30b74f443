import type { KLineBar } from '../model/klineBar'
import type { TradeMark } from '../model/tradeMarks'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from '../surface/chartBase'
import { svgElement } from '../surface/svg'

export interface BuySoldPointOptions {
  layer: string
  marks: readonly TradeMark[]
  data: readonly KLineBar[]
  scale: ValueScale
  /** The bars are points of a line. */
  isLine: boolean
  onClick(mark: TradeMark): void
}

const WIDTH = 9
const HEIGHT = 11
const kinds = {
  B: { color: '#0BC0F1', isAbove: false },
  S: { color: '#FF9E0E', isAbove: true },
  /** Both within the bar. */
  T: { color: '#7A5CFF', isAbove: true },
}

const kindOf = ({ bought, sold }: TradeMark) =>
  bought.length && sold.length ? 'T' : bought.length ? 'B' : 'S'

/** A letter at each bar in which the user traded, and on candles a dot at each price. */
export function initBuySoldPoint(chart: ChartBase, options: BuySoldPointOptions) {
  const { layer, marks, data, scale, isLine, onClick } = options
  const bands = chart.bands()
  const places = new Map(data.map(({ latestTime }, i) => [latestTime, i]))

  const drawn = marks.flatMap((mark) => {
    const place = places.get(mark.latestTime)
    if (place === undefined) return []
    const { low, high, price } = data[place]
    const letter = kindOf(mark)
    const { color, isAbove } = kinds[letter]
    const middle = Math.floor(bands.centre(place))
    const y = Math.round(isAbove ? scale.y(isLine ? price : high) - 20 : scale.y(isLine ? price : low) + 6)

    const group = svgElement('g', { cursor: 'pointer' })
    const box = svgElement('rect', { x: middle - 4, y, width: WIDTH, height: HEIGHT, rx: 1, fill: color })
    const text = svgElement('text', {
      x: middle + 0.5,
      y: y + 9,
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
    const fills = isLine ? [] : [...mark.bought, ...mark.sold]
    const dots = fills.map((fill) => {
      const top = Math.round(scale.y(fill.price)) - 1
      return svgElement('rect', { x: middle - 1, y: top, width: 2, height: 2, fill: '#fff' })
    })
    return [...dots, group]
  })
  chart.layer(layer).replaceChildren(...drawn)
}
