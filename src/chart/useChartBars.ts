import { onActivated, onBeforeUnmount, onDeactivated, ref, shallowRef, triggerRef, watch } from 'vue'
import { $bus } from '../core/session/bus'
import { formatDate } from '../core/texts/dates'
import { parseStockIdStr } from '../core/session/stockId'
import { throttle } from '../core/timing'
import { KlineService } from '../net/quotes/klineService'
import { isTimeSharing, KLineDirection, KLineType, type KlineSeries } from '../net/records/klineTypes'
import { quoteApi } from '../net/calls/quoteApi'
import { BEST_LEVEL } from '../net/quotes/quoteFeeds'
import { useAgain } from '../net/asking/useAgain'
import { longestPeriod } from './indicators/indicators'
import type { KlineChartProps } from './klineChartProps'
import { ChartBars } from './model/chartBars'

const BARS_A_LOAD = 300
/** However far back an indicator looks. */
const MOST_A_LOAD = 1000
/** So many bars before those in view are there before the user pulls the chart to them. */
const BARS_AHEAD = 180
/** Between two loads of older bars. */
const OLDER_PAUSE = 1000

/** Loads the bars that a chart's properties name, and keeps them up to date. */
export function useChartBars(props: KlineChartProps, onDelivery: (bars: ChartBars) => void) {
  const typeOf = () => props.type ?? KLineType.KT_DAY
  const shown = shallowRef(new ChartBars(typeOf()))
  /** There is nothing to show because it could not be had. */
  const hasFailed = ref(false)
  const service = new KlineService()
  /** What was asked for last. */
  let asked = shown.value
  /** Bars whose older ones are being loaded or were just now, and bars that have no older ones. */
  const busy = new WeakSet<ChartBars>()
  const complete = new WeakSet<ChartBars>()

  const lookBack = () => {
    const { mainIndicator, technicalIndicators = [] } = props
    return longestPeriod([...(mainIndicator ? [mainIndicator] : []), ...technicalIndicators], props)
  }

  function deliver(bars: ChartBars, series: KlineSeries) {
    const oldest = bars.list[0]?.latestTime
    hasFailed.value = !!series.hasFailed
    bars.take(series)
    if (series._fetch_type === 'init' || bars.list[0]?.latestTime !== oldest) {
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
    const { session, direction } = props
    const count = keepsZoom ? shown.value.window.count : undefined
    const bars = new ChartBars(typeOf(), { count, session, direction })
    asked = bars
    hasFailed.value = false
    dayAgain.settled()
    olderAgain.settled()
    if (isOther) shown.value = bars
    service.cancelSubscribe()
    follow.cancel()
    if (!props.stock) return
    if (props.time) void loadDay(bars, props.time)
    else if (props.stockDetail) follow(bars)
  }

  const follow = throttle((bars: ChartBars) => {
    const { direction, session } = props
    const needed = Math.min(MOST_A_LOAD, bars.window.count + lookBack())
    const count = isTimeSharing(bars.type) ? undefined : Math.max(BARS_A_LOAD, needed)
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

  const dayAgain = useAgain(() => props.time && loadDay(asked, props.time))
  async function loadDay(bars: ChartBars, time: string) {
    const date = formatDate(time, 'YYYYMMDDHHmmssSSS')
    const { market, symbol } = parseStockIdStr(props.stock)
    try {
      const series = await quoteApi.timeSharing({ market, symbol, days: 1, date, level: BEST_LEVEL })
      if (asked !== bars) return
      dayAgain.settled()
      deliver(bars, series)
    } catch (error) {
      if (asked !== bars) return
      console.warn('timeSharing', error)
      hasFailed.value = true
      dayAgain.failed()
    }
  }

  const olderAgain = useAgain(() => {
    busy.delete(asked)
    loadAhead()
  })
  async function loadOlder(bars: ChartBars) {
    // Bars that are about to be replaced may be of another adjustment.
    if (bars !== asked || busy.has(bars) || complete.has(bars)) return
    busy.add(bars)
    const start = bars.list[0]!.latestTime
    const { type } = bars
    const { direction = KLineDirection.KD_NONE } = props
    const { market, symbol } = parseStockIdStr(props.stock)
    const request = { market, symbol, type, direction, start, count: BARS_A_LOAD, level: BEST_LEVEL }
    const series = await quoteApi.getKlineData(request).catch(() => undefined)
    setTimeout(() => busy.delete(bars), OLDER_PAUSE)
    if (bars !== shown.value || bars.list[0]?.latestTime !== start) return
    if (!series) return olderAgain.failed()
    olderAgain.settled()

    const older = (series.list ?? []).filter(({ latestTime }) => latestTime < start)
    if (!older.length) complete.add(bars)
    bars.takeOlder({ ...series, list: older })
    triggerRef(shown)
  }

  /** The user gets to see older bars, and the indicators need still older ones. */
  function loadAhead() {
    const bars = shown.value
    if (isTimeSharing(bars.type) || !bars.list.length) return
    if (bars.window.start < Math.max(BARS_AHEAD, lookBack())) void loadOlder(bars)
  }

  let pulled = 0
  /** Pulls the chart to the right by so many bars, or by parts of them, which add up. */
  function pull(by: number) {
    const bars = shown.value
    if (isTimeSharing(bars.type)) return
    pulled += by
    const whole = Math.trunc(pulled)
    if (!whole) return
    pulled -= whole
    bars.move(-whole)
    triggerRef(shown)
    if (whole > 0) loadAhead()
  }

  function zoom(isIn: boolean, share: number) {
    if (isTimeSharing(shown.value.type)) return
    shown.value.zoom(isIn, share)
    triggerRef(shown)
    if (!isIn) loadAhead()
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
  watch(lookBack, loadAhead)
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

  return { shown, hasFailed, pull, zoom, reload: () => begin() }
}
