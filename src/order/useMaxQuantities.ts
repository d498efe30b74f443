import { computed, onScopeDispose, watch } from 'vue'
import { $bus } from '../core/bus'
import { debounce } from '../core/timing'
import type { AmendmentLimits, MaxQuantities } from '../net/trade/orderApi'
import type { TradeMarket } from '../net/trade/orderRecords'
import { tradeApi } from '../net/tradeApi'
import { useAnswer } from '../net/useAnswer'
import { onTradeChange } from '../trade'

/** Typing a price asks once. */
const PAUSE = 200

type Quantities = Partial<MaxQuantities & AmendmentLimits>

/**
 * How much the account can trade of a stock at the price of the order, or how far an order can be amended. Figures
 * for another price stay until the new ones have come; those of another stock or account go at once.
 */
export function useMaxQuantities(
  subject: () => { market: TradeMarket; symbol: string } | { orderId: string } | undefined,
  price: () => string | number,
) {
  const { answer, reload } = useAnswer(
    () => {
      const about = subject()
      return about && { about, account: $bus.fundAccount }
    },
    async ({ about }): Promise<Quantities> => {
      const entrustPrice = price()
      if (!('orderId' in about)) return tradeApi.stockOrderMaxQty({ entrustPrice, ...about })
      return entrustPrice === '' ? {} : tradeApi.stockOrderReplaceMax({ entrustPrice, ...about })
    },
  )

  const renew = debounce(reload, PAUSE)
  watch(price, renew)
  onTradeChange(renew)
  onScopeDispose(renew.cancel)

  return { quantities: computed(() => answer.value ?? {}), renew }
}
