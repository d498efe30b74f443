import { $color } from '../../core/color'
import { formatStockPrice } from '../../core/formatters'
import type { KLineBar } from '../model/klineBar'
import { barBox } from '../scales/bandScale'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from '../surface/chartBase'
import { parts, setAttributes, setText, textWidth } from '../surface/svg'

export interface KLineOptions {
  layer: string
  data: readonly KLineBar[]
  scale: ValueScale
  isRise?(bar: KLineBar): boolean
  /** Without the highest and the lowest price. */
  hideExtremes?: boolean
}

const FONT_SIZE = 10

export const hasRisen = ({ open, close, preClose }: KLineBar) =>
  close === open ? !(close < preClose) : close > open

/** Candles: a path of all that rose and one of all that fell, and the highest and lowest price. */
export function initKLine(chart: ChartBase, options: KLineOptions) {
  const { layer, data, scale, isRise = hasRisen, hideExtremes } = options
  const [rise, fall, high, low] = parts(chart.layer(layer, true), 'path', 'path', 'text', 'text')
  const box = barBox(chart.bands())
  let risen = ''
  let fallen = ''
  let highest = 0
  let lowest = 0

  for (let i = 0; i < data.length; i++) {
    const bar = data[i]
    const x = box.x(i)
    const top = Math.round(scale.y(Math.max(bar.open, bar.close)))
    const bottom = Math.max(top + 1, Math.round(scale.y(Math.min(bar.open, bar.close))))
    const wickTop = Math.min(top, Math.round(scale.y(bar.high)))
    const wickBottom = Math.max(bottom, Math.round(scale.y(bar.low)))
    let path = `M${x} ${top}h${box.width}V${bottom}h${-box.width}z`
    if (wickTop < top) path += `M${box.middle(i)} ${wickTop}h1V${top}h-1z`
    if (wickBottom > bottom) path += `M${box.middle(i)} ${bottom}h1V${wickBottom}h-1z`
    if (isRise(bar)) risen += path
    else fallen += path
    if (bar.high >= data[highest].high) highest = i
    if (bar.low <= data[lowest].low) lowest = i
  }
  setAttributes(rise, { d: risen, fill: $color.riseColor })
  setAttributes(fall, { d: fallen, fill: $color.fallColor })
  if (hideExtremes) return

  const { left, right } = chart.plot
  const label = (element: SVGTextElement, i: number, value: number | undefined, fill: string, dy: number) => {
    const text = value === undefined ? '' : formatStockPrice(value)
    const half = textWidth(text, FONT_SIZE) / 2 + 2
    setText(element, text)
    setAttributes(element, {
      x: Math.min(right - half, Math.max(left + half, box.middle(i))),
      y: value === undefined ? 0 : Math.round(scale.y(value)) + dy,
      fill,
      'font-size': FONT_SIZE,
      'text-anchor': 'middle',
    })
  }
  label(high, highest, data[highest]?.high, $color.riseColor, -3)
  label(low, lowest, data[lowest]?.low, $color.fallColor, FONT_SIZE + 1)
}
