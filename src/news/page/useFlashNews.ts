import dayjs from 'dayjs'
import { onScopeDispose, ref, shallowReactive, shallowRef, watch } from 'vue'
import { idOf, parseStockIdStr } from '../../core/session/stockId'
import { MINUTE } from '../../core/timing'
import { newsApi, type FlashNewsItem } from '../../net/calls/newsApi'
import { quoteApi } from '../../net/calls/quoteApi'
import { BEST_LEVEL } from '../../net/quotes/quoteFeeds'
import type { QuoteRow } from '../../net/records/quoteRow'
import { useAgain } from '../../net/asking/useAgain'
import { useNextRound } from '../../net/asking/useNextRound'

const PAGE_SIZE = 30
const CHIP_FIELDS: (keyof QuoteRow)[] = ['market', 'symbol', 'name', 'pctchng', 'priceBase', 'level']

const idsOf = ({ related_stocks }: FlashNewsItem) =>
  (related_stocks ?? '').split('|').flatMap((id) => id.trim() || [])

/** The flash news of one market, newest first, with the quotes of the stocks that they name. Each minute brings more. */
export function useFlashNews(market: () => string) {
  const list = shallowRef<FlashNewsItem[]>([])
  const state = ref<'loading' | 'waiting' | 'complete' | 'failed'>('waiting')
  /** By the item's id. */
  const quotes = shallowReactive(new Map<string, QuoteRow[]>())
  /** Where the next page begins. The service counts what it leaves out of a page, too. */
  let offset = 0
  /** Only the first market is read as of one moment; a click on a market brings whatever is new. */
  let startstamp: string | undefined = String(Math.floor(Date.now() / 1000))
  let turn = {}
  /** The newest request for a page: no other counts. */
  let newest = {}
  /** Those whose quotes were asked for last, and those that could not be had since. */
  let quoted: readonly FlashNewsItem[] = []

  /** The next page, or that of what has come in since. */
  const ask = (page: { offset: number; startstamp?: string }) =>
    newsApi.flashNewsList({
      ...page,
      pagesize: PAGE_SIZE,
      market: market(),
      includestockmkt: 'hk,us,sz,sh',
      exclude_not_shsc: 1,
    })
  const notHeld = (page: FlashNewsItem[]) => {
    const held = new Set(list.value.map(({ newsid }) => newsid))
    return page.filter(({ newsid }) => !held.has(newsid))
  }

  const pageAgain = useAgain(() => loadPage(true))
  const quotesAgain = useAgain(() => loadQuotes(quoted))

  /** `isQuiet`: the user need not see that it is tried again. */
  async function loadPage(isQuiet: boolean) {
    if (state.value === 'loading' || state.value === 'complete') return
    const asked = (newest = {})
    if (!isQuiet) state.value = 'loading'
    try {
      const { newsletter_list: page } = await ask({ offset, startstamp })
      if (asked !== newest) return
      // News that have come in meanwhile push some that are here already into the next page. `loadNewest` counts them.
      const older = notHeld(page)
      offset += PAGE_SIZE - (page.length - older.length)
      list.value = [...list.value, ...older]
      state.value = page.length ? 'waiting' : 'complete'
      pageAgain.settled()
      void loadQuotes(page)
    } catch (error) {
      if (asked !== newest) return
      console.warn('flashNewsList', error)
      state.value = 'failed'
      pageAgain.failed()
    }
  }
  const loadMore = () => loadPage(false)

  const planNext = useNextRound(async () => {
    if (state.value !== 'loading' && list.value.length) await loadNewest()
    planNext(MINUTE)
  })
  planNext(MINUTE)

  async function loadNewest() {
    const asked = turn
    const reply = await ask({ offset: 0 }).catch(() => undefined) // in a minute there is another try
    if (!reply || asked !== turn || state.value === 'loading') return
    const newer = notHeld(reply.newsletter_list)
    // After a long pause there may be more between these and the ones held.
    if (newer.length >= PAGE_SIZE) return reset()
    offset += newer.length
    startstamp = undefined
    list.value = [...newer, ...list.value]
    void loadQuotes([...newer, ...quoted].slice(0, PAGE_SIZE))
  }

  /** All stocks of these items in one request. */
  async function loadQuotes(items: readonly FlashNewsItem[]) {
    quoted = items
    const ids = [...new Set(items.flatMap(idsOf))]
    if (!ids.length) return
    const asked = turn
    const reply = await quoteApi
      .quoteDetail({ ids: ids.map(parseStockIdStr), props: CHIP_FIELDS, level: BEST_LEVEL })
      .catch(() => undefined) // the chips stay as they were
    if (asked !== turn) return
    if (!reply) {
      quoted = [...new Set([...quoted, ...items])]
      return quotesAgain.failed()
    }
    const isNewest = items === quoted
    if (isNewest) quotesAgain.settled()
    const rows = new Map(reply.list.map((row) => [idOf(row), row]))
    for (const item of items)
      if (isNewest || !quotes.has(item.newsid))
        quotes.set(
          item.newsid,
          idsOf(item).flatMap((id) => rows.get(id) ?? []),
        )
  }

  function reset() {
    turn = {}
    pageAgain.settled()
    quotesAgain.settled()
    offset = 0
    startstamp = undefined
    list.value = []
    quotes.clear()
    state.value = 'waiting'
    void loadMore()
  }
  watch(market, reset)
  void loadMore()
  onScopeDispose(() => (turn = newest = {}))

  return { list, state, quotes, loadMore, loadQuotes, reset }
}

export const dayOf = (seconds: number) => dayjs.unix(seconds).format('YYYY-MM-DD')
