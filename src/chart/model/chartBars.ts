import type { UsSession } from '../../core/usSession'
import { isTimeSharing, type KLineType, type KlineSeries } from '../../net/klineTypes'
import {
  DEFAULT_CANDLE_COUNT,
  moveWindow,
  newestWindow,
  within,
  zoomWindow,
  type BarWindow,
} from './barWindow'
import { normalizeKLineList, type KLineBar } from './klineBar'

/** The bars of one stock, period and adjustment, and which of them are in view. */
export class ChartBars {
  /** Oldest first. */
  readonly list: KLineBar[] = []
  window: BarWindow
  isHalfDay = false

  constructor(
    readonly type: KLineType,
    count = DEFAULT_CANDLE_COUNT,
    /** Of a US trading day. */
    readonly session?: UsSession,
  ) {
    this.window = newestWindow(0, count)
  }

  /** Lays a delivery of the K-line service over the bars. Only the newest may change: older ones are not looked at. */
  take(series: KlineSeries) {
    const { list } = this
    const last = list.at(-1)
    // After a long sleep a reload may begin later than our bars end.
    const isBeyond = series._fetch_type !== 'socket' && last && series.list[0]?.latestTime > last.latestTime
    if (!last || !series.list.length || series._fetch_type === 'init' || isBeyond) return this.begin(series)

    const from = series.list.findLastIndex(({ latestTime }) => latestTime === last.latestTime)
    if (from < 0) return
    const isAtEnd = this.window.end === list.length
    list.pop()
    list.push(...this.shape({ ...series, list: series.list.slice(from) }))
    if (isAtEnd) this.showNewest()
  }

  /** Puts older bars before the others. What is in view stays in view. */
  takeOlder(series: KlineSeries) {
    const older = this.shape(series)
    this.list.unshift(...older)
    const { start, end, count } = this.window
    const moved = { start: start + older.length, end: end + older.length, count }
    this.window = within(this.list.length, moved)
  }

  zoom(isIn: boolean, share: number) {
    this.window = zoomWindow(this.window, this.list.length, isIn, share)
  }

  move(direction: 1 | 2) {
    this.window = moveWindow(this.window, this.list.length, direction)
  }

  private begin(series: KlineSeries) {
    this.isHalfDay = !!series.halfAfter
    this.list.length = 0
    for (const bar of this.shape(series)) this.list.push(bar) // there may be more than a call can pass
    this.showNewest()
  }

  private showNewest() {
    const { length } = this.list
    const { count } = this.window
    this.window = isTimeSharing(this.type) ? { start: 0, end: length, count } : newestWindow(length, count)
  }

  private shape(series: KlineSeries) {
    return normalizeKLineList(series, isTimeSharing(this.type))
  }
}
