import { computed, getCurrentScope, onScopeDispose, ref, watch } from 'vue'
import { $bus } from '../core/session/bus'
import { debounce, wait } from '../core/timing'
import type { AmendmentLimits, MaxQuantities } from '../net/trade/orderApi'
import type { TradeMarket } from '../net/trade/orderRecords'
import { tradeApi } from '../net/trade/tradeApi'
import { useAnswer } from '../net/asking/useAnswer'
import { onTradeChange } from '../trade'

/** Typing a price asks once. */
const PAUSE = 200
/** While an arrow key is held down in a list, many stocks pass: only that on which it stops is asked about. */
const PASSING = 50

type Subject = { market: TradeMarket; symbol: string } | { orderId: string }
type Quantities = Partial<MaxQuantities & AmendmentLimits>

const FIGURES = [
  'purchasePower',
  'maxBuyQty',
  'maxSellQty',
  'shortCloseQty',
  'shortSellQty',
  'shortPurchasePower',
  'holdQty',
] as const

/** Of which the user can trade a part. */
export type Tradable = 'maxBuyQty' | 'maxSellQty' | 'shortCloseQty' | 'shortSellQty'
/** They depend on the price; what is held can be traded whatever it is. */
const PRICED = ['maxBuyQty', 'shortSellQty', 'modifiedLowerQty', 'modifiedUpperQty']
/** At market the price changes by itself: figures for it are old after this time. */
const FRESH = 3_000
/** What no push tells, such as a deposit or the market's price, shows after this time, and an answer that failed. */
const ROUND = 10_000
/** For so long old figures stay on screen while the new ones are awaited. */
const GRACE = 2_000

/**
 * How much the account can trade of a stock at the price of the order, or how far an order can be amended. Figures
 * for another price stay for a moment, until the new ones have come; those of another stock or account go at once.
 */
export function useMaxQuantities(subject: () => Subject | undefined, price: () => string | number) {
  /** Trades and other changes of the account so far: figures from before the last one are old. */
  const changes = ref(0)
  let newest = ''
  const { answer, failure, isLoading, reload } = useAnswer(
    () => {
      const about = subject()
      return about && { about, account: $bus.fundAccount }
    },
    async ({ about }) => {
      const key = JSON.stringify(about)
      if (key !== newest) {
        newest = key
        await wait(PASSING)
        if (key !== newest) throw new Error('passed')
      }
      const asked = { price: price(), changes: changes.value }
      return { ...asked, quantities: await ask(about, asked.price), time: Date.now() }
    },
    { every: ROUND },
  )

  const isOfNow = () => answer.value?.changes === changes.value
  const isOfPrice = () => answer.value?.price === price()

  function isCurrent(figure: Tradable): boolean {
    if (!isOfNow()) return false
    const { price, time } = answer.value!
    return !PRICED.includes(figure) || (isOfPrice() && (price !== 0 || Date.now() - time < FRESH))
  }

  const scope = getCurrentScope()!
  /** Asks until a figure is that of now. False if the broker fails, or the figure is no longer wanted. */
  async function bringUpToDate(figure: () => Tradable, isWanted: () => boolean): Promise<boolean> {
    while (!isCurrent(figure())) {
      renew.cancel()
      await reload()
      if (!scope.active || !isWanted()) return false
      if (!isLoading.value && (failure.value || !answer.value)) return false
    }
    return true
  }

  const renew = debounce(reload, PAUSE)
  watch(price, renew)
  onTradeChange(() => {
    changes.value++
    renew()
  })

  const isLate = ref(false)
  watch(
    () => !!answer.value && !(isOfNow() && isOfPrice()),
    (isOld, _, onCleanup) => {
      isLate.value = false
      if (!isOld) return
      const timer = setTimeout(() => (isLate.value = true), GRACE)
      onCleanup(() => clearTimeout(timer))
    },
  )
  onScopeDispose(renew.cancel)

  /** The newest that the broker has said of the stock. */
  const known = computed((): Quantities => answer.value?.quantities ?? {})
  /** Without those that are no longer true. */
  const quantities = computed((): Quantities => {
    if (!isLate.value) return known.value
    if (!isOfNow()) return {}
    return Object.fromEntries(Object.entries(known.value).filter(([name]) => !PRICED.includes(name)))
  })

  return {
    known,
    quantities,
    isCurrent,
    bringUpToDate,
    renew,
  }
}

async function ask(about: Subject, entrustPrice: string | number): Promise<Quantities> {
  if ('orderId' in about)
    return entrustPrice === '' ? {} : tradeApi.stockOrderReplaceMax({ entrustPrice, ...about })
  const reply: Partial<MaxQuantities> | null = await tradeApi.stockOrderMaxQty({ entrustPrice, ...about })
  return Object.fromEntries(FIGURES.map((name) => [name, Number(reply?.[name]) || 0]))
}
