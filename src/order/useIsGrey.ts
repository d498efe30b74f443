import { computed, type Ref } from 'vue'
import { $bus } from '../core/session/bus'
import { idOf } from '../core/session/stockId'
import { waitAtMost } from '../core/timing'
import { refreshGreyList } from '../net/quotes/greyList'
import type { QuoteRow, StockName } from '../net/records/quoteRow'
import { useAnswer } from '../net/asking/useAnswer'

/** In milliseconds. A new share leaves the grey market when the exchange opens, and then its price moves fast. */
const ROUND = 5_000
/** An order waits no longer for the list. */
const PATIENCE = 1_500

/**
 * Whether orders for the stock go to the grey market. The broker's list may be from before the listing, or have failed
 * to come: it is asked for when the ticket takes a stock of Hong Kong or its quote changes sides, and again and again
 * while the stock may be on it.
 */
export function useIsGrey(stock: Ref<StockName | undefined>, quote: Ref<QuoteRow | undefined>) {
  const isGrey = computed(() => {
    const id = stock.value && idOf(stock.value)
    return $bus.greyList.some((grey) => grey.exchangeType.toLowerCase() + grey.stockCode === id)
  })
  const isQuotedGrey = computed(() => !!quote.value?.greyFlag)
  const about = () =>
    stock.value?.market === 'hk'
      ? { symbol: stock.value.symbol, isQuotedGrey: isQuotedGrey.value }
      : undefined
  useAnswer(about, refreshGreyList)
  const mayBeGrey = () => isGrey.value || isQuotedGrey.value
  useAnswer(() => (mayBeGrey() ? 'grey' : undefined), refreshGreyList, { every: ROUND })

  /** For the moment of an order: between two rounds the exchange may have opened, and all the more while the machine slept. */
  async function settleGrey(): Promise<true> {
    if (mayBeGrey()) await waitAtMost(PATIENCE, refreshGreyList()).catch(() => {})
    return true
  }
  return { isGrey, settleGrey }
}
