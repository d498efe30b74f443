import { $bus } from '../../core/session/bus'
import { parseStockIdStr } from '../../core/session/stockId'
import { throttle } from '../../core/timing'
import { UsSession } from '../../core/session/usSession'
import type { ApiError } from '../http/httpClient'
import { beginsNewDay, fetchSeries, layPoint, type SeriesOptions } from './klineSeries'
import {
  isTimeSharing,
  KLINE_DIRECTION_TOPIC,
  KLINE_PERIOD_TOPIC,
  KLineDirection,
  type KlinePoint,
  type KlineSeries,
} from '../records/klineTypes'
import type { QuotePush } from '../push/quotePush'
import { SocketClient } from '../push/socketClient'
import { BEST_LEVEL, hasChartRight, type Feed } from './quoteFeeds'

/** A series by its period. Null: no quote right. */
export type KlineCallback = (series: Record<number, KlineSeries | null>) => void

const RELOAD_TIME = 30_000
const REDRAW_TIME = 300
/** Between the loads that pushes call for, and after a first load that failed. */
const CATCH_UP_TIME = 5000

/** At other levels than these and 0 a chart lives by its reloads. */
const PUSHED_LEVELS: (number | undefined)[] = [1, 2, 3]

/** The source of grey-market quotes that has topics of its own. */
const FUTU = 2

/** Kind words of the time-sharing topics for each part of a US trading day. */
const sessionTopics = {
  [UsSession.FULL]: ['ts', 'tspre', 'tsafter'],
  [UsSession.INTRADAY]: ['ts'],
  [UsSession.PRE]: ['tspre'],
  [UsSession.AFTER]: ['tsafter'],
}

/** The levels of quotes that the service is asked for. */
const levels: Record<Feed, number> = { delayed: 0, onRequest: 1, polled: BEST_LEVEL, pushed: BEST_LEVEL }

export interface FeedOptions extends SeriesOptions {
  /** For a chart that has quotes in another way than the user's level alone would say. */
  feed?(): Feed | undefined
}

type FetchKind = NonNullable<KlineSeries['_fetch_type']>

/** Follows one series of one stock until it ends. */
export class SeriesFeed {
  private readonly stock: { market: string; symbol: string }
  /** What the chart shows. Nothing before the first points, and after a load without any. */
  private series?: KlineSeries
  /** For each load under way, oldest first: the points pushed since its question. */
  private readonly loads = new Set<KlinePoint[]>()
  private socket?: SocketClient
  private readonly reloading = setInterval(() => this.feed === 'onRequest' || this.load('http'), RELOAD_TIME)
  private polling?: ReturnType<typeof setInterval>
  private retrying?: ReturnType<typeof setTimeout>

  private readonly catchUp = throttle(() => this.load('init'), CATCH_UP_TIME)
  private readonly redraw = throttle(() => {
    if (this.series) this.show({ ...this.series, _fetch_type: 'socket' })
  }, REDRAW_TIME)

  constructor(
    stockId: string,
    private readonly callback: KlineCallback,
    private readonly options: FeedOptions,
    private readonly pollTime = 5000,
  ) {
    this.stock = parseStockIdStr(stockId)
    this.renew()
  }

  /** Loads the series anew and follows it in the way that the user's quote level has it now. */
  renew() {
    const feed = hasChartRight(this.stock) ? this.feed : undefined
    const isPushed = feed === 'pushed'
    if (isPushed) this.socket ??= new SocketClient({ onRenew: () => this.load('http') })
    this.socket?.holdTopics(isPushed ? this.getTopics() : [], (push) => this.receive(push))

    clearInterval(this.polling)
    const needsPoll = () => feed === 'delayed' || !this.socket!.isLive
    if (feed === 'delayed' || isPushed)
      this.polling = setInterval(() => needsPoll() && !this.loads.size && this.load('delay'), this.pollTime)
    void this.load('init')
  }

