import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { idOf, parseStockIdStr } from '../../core/session/stockId'
import { failureText } from '../http/httpClient'
import { paceRows } from './paceRows'
import { readPushedRow, type QuotePush } from '../push/quotePush'
import { SocketClient } from '../push/socketClient'
import { quoteApi } from '../calls/quoteApi'
import { feedOf, hasQuotes } from './quoteFeeds'
import { layQuote, type QuoteRow } from '../records/quoteRow'

/** Quote rows by stock id. A row may carry only some fields: lay it over the one held. */
export type QuoteRows = Record<string, QuoteRow>

const DEFAULTS = {
  /** Kind word of the push topics. */
  quoteType: 'rt',
  /** US stocks may come from the consolidated feed. */
  showUscomp: true,
  /** Fields of the snapshots; none: all. */
  httpProps: ['name', 'latestPrice', 'pctchng', 'netchng', 'priceBase'],
  httpInterval: 5000,
  /** Last part of the push topics: how much a push tells. */
  socketScene: 'mobile_brf1',
  /** Hands over the pushed rows of a stock at most every 150 ms. */
  socketThrottle: false,
  /** Every stock is asked for and pushed, whatever the user's quote levels. */
  realTimeFlag: false,
}

/** They tell whether a price is one of now, and from where. No screen shows it without. */
const KIND_OF_QUOTE = ['greyFlag', 'level', 'showLevel']

export type QuoteOptions = Partial<typeof DEFAULTS>

/** So many Hong Kong stocks have basic quotes on request; the further ones come delayed. */
const BMP_COUNT = 20

/** Not every field is pushed, nor must one lost push count for a day: so often all stocks are asked for anew. */
const RENEWAL_TIME = 60_000

/** Quote levels as the service knows them: delayed, and the best that the user has. */
const DELAYED = 0
const BEST = 4

const live = new Set<QuoteRefresher>()

/** After a change of the user's quote levels. */
export function renewAllQuoteRefreshers() {
  for (const refresher of live) refresher.renew()
}

/**
 * Keeps the quotes of a list of stocks up to date for one screen: by push, by polls or on request, as the
 * user's quote level for each market has it. Its maker destroys it.
 */
export class QuoteRefresher {
  ids: string[] = []
  /** Hong Kong stocks with basic quotes on request. */
  ids_bmp: string[] = []
  ids_delay: string[] = []
  ids_realtime: string[] = []
  private ids_polled: string[] = []

  private readonly options: typeof DEFAULTS
  private readonly socket?: SocketClient
  private readonly pace = paceRows((id, row) => this.deliver({ [id]: row }))
  /** What has come since each question that waits for its answer, oldest question first. */
  private readonly questions = new Set<Map<string, QuoteRow>>()
  /** Pushes wait for the first snapshot, or for its failure. */
  private hasBegun = false
  private timing?: ReturnType<typeof setTimeout>
  /** When all that is pushed was last asked for. */
  private renewedAt = Date.now()
  /** The newest round of `keepUp`, which alone goes on. */
  private round?: symbol

  constructor(
    ids: string[],
    private readonly callback: (rows: QuoteRows) => void,
    options: QuoteOptions = {},
  ) {
    this.options = { ...DEFAULTS, ...options }
    const { httpProps } = this.options
    if (httpProps.length) this.options.httpProps = [...new Set([...httpProps, ...KIND_OF_QUOTE])]
    if ($bus.isLogin || $env.isQuelvar) this.socket = new SocketClient({ onRenew: () => this.keepUp(true) })

    live.add(this)
    this.setIds(ids, { ids_bmp: ids })
    // An empty list is answered at once, but not before the caller holds the refresher.
    queueMicrotask(() => live.has(this) && this.keepUp(true))
  }

  /** Turns to other stocks, without asking for a snapshot of them. */
  setIds(ids: string[], { ids_delay = [] as string[], ids_bmp = this.ids_bmp, renewSocket = true } = {}) {
    this.ids = normalise(ids)
    this.ids_bmp = normalise(ids_bmp).filter(isHk).slice(0, BMP_COUNT)
    const comeBy = (feed: ReturnType<typeof feedOf>) =>
      this.ids.filter((id) => feedOf(parseStockIdStr(id).market, this.ids_bmp.includes(id)) === feed)

    this.ids_delay = this.options.realTimeFlag ? [] : [...ids_delay, ...comeBy('delayed')]
    this.ids_polled = comeBy('polled')
    this.ids_realtime = this.options.realTimeFlag ? this.ids : comeBy('pushed')
    if (renewSocket) this.renewSocket()
  }

  addIds(ids: string[]) {
    this.setIds([...new Set([...this.ids, ...normalise(ids)])])
  }

