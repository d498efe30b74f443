import type { UsSession } from '../../core/session/usSession'
import { isTimeSharing, KLineDirection, type KLineType, type KlineSeries } from '../../net/records/klineTypes'
import {
  DEFAULT_CANDLE_COUNT,
  moveWindow,
  newestWindow,
  within,
  zoomWindow,
  type BarWindow,
} from './barWindow'
import { normalizeKLineList, type KLineBar } from './klineBar'

interface ChartBarsOptions {
  /** Places for bars across the chart. */
  count?: number
  session?: UsSession
  direction?: KLineDirection
}

/** The bars of one stock, period and adjustment, and which of them are in view. */
export class ChartBars {
  /** Oldest first. */
  readonly list: KLineBar[] = []
  window: BarWindow
  /** Of each day of a line. */
  halfDays: readonly boolean[] = []
  /** Of a US trading day. */
  readonly session?: UsSession
  readonly direction: KLineDirection

  constructor(
    readonly type: KLineType,
    { count = DEFAULT_CANDLE_COUNT, session, direction = KLineDirection.KD_NONE }: ChartBarsOptions = {},
  ) {
    this.window = newestWindow(0, count)
    this.session = session
    this.direction = direction
  }

  /** Lays a delivery of the K-line service over the bars. A push knows the newest ones, a load all since its first. */
  take(series: KlineSeries) {
    const { list, window } = this
    const isPush = series._fetch_type === 'socket'
    const [first] = series.list
    const last = list.at(-1)
    this.halfDays = series.halfDays ?? []
    // After a long sleep a load may begin later than our bars end.
    const isBeyond = !isPush && !!first && first.latestTime > (last?.latestTime ?? 0)
    if (!last || !first || series._fetch_type === 'init' || isBeyond) return this.begin(series)

    const since = (isPush ? last : first).latestTime
    const from = series.list.findLastIndex(({ latestTime }) => latestTime === since)
    if (from < 0) return
    const afterView = list.at(window.end)?.latestTime
    list.length = this.countBefore(since)
    list.push(...this.shape({ ...series, list: series.list.slice(from) }))
    if (!afterView) return this.showNewest()
    // Minutes that were missing may have come before those in view.
    const end = this.countBefore(afterView)
    this.window = within(list.length, { ...window, start: window.start + end - window.end, end })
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

  move(by: number) {
    this.window = moveWindow(this.window, this.list.length, by)
  }

  private begin(series: KlineSeries) {
    this.list.length = 0
    for (const bar of this.shape(series)) this.list.push(bar) // there may be more than a call can pass
    this.showNewest()
  }

  private countBefore(time: number) {
    return this.list.findLastIndex(({ latestTime }) => latestTime < time) + 1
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
