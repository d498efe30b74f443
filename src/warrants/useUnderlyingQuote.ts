import { computed } from 'vue'
import { $bus } from '../core/session/bus'
import { parseStockIdStr } from '../core/session/stockId'
import { isDelayedFor } from '../lists'
import { quoteApi } from '../net/calls/quoteApi'
import { useAnswer } from '../net/asking/useAnswer'

/** From one answer or failure to the next question. */
export const INTERVAL = 3000

const props = ['market', 'symbol', 'name', 'priceBase', 'latestPrice', 'preClose', 'netchng', 'pctchng']

/** The quote of one Hong Kong underlying, as the user's rights allow. */
export function useUnderlyingQuote(symbol: () => string) {
  const { answer } = useAnswer(
    () => ({ ids: [parseStockIdStr(`hk${symbol()}`)], props, level: $bus.hkQuoteLevel ?? 0 }),
    async (request) => {
      const [row] = (await quoteApi.quoteDetail(request)).list
      if (!row) throw new Error(`no quote of ${symbol()}`)
      return row
    },
    { every: INTERVAL },
  )
  return { quote: answer, isDelayed: computed(() => isDelayedFor('hk')) }
}
