import { computed } from 'vue'
import { parseStockIdStr } from '../../core/stockId'
import { quoteApi } from '../../net/quoteApi'
import { BEST_LEVEL } from '../../net/quoteFeeds'
import { useAnswer } from '../../net/useAnswer'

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
