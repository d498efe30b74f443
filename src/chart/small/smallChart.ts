import { watch } from 'vue'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { uuid } from '../../core/identifiers'
import { idOf } from '../../core/session/stockId'
import { useNoticeStore } from '../../core/session/notice'
import type { SeriesOptions } from '../../net/quotes/klineSeries'
import { KlineService } from '../../net/quotes/klineService'
import { isTimeSharing, type KlinePoint, type KlineSeries } from '../../net/records/klineTypes'
import { feedOf, type Feed } from '../../net/quotes/quoteFeeds'
import { normalizeKLineList, type KLineBar } from '../model/klineBar'
import { SmallChartView, type Drawing, type SmallChartLook } from './smallChartView'
import { longPeriods, texts } from './texts'

export interface SmallChartOptions extends Partial<SmallChartLook> {
  market: string
  symbol: string
  /** At the basic Hong Kong quote level: show delayed quotes as they come, not basic ones on request. */
  bmpIsDelay?: boolean
  /** Gets the newest point, as the service sent it, after every load and with the pushes. */
  onData?(point: KlinePoint, priceBase: number | undefined, isDelay: boolean): void
}

/**
 * A chart that fills an element of any screen and follows its series by itself. It ends when the element leaves the
 * page. Each kind of chart says which series it shows, and what its picture is made of.
 */
export abstract class SmallChart {
  readonly id = uuid()
  market: string
  symbol: string
  protected data?: KlineSeries

  private root?: HTMLElement
  /** As the observer tells it: to read it from the element would cost a layout for each chart on the page. */
  private size = { width: 0, height: 0 }
  private bmpIsDelay: boolean
  private readonly onData?: SmallChartOptions['onData']
  private readonly look: SmallChartLook
  private view?: SmallChartView
  private readonly service = new KlineService()
  private endOffer?: () => void

  private readonly recolor = () => this.refreshChart()
  private readonly resizeObserver = new ResizeObserver(([entry]) => {
    const { contentRect } = entry!
    this.size = { width: Math.floor(contentRect.width), height: Math.floor(contentRect.height) }
    this.refreshChart()
  })

  constructor(
    root: HTMLElement,
    options: SmallChartOptions,
    protected series: SeriesOptions,
  ) {
    const { market, symbol, bmpIsDelay = false, onData } = options
    if (!market) throw new Error('缺少参数market')
    if (!symbol) throw new Error('缺少参数symbol')
    this.root = root
    this.market = market
    this.symbol = symbol
    this.bmpIsDelay = bmpIsDelay
    this.onData = onData
    this.look = {
      yAxisLabelOuter: !!options.yAxisLabelOuter,
      lineChartHeightRatio: options.lineChartHeightRatio || 0.8,
      tooltipType: options.tooltipType ?? 'side',
    }
    this.resizeObserver.observe(root)
    $bus.$on('setting-stock-color', this.recolor)
    this.start()
  }

  /** Turns to another stock. */
  changeStock(market: string, symbol: string, { bmpIsDelay = false } = {}) {
    Object.assign(this, { market, symbol, bmpIsDelay })
    this.clear()
    this.start()
  }

  /** Draws what is there now at the present size. */
  refreshChart() {
    const { root, size, data, market } = this
    if (!root) return
    if (!root.isConnected) return this.destroy()
    if (!size.height || !data) return
    const { places } = this
    const isLine = isTimeSharing(this.series.type)
    // Candles move on, but a minute after the last one of the day has no place.
    const list = isLine ? data.list.slice(0, places) : data.list.slice(-places)
    const bars = normalizeKLineList({ ...data, list }, isLine)
    const type = isLine ? undefined : this.series.type
    this.view ??= new SmallChartView(root, this.id, this.look)
    this.view.draw({ market, type, bars, places, ...this.getDrawing(bars) }, size)
  }

  /** Ends all that runs. The last picture stays until the element has another. */
  destroy() {
    this.root = undefined
    this.resizeObserver.disconnect()
    $bus.$off('setting-stock-color', this.recolor)
    this.service.destroy()
    this.endOffer?.()
    useNoticeStore().SET_BMP_HIDE(this.id)
    this.clear()
  }

  /** Places for points across the plot. */
  protected abstract get places(): number

  protected abstract getDrawing(bars: readonly KLineBar[]): Drawing

  /** Follows the series of the stock. What is drawn stays until there is something new. */
  protected start() {
    if (!this.root) return
    const { market, symbol, series, service } = this
    service.cancelSubscribe()
    this.endOffer?.()
    const longPeriod = market === 'usoption' && longPeriods[series.type]
    if (longPeriod) return this.showMessage(texts.unsupported(longPeriod))

    if (!this.view) this.showMessage(texts.loading)
    const take = (delivery: Record<number, KlineSeries | null>) => this.take(delivery[series.type])
    service.start(idOf({ market, symbol }), take, { ...series, feed: () => this.feed })
    const isOnRequest = () => this.feed === 'onRequest'
    this.endOffer = watch(isOnRequest, (isOffered) => this.offerReload(isOffered), { immediate: true })
  }

  /** How the stock's quotes come. Without a feed there is only a reload now and then. */
  private get feed(): Feed | undefined {
    const feed = feedOf(this.market, !this.bmpIsDelay)
    return feed === 'onRequest' && this.market !== 'hk' ? undefined : feed
  }

  /** To the user, who asks for basic quotes himself. */
  private offerReload(isOffered: boolean) {
    const notice = useNoticeStore()
    if (isOffered) notice.SET_BMP_SHOW({ [this.id]: () => this.service.reload() })
    else notice.SET_BMP_HIDE(this.id)
  }

  private take(series?: KlineSeries | null) {
    if (!series) return this.showMessage(this.market === 'usoption' ? texts.noOptionRight : texts.noRight)
    if (series.hasFailed) return this.showError()
    this.data = series
    this.refreshChart()
    const last = series.list.at(-1)
    if (!last) return
    const isDelay = series._fetch_type !== 'socket' && ($env.isHk ? series.showLevel : series.level) === 0
    this.onData?.(last, last.priceBase ?? series.priceBase, isDelay)
  }

  private showError() {
    const retry = document.createElement('button')
    retry.textContent = texts.retry
    retry.onclick = () => this.start()
    this.showMessage(texts.failed, retry)
  }

  /** In place of the chart. */
  private showMessage(...parts: (string | Node)[]) {
    this.clear()
    const message = document.createElement('div')
    message.className = 'small-chart-message'
    message.append(...parts)
    this.root?.replaceChildren(message)
  }

  private clear() {
    this.view?.destroy()
    this.view = undefined
    this.data = undefined
  }
}
