import { at } from '../../core/at'
import { $color } from '../../core/theme/color'
import { formatBigNumber } from '../../core/texts/formatters'
import {
  type ChartBase,
  type CrossPane,
  initBar,
  initLine,
  initPoint,
  initScale,
  type PaneRange,
  rangeOf,
  type ValueScale,
  valueScale,
} from '../../plot'
import type { KLineBar } from '../model/klineBar'

/** What was traded in each minute, and how that is told. Some indices have no volume, only a turnover. */
export function tradedIn(data: readonly KLineBar[], lotSize: number) {
  const hasVolume = data.some(({ volume }) => volume)
  const values = data.map(({ volume, amount }) => (hasVolume ? volume : amount))
  const format = (value: number) => formatBigNumber(Math.round(value / (hasVolume ? lotSize : 1)))
  return { values, range: rangeOf(values, [0]), format }
}

interface TimeSharingOptions {
  data: readonly KLineBar[]
  /** Of the prices. */
  scale: ValueScale
  volumePane: PaneRange
  traded: ReturnType<typeof tradedIn>
}

/** Each minute in the colour of the last move up to it, the first one's being that since yesterday. */
function colorsOf(bars: readonly KLineBar[]): string[] {
  let color = $color.riseColor
  return bars.map(({ price, preClose }, i) => {
    const change = price - (bars[i - 1]?.price ?? preClose)
    if (change) color = change > 0 ? $color.riseColor : $color.fallColor
    return color
  })
}

/** Minute prices, their average and what was traded. Returns the pane of the latter for the cross-hair. */
export function drawTimeSharing(chart: ChartBase, options: TimeSharingOptions): CrossPane {
  const { data, scale, volumePane, traded } = options
  const last = data.at(-1)!
  const colors = colorsOf(data)
  initLine(chart, {
    layer: 'line',
    data: data.map(({ price }) => price),
    scale,
    stroke: $color.timeChartPrice,
    area: { color: 'rgba(4, 132, 206, 0.15)', bottom: volumePane.start },
    base: data[0]!.preClose,
    isInner: true,
  })
  initLine(chart, {
    layer: 'line__avg',
    data: data.map(({ avg }) => avg),
    scale,
    stroke: $color.timeChartAverage,
    isInner: true,
  })

  const { values, range, format } = traded
  const tradedScale = valueScale(range, volumePane.end - 1, volumePane.start + 4)
  initBar(chart, {
    layer: 'bar',
    data: values.map((value, i) => ({ value, color: at(colors, i) })),
    scale: tradedScale,
  })
  const labels = [range.max, rangeOf(values).min].map((value) => ({ value, text: format(value) }))
  initScale(chart, { layer: 'scaleY_volumn', data: labels, scale: tradedScale, pane: volumePane })
  initPoint(chart, 'point__price', scale.y(last.price), colors.at(-1)!)
  return { ...volumePane, scale: tradedScale, format }
}
