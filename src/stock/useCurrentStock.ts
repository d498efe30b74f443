import { ref, shallowRef, watch } from 'vue'
import { useRoute } from 'vue-router'
import { $bus } from '../core/bus'
import { parseStockIdStr } from '../core/stockId'
import { useOptionalStore } from '../core/store/optional'
import { useSelfStockStore } from '../core/store/selfStock'
import { quoteApi } from '../net/quoteApi'
import type { QuoteRow } from '../net/quoteRow'
import { whileShown } from '../ui/whileShown'
import { addRecentStocks, getSelfStock } from '../watchlist'

/** The best level that the user has. */
const BEST_LEVEL = 4

/** The stock of the stock page. It stays the page's own while the user is at another screen. */
export function useCurrentStock() {
  const route = useRoute()
  const store = useOptionalStore()
  const watchList = useSelfStockStore()

  const currentStockId = ref('')
  /** A snapshot: what is live, each panel follows for itself. */
  const stockDetail = shallowRef<QuoteRow>()

  function handerStock(id: string) {
    if (id !== currentStockId.value) stockDetail.value = undefined
    currentStockId.value = id
    addRecentStocks(id)
    store.UPDATE_OPTIONAL_STOCKID(id)
    void loadDetail(id)
  }

  async function loadDetail(id: string) {
    const { market, symbol } = parseStockIdStr(id)
    if (!symbol || (market === 'usoption' && !$bus.usoQuoteLevel)) return
    // Without it the page shows what each panel knows.
    const reply = await quoteApi
      .quoteDetail({ ids: [{ market, symbol }], level: BEST_LEVEL })
      .catch(() => undefined)
    if (reply && id === currentStockId.value) stockDetail.value = reply.list[0]
  }

  async function selectFirst() {
    if (watchList.selfData.version === undefined) await getSelfStock()
    const [first] = watchList.allStocks
    if (first && !currentStockId.value) handerStock(first.market + first.symbol)
  }

  watch(
    () => (route.name === 'optional' ? String(route.params.id ?? '') : ''),
    (id) => id && handerStock(id),
    { immediate: true },
  )
  if (!currentStockId.value) void selectFirst()

  const listeners = {
    'force-update-optional': handerStock,
    'update-optional-stockid': handerStock,
    'quote-level-to-real-time': () => handerStock(currentStockId.value),
  }
  const each = Object.entries(listeners) as ['force-update-optional', typeof handerStock][]
  whileShown(
    () => {
      store.UPDATE_OPTIONAL_STOCKID(currentStockId.value)
      for (const [event, listener] of each) $bus.$on(event, listener)
    },
    () => {
      for (const [event, listener] of each) $bus.$off(event, listener)
    },
  )

  return { currentStockId, stockDetail, handerStock }
}
