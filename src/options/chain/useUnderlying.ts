import { computed, watch } from 'vue'
import { moneyOf } from '../../core/price'
import { idOf, type StockName } from '../../core/session/stockId'
import { MINUTE } from '../../core/timing'
import { useAnswer } from '../../net/asking/useAnswer'
import { useQuotes } from '../../net/quotes/useQuotes'
import { askExpiries } from './chainRequests'

/** The stock of a chain as it stands now, and the days on which its options end. */
export function useUnderlying(stock: () => StockName | undefined) {
  const id = () => {
    const one = stock()
    return one ? idOf(one) : ''
  }
  const { quotes } = useQuotes(() => (id() ? [id()] : []), {
    httpProps: [
      ...(['name', 'latestPrice', 'pctchng', 'netchng', 'priceBase'] as const),
      ...(['exchange', 'latestTime', 'msInfo', 'sQuote'] as const),
    ],
  })
  const quote = computed(() => {
    const row = quotes.get(id())
    return row?._fetch_type ? row : undefined // else only its name is known
  })

  // A chain may be left open for days: its first expiry goes, and the others come nearer.
  const expiries = useAnswer(stock, askExpiries, { every: MINUTE })
  const day = () => String(quote.value?.latestTime ?? '').slice(0, 8)
  watch(day, (day, before) => void (day && before && expiries.reload()))

  return {
    quote,
    /** In dollars; NaN while it is unknown. */
    latestPrice: computed(() => moneyOf(quote.value?.latestPrice, quote.value?.priceBase)),
    expiries,
  }
}
