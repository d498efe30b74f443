import { watch } from 'vue'
import { $bus } from '../../core/bus'
import { $env } from '../../core/env'
import { uuid } from '../../core/identifiers'
import { useNoticeStore } from '../../core/store/notice'
import { throttle } from '../../core/timing'
import { beginsNewDay, layPoint } from '../../net/klineSeries'
import { KLineType, type KlinePoint, type KlineSeries } from '../../net/klineTypes'
import type { QuotePush } from '../../net/push/quotePush'
import { SocketClient } from '../../net/push/socketClient'
import { BEST_LEVEL, feedOf, hasChartRight, hasQuotes, type Feed } from '../../net/quoteFeeds'
import { normalizeKLineList, type KLineBar } from '../model/klineBar'
import { SmallChartView, type Drawing, type SmallChartLook } from './smallChartView'
import { longPeriods, texts } from './texts'

export interface SmallChartOptions extends Partial<SmallChartLook> {
  market: string
  symbol: string
  /** At the basic Hong Kong quote level: show delayed quotes as they come, not basic ones on request. */
  bmpIsDelay?: boolean
  /** Gets the newest point, as the service sent it, after every load and every push. */
  onData?(point: KlinePoint, priceBase: number | undefined, isDelay: boolean): void
}

const POLL_TIME = 5000
/** Beside the pushes. */
const RELOAD_TIME = 20_000
const REDRAW_TIME = 300

/** The levels of quotes that the service is asked for. */
const levels: Record<Feed, number> = { delayed: 0, onRequest: 1, pushed: BEST_LEVEL }

/**
 * A chart that fills an element of any screen, loads its own data and keeps it up to date. It ends by itself when
 * the element leaves the page. Each kind of chart says what it loads, and what its picture is made of.
 */
export abstract class SmallChart {
  readonly id = uuid()
  market: string
  symbol: string
  /** The period of a chart of candles. */
  KLineType?: KLineType
  /** `type`: kind of trading day. */
  protected data?: KlineSeries & { type?: number }

  private root?: HTMLElement
  /** As the observer tells it: to read it from the element would cost a layout for each chart on the page. */
  private size = { width: 0, height: 0 }
  private bmpIsDelay: boolean
  private readonly onData?: SmallChartOptions['onData']
  private readonly look: SmallChartLook
  private view?: SmallChartView
  /** Another one for each thing that the chart turns to: late answers for the one before are dropped. */
  private subject = {}
  private socket?: SocketClient
  private loopTiming?: ReturnType<typeof setInterval>
  private forgetRights?: () => void

  private readonly redraw = throttle(() => this.refreshChart(), REDRAW_TIME)
  private readonly recolor = () => this.refreshChart()
  private readonly resizeObserver = new ResizeObserver(([{ contentRect }]) => {
    this.size = { width: Math.floor(contentRect.width), height: Math.floor(contentRect.height) }
    this.refreshChart()
  })

  constructor(root: HTMLElement, options: SmallChartOptions) {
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
    this._beforeInit(options)
    this.resizeObserver.observe(root)
    $bus.$on('setting-stock-color', this.recolor)
    void this._init()
  }

  /** Turns to another stock. */
  async changeStock(market: string, symbol: string, { bmpIsDelay = false } = {}) {
    Object.assign(this, { market, symbol, bmpIsDelay })
    this.clear()
    await this._init()
  }

  async fetchDataAndRefresh() {
    await this.fetchData()
    this.refreshChart()
  }

  /** Draws what is there now at the present size. */
  refreshChart() {
    const { root, size, data, market, KLineType: type } = this
    if (!root) return
    if (!root.isConnected) return this.destroy()
    if (!size.height || !data) return
    const { places } = this
    // Candles move on, but a minute after the last one of the day has no place.
    const list = type ? data.list.slice(-places) : data.list.slice(0, places)
    const bars = normalizeKLineList({ ...data, list }, !type)
    this.view ??= new SmallChartView(root, this.id, this.look)
    this.view.draw({ market, type, bars, places, ...this.getDrawing(bars) }, size)
  }