  removeIds(ids: string[]) {
    const removed = normalise(ids)
    this.setIds(this.ids.filter((id) => !removed.includes(id)))
  }

  /** Subscribes what is pushed now, and cancels what no longer is. */
  renewSocket() {
    this.socket?.holdTopics(this.getTopics(this.ids_realtime), (push) => this.receive(push))
  }

  getTopics(ids: string[]): string[] {
    const { quoteType, socketScene, showUscomp } = this.options
    return ids.map(parseStockIdStr).map(({ market, symbol }) => {
      const isConsolidated = market === 'us' && showUscomp && $bus.usaNationQuoteLevel === 1
      return `q.${quoteType}.v2.${market}.${symbol}.${socketScene}${isConsolidated ? '.uscomp' : ''}`
    })
  }

  async refreshBmpQuotes() {
    if ($bus.hkQuoteLevel === 1) await this.refreshQuotes(this.ids_bmp)
  }

  /**
   * A snapshot of any stocks, at the best level that the user has. Only those beyond the basic ones come delayed, as
   * in the polls: else their prices would jump back with the next one.
   */
  async refreshQuotesByIds(ids: string[]) {
    if (!ids.length) return this.callback({})
    const basic = new Set(this.ids_bmp)
    const isBeyond = (id: string) => $bus.hkQuoteLevel === 1 && isHk(id) && !basic.has(id)
    await Promise.all([
      this.refreshQuotes(ids.filter((id) => !isBeyond(id))),
      this.refreshQuotes(ids.filter(isBeyond), DELAYED),
    ])
  }

  async refreshQuotes(ids: string[], level = BEST) {
    const stocks = ids
      .map(parseStockIdStr)
      .filter(({ market }) => market !== 'usoption' || $bus.usoQuoteLevel || this.options.realTimeFlag)
    if (!stocks.length) return
    const newer = new Map<string, QuoteRow>()
    this.questions.add(newer)
    try {
      const { list } = await quoteApi.quoteDetail({ ids: stocks, props: this.options.httpProps, level })
      const rows: QuoteRows = {}
      for (const row of list) {
        const id = idOf(row)
        const since = newer.get(id)
        const whole = { ...row, ...row.stock, stock: undefined } // what stays nested would count as newer
        rows[id] = { ...(since ? layQuote(whole, since) : row), _fetch_type: 'http' }
      }
      this.deliver(rows, newer)
    } finally {
      this.questions.delete(newer)
    }
  }

  /** Follows the quote levels of now. */
  renew() {
    this.setIds(this.ids)
    void this.keepUp(true)
  }

  destroy() {
    live.delete(this)
    this.round = undefined
    clearTimeout(this.timing)
    this.socket?.destroy()
  }

  /** Asks for a snapshot of all stocks until there is one; then polls, more seldom those that are pushed. */
  private async keepUp(needsAll: boolean) {
    clearTimeout(this.timing)
    const round = (this.round = Symbol())
    try {
      await (needsAll ? this.refreshQuotesByIds(this.ids) : this.poll())
      needsAll = false
    } catch (error) {
      console.warn('==========>获取延时行情失败', error)
      if (!this.hasBegun && live.has(this)) $bus.$emit('show-message', failureText(error))
    }
    this.hasBegun = true
    if (round === this.round) this.timing = setTimeout(() => this.keepUp(needsAll), this.options.httpInterval)
  }

  private async poll() {
    const isDue = !this.socket?.isLive || Date.now() - this.renewedAt >= RENEWAL_TIME
    const pushed = this.socket && isDue ? this.ids_realtime : []
    await Promise.all([
      this.refreshQuotes(this.ids_delay, DELAYED),
      this.refreshQuotes([...this.ids_polled, ...pushed]),
    ])
    if (isDue) this.renewedAt = Date.now()
  }

  private receive(push: QuotePush) {
    const row = readPushedRow(push)
    if (!row) return
    const id = idOf(row)
    if (this.options.socketThrottle) this.pace(id, row)
    else this.deliver({ [id]: row })
  }

  /** An answer must not bring back what newer rows have changed since its question. */
  private deliver(rows: QuoteRows, question?: Map<string, QuoteRow>) {
    if (!live.has(this)) return
    for (const newer of this.questions) {
      if (newer === question) break
      for (const [id, row] of Object.entries(rows)) newer.set(id, layQuote(newer.get(id), row))
    }
    if (this.hasBegun || question) this.callback(rows)
  }
}

const isHk = (id: string) => parseStockIdStr(id).market === 'hk'

/** The ids of stocks that have quotes, in the one form by which the rows are known. */
function normalise(ids: string[]): string[] {
  return ids
    .map(parseStockIdStr)
    .filter(({ market }) => hasQuotes(market))
    .map(idOf)
}
