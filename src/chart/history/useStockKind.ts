import { computed } from 'vue'
import { parseStockIdStr } from '../../core/session/stockId'
import { quoteApi } from '../../net/calls/quoteApi'
import { BEST_LEVEL } from '../../net/quotes/quoteFeeds'
import { useAnswer } from '../../net/asking/useAnswer'

/** What decides the hours of a stock's trading day, as some boards and options trade longer, and the size of its lots. */
const props = ['listSector', 'optionSymbol', 'trdUnit']

export function useStockKind(stock: () => string) {
  const { answer } = useAnswer(
    () => stock() || undefined,
    async (id) =>
      (await quoteApi.quoteDetail({ ids: [parseStockIdStr(id)], props, level: BEST_LEVEL })).list[0],
  )
  return computed(() => answer.value ?? {})
}