  /** Ends all that runs. The last picture stays until the element has another. */
  destroy() {
    this.subject = {}
    this.root = undefined
    this.resizeObserver.disconnect()
    $bus.$off('setting-stock-color', this.recolor)
    this._removeListen()
    this.clear()
  }

  /** Reads the options of its kind. Runs before the first load, and before the fields of a subclass are made. */
  protected abstract _beforeInit(options: SmallChartOptions): void

  /** Loads the series and gives it to `take`. */
  protected abstract fetchData(): Promise<void>

  /** Follows the pushes of the series. */
  protected abstract _listen_realtime(): void

  /** Places for points across the plot. */
  protected abstract get places(): number

  protected abstract getDrawing(bars: readonly KLineBar[]): Drawing

  /** Begins with the stock. What is drawn stays until there is something new. */
  protected async _init() {
    const subject = (this.subject = {})
    this._removeListen()
    if (!this.root) return
    this.forgetRights = watch([() => this.feed, () => hasChartRight(this)], () => this._init())
    const refusal = this.getRefusal()
    if (refusal) return this.showMessage(refusal)

    if (!this.view) this.showMessage(texts.loading)
    try {
      await this.fetchDataAndRefresh()
    } catch (error) {
      console.log('fetchData', this.market, this.symbol, error)
      if (subject === this.subject) this.showError()
    }
    if (subject === this.subject) this._listen()
  }

  /** Takes an answer if it is for what the chart still shows. */
  protected async take(answer: Promise<NonNullable<typeof this.data>>) {
    const { subject } = this
    const data = await answer
    if (subject !== this.subject) return
    this.data = data
    const last = data.list.at(-1)
    if (last) this.onData?.(last, data.priceBase, ($env.isHk ? data.showLevel : data.level) === 0)
  }

  /** The level of quotes to ask for. */
  protected get level() {
    return levels[this.feed ?? 'pushed']
  }

  /** Lays pushed points over the list. Now and then it is loaded anew all the same. */
  protected follow(topic: string, part: 'ts' | 'kl') {
    this.socket = new SocketClient({ onRenew: this.reload })
    this.socket.subscribe(topic, (push) => this.receive(push, part))
    this.loopTiming = setInterval(this.reload, RELOAD_TIME)
  }

  /** How the stock's quotes come. Without a feed the chart stays as it was loaded. */
  private get feed(): Feed | undefined {
    const feed = hasQuotes(this.market) ? feedOf(this.market, !this.bmpIsDelay) : undefined
    return feed === 'onRequest' && this.market !== 'hk' ? undefined : feed
  }

  private readonly reload = () => {
    this.fetchDataAndRefresh().catch((error) => console.log('轮询失败', this.market, this.symbol, error))
  }

  private _listen() {
    const { feed } = this
    if (feed === 'delayed') this.loopTiming = setInterval(this.reload, POLL_TIME)
    else if (feed === 'pushed') this._listen_realtime()
    else if (feed === 'onRequest') useNoticeStore().SET_BMP_SHOW({ [this.id]: this.reload })
  }

  private _removeListen() {
    this.forgetRights?.()
    clearInterval(this.loopTiming)
    this.redraw.cancel()
    this.socket?.destroy()
    this.socket = undefined
    useNoticeStore().SET_BMP_HIDE(this.id)
  }

  private receive(push: QuotePush, part: 'ts' | 'kl') {
    const pushed = push.quote?.[0]?.[part]
    if (!pushed?.data || !this.data) return
    // A new day begins with the next load.
    if (!beginsNewDay(this.data, pushed.data)) {
      layPoint(this.data, pushed.data)
      this.redraw()
    }
    this.onData?.(pushed.data, pushed.priceBase, false)
  }

  private getRefusal(): string | undefined {
    const { market, KLineType: period } = this
    if (!hasChartRight(this)) return market === 'usoption' ? texts.noOptionRight : texts.noRight
    const longPeriod = market === 'usoption' && period && longPeriods[period]
    return longPeriod ? texts.unsupported(longPeriod) : undefined
  }

  private showError() {
    const retry = document.createElement('button')
    retry.textContent = texts.retry
    retry.onclick = () => void this._init()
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
