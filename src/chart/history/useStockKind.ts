import { shallowRef, watch } from 'vue'
import { parseStockIdStr } from '../../core/stockId'
import { quoteApi } from '../../net/quoteApi'
import { BEST_LEVEL } from '../../net/quoteFeeds'
import type { QuoteRow } from '../../net/quoteRow'

/** What decides the hours of a stock's trading day, as some boards and options trade longer, and the size of its lots. */
const props = ['listSector', 'optionSymbol', 'trdUnit']

export function useStockKind(stock: () => string) {
  const stockDetail = shallowRef<Partial<QuoteRow>>({})
  watch(
    stock,
    async (id) => {
      stockDetail.value = {}
      if (!id) return
      const request = { ids: [parseStockIdStr(id)], props, level: BEST_LEVEL }
      const reply = await quoteApi.quoteDetail(request).catch(() => undefined)
      if (id === stock()) stockDetail.value = reply?.list[0] ?? {}
    },
    { immediate: true },
  )
  return stockDetail
}