  end() {
    clearInterval(this.reloading)
    clearInterval(this.polling)
    clearTimeout(this.retrying)
    this.catchUp.cancel()
    this.redraw.cancel()
    this.loads.clear()
    this.socket?.destroy()
  }

  private get feed(): Feed | undefined {
    if (this.options.feed) return this.options.feed()
    const { quoteLevel } = this
    return PUSHED_LEVELS.includes(quoteLevel) ? 'pushed' : quoteLevel === 0 ? 'delayed' : undefined
  }

  private get quoteLevel(): number | undefined {
    const levels: Record<string, number | undefined> = {
      hk: $bus.hkQuoteLevel,
      us: $bus.isUsRealTime ? 2 : $bus.usQuoteLevel,
      sh: $bus.hsQuoteLevel,
      sz: $bus.hsQuoteLevel,
      usoption: $bus.usoQuoteLevel,
    }
    return levels[this.stock.market]
  }

  private getTopics(): string[] {
    const { market, symbol } = this.stock
    const { type, direction = KLineDirection.KD_NONE, session = UsSession.FULL, greyMarket } = this.options
    const isConsolidated = market === 'us' && $bus.usaNationQuoteLevel === 1
    const feed = greyMarket === FUTU ? '.futu' : isConsolidated ? '.uscomp' : ''
    if (!isTimeSharing(type)) {
      const series = `${KLINE_PERIOD_TOPIC[type]}.${KLINE_DIRECTION_TOPIC[direction]}`
      return [`q.kl.v2.${market}.${symbol}.${series}${feed}`]
    }
    const kinds = market === 'us' && $bus.isUsRealTime ? sessionTopics[session] : ['ts']
    return kinds.map((kind) => `q.${kind}.v2.${market}.${symbol}${feed}`)
  }

  private async load(kind: FetchKind) {
    if (!hasChartRight(this.stock)) {
      this.loads.clear()
      return this.show(null)
    }
    const pushed: KlinePoint[] = []
    this.loads.add(pushed)
    let series: KlineSeries | undefined
    try {
      const level = this.options.feed && levels[this.options.feed() ?? 'pushed']
      series = await fetchSeries(this.stock, { ...this.options, level })
    } catch (error) {
      console.warn('行情===>getKlineData||timeSharingV31', (error as ApiError).msg)
    }
    // The chart has gone on to something else, or a later load was faster.
    if (!this.loads.has(pushed)) return
    if (!series) {
      this.loads.delete(pushed)
      if (this.series) return // the chart keeps what it has
      clearTimeout(this.retrying)
      this.retrying = setTimeout(() => this.load('init'), CATCH_UP_TIME)
      return this.show({ list: [], hasFailed: true })
    }
    this.forgetLoads(pushed)

    const last = series.list.at(-1)
    if (!last) return this.show({ list: [] })
    const isFirst = !this.series || beginsNewDay(this.series, last)
    for (const point of pushed) if (!beginsNewDay(series, point)) layPoint(series, point)
    this.show({ ...series, _fetch_type: isFirst ? 'init' : kind })
  }

  /** The answers of earlier loads would only take the chart back. */
  private forgetLoads(latest: KlinePoint[]) {
    for (const load of this.loads) {
      this.loads.delete(load)
      if (load === latest) return
    }
  }

  private receive(push: QuotePush) {
    const part = push.quote?.[0]?.[isTimeSharing(this.options.type) ? 'ts' : 'kl']
    if (!part?.data) return
    const point = { ...part.data, priceBase: part.priceBase }
    for (const pushed of this.loads) pushed.push(point)

    if (this.series && !beginsNewDay(this.series, point)) {
      layPoint(this.series, point)
      this.redraw()
    } else if (!this.loads.size) this.catchUp()
  }

  private show(series: KlineSeries | null) {
    this.series = series?.list.length ? series : undefined
    this.callback({ [this.options.type]: series })
  }
}
