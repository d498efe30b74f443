import type { KLineBar } from './model/klineBar'

/** How a chart has just been drawn. */
export interface ChartRenderOptions {
  chartId: string
  /** The bars in view. */
  data: readonly KLineBar[]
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
}

type Subscriber = (options: ChartRenderOptions) => void

const subscribers = new Set<Subscriber>()

/** Tells of each drawing of every chart in the window. */
export const chartOptionsPublisher = {
  /** Returns what ends it. */
  addSub(subscriber: Subscriber) {
    subscribers.add(subscriber)
    return () => void subscribers.delete(subscriber)
  },
  setChartOptions(options: ChartRenderOptions) {
    for (const subscriber of subscribers) subscriber(options)
  },
}
