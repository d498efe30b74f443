/*
 * Turns bars into candles and labels the two extreme prices. One loop rounds each bar to whole
 * pixels, adds its outline to the text of the rising or the falling path, and notes where the
 * highest and lowest prices are. The labels come after it, since they need the final positions,
 * and `placeBeside` shifts them sideways where a mark is in the way.
 */
import { at } from '../../core/at'
import { $color } from '../../core/theme/color'
import { formatStockPrice } from '../../core/texts/formatters'
import { barBox, type ChartBase, parts, setAttributes, setText, textWidth, type ValueScale } from '../../plot'
import type { KLineBar } from '../model/klineBar'
import { MARK_WIDTH, type PlacedMark } from './initBuySoldPoint'

interface KLineOptions {
  layer: string
  data: readonly KLineBar[]
  scale: ValueScale
  isRise?(bar: KLineBar): boolean
  /** Without the highest and the lowest price. */
  hideExtremes?: boolean
  /** What the labels of those two make room for. */
  marks?: readonly PlacedMark[]
}

const FONT_SIZE = 10

/**
 * A bar that closes where it opened is judged by yesterday's close: at 10 and 10 it falls if that
 * was 11 and rises if it was 9. Written with `!(…<…)` so that a `preClose` that is not a number
 * counts as a rise.
 */
export const hasRisen = ({ open, close, preClose }: KLineBar) =>
  close === open ? !(close < preClose) : close > open

/** Candles: a path of all that rose and one of all that fell, and the highest and lowest price. */
export function initKLine(chart: ChartBase, options: KLineOptions) {
  const { layer, data, scale, isRise = hasRisen, hideExtremes, marks = [] } = options
  const [rise, fall, high, low] = parts(chart.layer(layer, true), 'path', 'path', 'text', 'text')
  const box = barBox(chart.bands())
  let risen = ''
  let fallen = ''
  let highest = 0
  let lowest = 0

  for (let i = 0; i < data.length; i++) {
    const bar = at(data, i)
    const x = box.x(i)
    const top = Math.round(scale.y(Math.max(bar.open, bar.close)))
    // At least one pixel high, or a bar that opens and closes at the same price would have no
    // body: a top of 50 gives a bottom of 51.
    const bottom = Math.max(top + 1, Math.round(scale.y(Math.min(bar.open, bar.close))))
    // Held to the body, so that a wick has no negative length even where rounding or the extra
    // pixel moved an edge.
    const wickTop = Math.min(top, Math.round(scale.y(bar.high)))
    const wickBottom = Math.max(bottom, Math.round(scale.y(bar.low)))
    let path = `M${x} ${top}h${box.width}V${bottom}h${-box.width}z`
    if (wickTop < top) path += `M${box.middle(i)} ${wickTop}h1V${top}h-1z`
    if (wickBottom > bottom) path += `M${box.middle(i)} ${bottom}h1V${wickBottom}h-1z`
    if (isRise(bar)) risen += path
    else fallen += path
    // With `>=` and `<=` the later of two equal extremes gets the label.
    if (bar.high >= at(data, highest).high) highest = i
    if (bar.low <= at(data, lowest).low) lowest = i
  }
  setAttributes(rise, { d: risen, fill: $color.riseColor })
  setAttributes(fall, { d: fallen, fill: $color.fallColor })
  if (hideExtremes) return

  const label = (element: SVGTextElement, i: number, value: number | undefined, fill: string, dy: number) => {
    const text = value === undefined ? '' : formatStockPrice(value)
    // Without bars there is no value: the text is then empty, and y is 0 rather than not a number.
    const y = value === undefined ? 0 : Math.round(scale.y(value)) + dy
    const room = { half: textWidth(text, FONT_SIZE) / 2 + 2, top: y - FONT_SIZE, bottom: y }
    setText(element, text)
    setAttributes(element, {
      x: placeBeside(marks, chart.plot, box.middle(i), room),
      y,
      fill,
      'font-size': FONT_SIZE,
      'text-anchor': 'middle',
    })
  }
  // y is the baseline of the text, so the high goes 3 pixels above its price, while the low must
  // go down by the font size and one more to clear its own.
  label(high, highest, data[highest]?.high, $color.riseColor, -3)
  label(low, lowest, data[lowest]?.low, $color.fallColor, FONT_SIZE + 1)
}

/** The place nearest to `x` for the middle of a label that neither covers a mark nor leaves the plot. */
function placeBeside(
  marks: readonly PlacedMark[],
  plot: { left: number; right: number },
  x: number,
  { half, top, bottom }: { half: number; top: number; bottom: number },
) {
  const wanted = Math.min(plot.right - half, Math.max(plot.left + half, x))
  // Only marks that overlap the label in height matter; one that just touches its edge does not.
  const near = marks.filter((mark) => mark.bottom > top && mark.top < bottom).map(({ middle }) => middle)
  const reach = Math.ceil(half + MARK_WIDTH / 2)
  // Tries the wanted place and both sides of each near mark. With a reach of 20, a wanted place of
  // 100 and a mark at 110, 100 is too close, and of 90 and 130 the nearer, 90, wins. If nothing
  // fits, the label stays at the wanted place and covers a mark.
  const places = [wanted, ...near.flatMap((middle) => [middle - reach, middle + reach])].filter(
    (place) =>
      place >= plot.left + half &&
      place <= plot.right - half &&
      near.every((middle) => Math.abs(middle - place) >= reach),
  )
  return places.sort((a, b) => Math.abs(a - wanted) - Math.abs(b - wanted))[0] ?? wanted
}
