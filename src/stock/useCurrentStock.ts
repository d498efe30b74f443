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
  /**
   * A snapshot: what is live, each panel follows for itself. That of the stock before stays until there is a new
   * one, so that nothing beside the chart comes and goes in between.
   */
  const stockDetail = shallowRef<QuoteRow>()

  function handerStock(id: string) {
    currentStockId.value = id
    addRecentStocks(id)
    store.UPDATE_OPTIONAL_STOCKID(id)
    void loadDetail(id)
  }

  async function loadDetail(id: string) {
    const { market, symbol } = parseStockIdStr(id)
    const isAllowed = market !== 'usoption' || $bus.usoQuoteLevel
    // Without an answer the page shows what each panel knows.
    const reply = isAllowed
      ? await quoteApi.quoteDetail({ ids: [{ market, symbol }], level: BEST_LEVEL }).catch(() => undefined)
      : undefined
    if (id === currentStockId.value) stockDetail.value = reply?.list[0]
  }

  function selectFirst() {
    const [first] = watchList.allStocks
    if (first && !currentStockId.value) handerStock(first.market + first.symbol)
  }

  watch(
    () => (route.name === 'optional' ? String(route.params.id ?? '') : ''),
    (id) => id && handerStock(id),
    { immediate: true },
  )

  const selectAgain = () => handerStock(currentStockId.value)
  whileShown(
    () => {
      store.UPDATE_OPTIONAL_STOCKID(currentStockId.value)
      selectFirst()
      void getSelfStock().then(selectFirst)
      $bus.$on('update-optional-stockid', handerStock)
      $bus.$on('quote-level-to-real-time', selectAgain)
    },
    () => {
      $bus.$off('update-optional-stockid', handerStock)
      $bus.$off('quote-level-to-real-time', selectAgain)
    },
  )

  return { currentStockId, stockDetail, handerStock }
}
