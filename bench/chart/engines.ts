/*
 * Gives three chart libraries one common face, so that the page can drive any of them with the
 * same calls. Each adapter takes a host element and the bars, turns the bars into its library's
 * own records, fills the chart at once and returns show, tick and destroy. A tick passes through
 * the same conversion as the first bars, so times and fields agree between the two.
 */
import * as klinecharts from 'klinecharts'
import { CandlestickSeries, createChart, HistogramSeries, type UTCTimestamp } from 'lightweight-charts'
import { createApp, type ComponentPublicInstance } from 'vue'
import { ChartBars } from '../../src/chart/model/chartBars'
import { KLineType, type KlinePoint } from '../../src/net/records/klineTypes'
import type { Bar } from './bars'
import OurChart from './OurChart.vue'

interface Chart {
  /** Brings the bars from one number to another, not included, into view. */
  show(start: number, end: number): void
  /** A new price in the newest bar. */
  tick(bar: Bar): void
  /**
   * Has to let go of all that the engine holds, since the memory left after it is one of the
   * figures.
   */
  destroy(): void
}

type Engine = (host: HTMLElement, bars: Bar[]) => Chart

const ours: Engine = (host, bars) => {
  // Our model takes the time as digits, while the other two engines count from 1970: in seconds
  // for one, in milliseconds for the other.
  const point = ({ digits, open, high, low, close, volume }: Bar): KlinePoint => ({
    latestTime: digits,
    open,
    high,
    low,
    close,
    volume,
  })
  const chartBars = new ChartBars(KLineType.KT_MIN1)
  chartBars.take({ list: bars.map(point), priceBase: 0, _fetch_type: 'init' })
  const app = createApp(OurChart, { bars: chartBars })
  // The type is only asserted here: OurChart has to expose show and tick itself, or the calls fail
  // when they are made.
  const chart = app.mount(host) as ComponentPublicInstance &
    Pick<Chart, 'show'> & { tick(point: KlinePoint): void }
  return { show: chart.show, tick: (bar) => chart.tick(point(bar)), destroy: () => app.unmount() }
}

const lightweightCharts: Engine = (host, bars) => {
  const candle = ({ time, open, high, low, close }: Bar) => ({
    time: time as UTCTimestamp,
    open,
    high,
    low,
    close,
  })
  const volume = ({ time, volume }: Bar) => ({ time: time as UTCTimestamp, value: volume })
  const chart = createChart(host, { width: 1200, height: 600, timeScale: { timeVisible: true } })
  const candles = chart.addSeries(CandlestickSeries)
  // The last argument is the number of the pane, which puts the volume in one of its own below the
  // candles.
  const volumes = chart.addSeries(HistogramSeries, { priceFormat: { type: 'volume' } }, 1)
  candles.setData(bars.map(candle))
  volumes.setData(bars.map(volume))
  return {
    show: (from, to) => chart.timeScale().setVisibleLogicalRange({ from, to }),
    tick(bar) {
      // A bar with the time of the newest one replaces it; a later time would add a bar.
      candles.update(candle(bar))
      volumes.update(volume(bar))
    },
    destroy: () => chart.remove(),
  }
}

const klineCharts: Engine = (host, bars) => {
  const item = ({ time, open, high, low, close, volume }: Bar) => ({
    timestamp: time * 1000,
    open,
    high,
    low,
    close,
    volume,
  })
  const data = bars.map(item)
  const chart = klinecharts.init(host)!
  // Filled in when the library subscribes through the loader below, so a tick can only work after
  // that.
  let push: (data: klinecharts.KLineData) => void
  chart.setSymbol({ ticker: 'TEST', pricePrecision: 2, volumePrecision: 0 })
  chart.setPeriod({ type: 'minute', span: 1 })
  chart.createIndicator({ name: 'VOL', calcParams: [] })
  chart.setDataLoader({
    // The whole list goes out with the first request. Later ones get nothing, and false says that
    // there is no more to load.
    getBars: ({ type, callback }) => callback(type === 'init' ? data : [], false),
    subscribeBar: ({ callback }) => void (push = callback),
  })
  return {
    show(start, end) {
      // Showing is done by width and place: 150 bars get 1140 / 150 = 7.6 pixels each, and then
      // the end is scrolled to.
      chart.setBarSpace(1140 / (end - start))
      chart.scrollToDataIndex(end)
    },
    tick: (bar) => push(item(bar)),
    destroy: () => klinecharts.dispose(host),
  }
}

export const engines = { ours, 'lightweight-charts': lightweightCharts, klinecharts: klineCharts }
