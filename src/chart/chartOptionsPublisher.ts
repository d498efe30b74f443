import { type BandScale, type ValueScale } from '../plot'
import type { KLineDirection } from '../net/records/klineTypes'
import type { KLineBar } from './model/klineBar'

/** How a chart has just been drawn. */
export interface ChartRenderOptions {
  chartId: string
  /** What the chart cuts at the edges of its plot. Drawings of the user lie there, above the bars. */
  container: SVGGElement
  /** The bars in view. */
  data: readonly KLineBar[]
  /** All that are loaded. */
  bars: readonly KLineBar[]
  width: number
  height: number
  scaleWidth: number
  scaleRight: number
  /** Places for bars across the plot. */
  xCount: number
  /** Upper edge of the plot. */
  startY: number
  /** Heights of the panes, that of the prices first. */
  partHeights: readonly number[]
  /** Where the bars in view stand. */
  bands: BandScale
  /** Where the prices do; none without bars. */
  priceScale?: ValueScale
  /** Adjustment of the prices. */
  direction?: KLineDirection
}

type Subscriber = (options: ChartRenderOptions) => void

const subscribers = new Set<Subscriber>()
/** How the charts that show bars stand now. */
const latest = new Map<string, ChartRenderOptions>()

/** Tells of each drawing of every chart in the window. */
export const chartOptionsPublisher = {
  /** Begins with the charts that are there. Returns what ends it. */
  addSub(subscriber: Subscriber) {
    subscribers.add(subscriber)
    latest.forEach((options) => subscriber(options))
    return () => void subscribers.delete(subscriber)
  },
  setChartOptions(options: ChartRenderOptions) {
    latest.set(options.chartId, options)
    for (const subscriber of subscribers) subscriber(options)
  },
  /** The chart shows no bars, or is gone. */
  forget: (chartId: string) => void latest.delete(chartId),
}
