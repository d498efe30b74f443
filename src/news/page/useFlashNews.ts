import dayjs from 'dayjs'
import { onScopeDispose, ref, shallowReactive, shallowRef, watch } from 'vue'
import { idOf, parseStockIdStr } from '../../core/stockId'
import { newsApi, type FlashNewsItem } from '../../net/newsApi'
import { quoteApi } from '../../net/quoteApi'
import { BEST_LEVEL } from '../../net/quoteFeeds'
import type { QuoteRow } from '../../net/quoteRow'

const PAGE_SIZE = 30
const CHIP_FIELDS: (keyof QuoteRow)[] = ['market', 'symbol', 'name', 'pctchng', 'priceBase', 'level']

const idsOf = ({ related_stocks = '' }: FlashNewsItem) => related_stocks.split('|').filter((id) => id.trim())

/** The flash news of one market, newest first, with the quotes of the stocks that they name. */
export function useFlashNews(market: () => string) {
  const list = shallowRef<FlashNewsItem[]>([])
  const state = ref<'loading' | 'waiting' | 'complete' | 'failed'>('waiting')
  /** By the item's id. */
  const quotes = shallowReactive(new Map<string, QuoteRow[]>())
  /** So that pages follow one another while new items come in. */
  let startstamp = ''
  let turn = {}

  async function loadMore() {
    if (state.value === 'loading' || state.value === 'complete') return
    const asked = turn
    state.value = 'loading'
    try {
      const { newsletter_list } = await newsApi.flashNewsList({
        offset: list.value.length,
        startstamp,
        pagesize: PAGE_SIZE,
        market: market(),
        includestockmkt: 'hk,us,sz,sh',
        exclude_not_shsc: 1,
      })
      if (asked !== turn) return
      const page = newsletter_list ?? []
      list.value = [...list.value, ...page]
      state.value = page.length ? 'waiting' : 'complete'
      void loadQuotes(page)
    } catch (error) {
      if (asked !== turn) return
      console.log('flashNewsList', error)
      state.value = 'failed'
    }
  }

  /** All stocks of these items in one request. */
  async function loadQuotes(items: readonly FlashNewsItem[]) {
    const ids = [...new Set(items.flatMap(idsOf))]
    if (!ids.length) return
    const asked = turn
    const reply = await quoteApi
      .quoteDetail({ ids: ids.map(parseStockIdStr), props: CHIP_FIELDS, level: BEST_LEVEL })
      .catch(() => undefined) // the chips stay as they were
    if (!reply || asked !== turn) return
    const rows = new Map(reply.list.map((row) => [idOf(row), row]))
    for (const item of items)
      quotes.set(
        item.newsid,
        idsOf(item).flatMap((id) => rows.get(id) ?? []),
      )
  }

  function reset() {
    turn = {}
    startstamp = String(Math.floor(Date.now() / 1000))
    list.value = []
    quotes.clear()
    state.value = 'waiting'
    void loadMore()
  }
  watch(market, reset, { immediate: true })
  onScopeDispose(() => (turn = {}))

  return { list, state, quotes, loadMore, loadQuotes, reset }
}

export const dayOf = (seconds: number) => dayjs.unix(seconds).format('YYYY-MM-DD')
