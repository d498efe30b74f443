import { onActivated, onBeforeUnmount, onDeactivated, shallowRef, triggerRef, watch } from 'vue'
import { $bus } from '../core/bus'
import { formatDate } from '../core/dates'
import { parseStockIdStr } from '../core/stockId'
import { throttle } from '../core/timing'
import { KlineService } from '../net/klineService'
import { isTimeSharing, KLineDirection, KLineType, type KlineSeries } from '../net/klineTypes'
import { quoteApi } from '../net/quoteApi'
import { BEST_LEVEL } from '../net/quoteFeeds'
import type { KlineChartProps } from './klineChartProps'
import { isNearStart } from './model/barWindow'
import { ChartBars } from './model/chartBars'

const BARS_A_LOAD = 300
/** Between two loads of older bars. */
const OLDER_PAUSE = 1000

/** Loads the bars that a chart's properties name, and keeps them up to date. */
export function useChartBars(props: KlineChartProps, onDelivery: (bars: ChartBars) => void) {
  const typeOf = () => props.type ?? KLineType.KT_DAY
  const shown = shallowRef(new ChartBars(typeOf()))
  const service = new KlineService()
  /** What was asked for last. */
  let asked = shown.value
  /** Bars whose older ones are being loaded or were just now, and bars that have no older ones. */
  const busy = new WeakSet<ChartBars>()
  const complete = new WeakSet<ChartBars>()

  function deliver(bars: ChartBars, series: KlineSeries) {
    const [oldest] = bars.list
    bars.take(series)
    if (bars.list[0] !== oldest) {
      // They began anew, without the older ones that had been loaded.
      busy.delete(bars)
      complete.delete(bars)
    }
    shown.value = bars
    triggerRef(shown)
    onDelivery(bars)
  }

  /** The old picture stays until the new one is there, unless it is of another stock or period. */
  function begin({ isOther = false, keepsZoom = true } = {}) {
    const bars = new ChartBars(typeOf(), keepsZoom ? shown.value.window.count : undefined, props.session)
    asked = bars
    if (isOther) shown.value = bars
    service.cancelSubscribe()
    follow.cancel()
    if (!props.stock) return
    if (props.time) void loadDay(bars, props.time)
    else if (props.stockDetail) follow(bars)
  }

  const follow = throttle((bars: ChartBars) => {
    const { direction, session } = props
    const count = isTimeSharing(bars.type) ? undefined : BARS_A_LOAD
    const options = { type: bars.type, direction, session, count, greyMarket: $bus.greyMarket }
    service.start(
      props.stock,
      (delivery) => {
        const series = delivery[bars.type]
        if (series) deliver(bars, series)
      },
      options,
    )
  }, 100)

  async function loadDay(bars: ChartBars, time: string) {
    const date = formatDate(time, 'YYYYMMDDHHmmssSSS')
    const { market, symbol } = parseStockIdStr(props.stock)
    try {
      const series = await quoteApi.timeSharing({ market, symbol, days: 1, date, level: BEST_LEVEL })
      if (asked === bars) deliver(bars, series)
    } catch (error) {
      console.warn('timeSharing', error)
    }
  }

  async function loadOlder(bars: ChartBars) {
    // Bars that are about to be replaced may be of another adjustment.
    if (bars !== asked || busy.has(bars) || complete.has(bars)) return
    busy.add(bars)
    const start = bars.list[0].latestTime
    const { type } = bars
    const { direction = KLineDirection.KD_NONE } = props
    const { market, symbol } = parseStockIdStr(props.stock)
    const request = { market, symbol, type, direction, start, count: BARS_A_LOAD, level: BEST_LEVEL }
    // After a failure nothing more is asked until the chart is pulled towards newer bars.
    const series = await quoteApi.getKlineData(request).catch(() => undefined)
    if (!series || bars !== shown.value || bars.list[0]?.latestTime !== start) return

    const older = (series.list ?? []).filter(({ latestTime }) => latestTime < start)
    if (!older.length) complete.add(bars)
    bars.takeOlder({ ...series, list: older })
    triggerRef(shown)
    setTimeout(() => busy.delete(bars), OLDER_PAUSE)
  }

  const move = throttle(
    (direction: 1 | 2) => {
      const bars = shown.value
      if (isTimeSharing(bars.type)) return
      if (direction === 1) busy.delete(bars)
      bars.move(direction)
      triggerRef(shown)
      if (direction === 2 && isNearStart(bars.window, bars.list.length)) void loadOlder(bars)
    },
    100,
    { trailing: false },
  )

  function zoom(isIn: boolean, share: number) {
    if (isTimeSharing(shown.value.type)) return
    shown.value.zoom(isIn, share)
    triggerRef(shown)
  }

  watch(
    [
      () => props.stock,
      typeOf,
      () => props.time,
      () => !!props.stockDetail, // each quote is a new record
      () => props.direction,
      () => props.session,
    ],
    ([stock, type, time], [oldStock, oldType, oldTime]) => {
      const keepsZoom = stock === oldStock
      begin({ isOther: !keepsZoom || type !== oldType || time !== oldTime, keepsZoom })
    },
    { immediate: true },
  )
  // A chart on a screen that is kept hidden asks for nothing.
  let isPaused = false
  const pause = () => {
    follow.cancel()
    service.cancelSubscribe()
    isPaused = true
  }
  onDeactivated(pause)
  onActivated(() => {
    if (isPaused) begin()
    isPaused = false
  })
  onBeforeUnmount(pause)

  return { shown, move, zoom, reload: () => begin() }
}
