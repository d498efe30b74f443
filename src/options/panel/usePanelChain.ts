import { computed, ref, shallowReactive, watch } from 'vue'
import { $bus } from '../../core/bus'
import { moneyOf } from '../../core/price'
import { idOf, parseStockIdStr, type StockName } from '../../core/stockId'
import { BEST_LEVEL } from '../../net/quoteFeeds'
import { quoteApi } from '../../net/quoteApi'
import { useAnswer } from '../../net/useAnswer'
import { useQuotes } from '../../net/useQuotes'
import { askChain, askExpiries, askLatestPrice } from '../chain/chainRequests'
import { ChainSide, codeOfOption, underlyingIdOf } from '../chain/chainRows'
import { expiryKey } from '../chain/expiries'
import { useOptionQuotes } from '../chain/useOptionQuotes'

/** Strikes around the price of the stock. */
const COUNT = 6

/** All contracts whose codes begin alike are on the same stock. */
const classOf = (code: string) => code.replace(/\d{6}[CP]\d+$/, '')

const nameOf = (id: string): StockName => {
  const { market, symbol } = parseStockIdStr(id)
  return { market, symbol }
}

/** The stock that an option is on. Its code may begin with other letters than the stock's. */
async function askUnderlying(stockId: string): Promise<StockName> {
  const { list } = await quoteApi.quoteDetail({
    ids: [nameOf(stockId)],
    props: ['underlingSec'],
    level: BEST_LEVEL,
  })
  const id = underlyingIdOf(stockId)
  const underlying = list[0]?.underlingSec ?? (id && nameOf(id))
  if (!underlying) throw new Error(`No underlying of ${stockId}`)
  return { market: underlying.market, symbol: underlying.symbol }
}

/**
 * One expiry of the options on a stock, or of those beside an option. Nothing of another stock, expiry or side is
 * ever left of it: a row shows only its strike, and would pass for one of these.
 */
export function usePanelChain(stockId: () => string) {
  const callPutType = ref<ChainSide>(ChainSide.both)
  /** Key of the expiry that the user wants to see wherever there is one. */
  const wanted = ref('')

  /** By the class of an option. Those in a chain are known from there, and so it stays when one of them is chosen. */
  const underlyings = shallowReactive(new Map<string, StockName>())
  const underlying = computed(() => {
    const code = codeOfOption(stockId())
    return code ? underlyings.get(classOf(code)) : nameOf(stockId())
  })
  const hasRight = () => !!$bus.usoQuoteLevel
  const search = useAnswer(
    () => (hasRight() && !underlying.value ? stockId() : undefined),
    async (id) => void underlyings.set(classOf(codeOfOption(id)), await askUnderlying(id)),
  )

  const dates = useAnswer(() => (hasRight() ? underlying.value : undefined), askExpiries)
  const expiry = computed(() => {
    const list = dates.answer.value
    return list?.find((one) => expiryKey(one) === wanted.value) ?? list?.[0]
  })

  const chain = useAnswer(
    () => {
      const [stock, day] = [underlying.value, expiry.value]
      return stock && day && { stock, day, callPutType: callPutType.value }
    },
    async ({ stock, day, callPutType }) => {
      const latestPrice = await askLatestPrice(stock)
      const filters = { count: COUNT, callPutType, moneyType: 0 }
      return { stock, latestPrice, ...(await askChain(stock, day, latestPrice, filters)) }
    },
  )
  const { quotes, hold, follow, clear } = useOptionQuotes({ onRenew: () => chain.reload() })
  watch(
    chain.answer,
    (answer) => {
      if (!answer) return clear()
      hold(answer.quotes)
      for (const { code } of answer.quotes) underlyings.set(classOf(code), answer.stock)
    },
    { flush: 'sync' },
  )

  const underlyingId = () => (hasRight() && underlying.value ? idOf(underlying.value) : '')
  const { quotes: prices } = useQuotes(() => (underlyingId() ? [underlyingId()] : []), {
    httpProps: ['latestPrice', 'priceBase'],
  })
  /** What is in the money follows it. */
  const latestPrice = computed(() => {
    const row = prices.get(underlyingId())
    return row?._fetch_type ? moneyOf(row.latestPrice, row.priceBase) : (chain.answer.value?.latestPrice ?? 0)
  })

  const steps = [search, dates, chain]
  const isLoading = computed(() => steps.some((step) => step.isLoading.value))
  // Another contract of the same stock: what is there stays until it comes anew.
  watch(stockId, () => {
    if (isLoading.value) return
    void dates.reload()
    void chain.reload()
  })

  return {
    callPutType,
    underlying,
    expiries: computed(() => dates.answer.value ?? []),
    expiry: computed({
      get: () => expiry.value && expiryKey(expiry.value),
      set: (key) => (wanted.value = key ?? ''),
    }),
    rows: computed(() => chain.answer.value?.rows ?? []),
    latestPrice,
    quotes,
    follow,
    isLoading,
    failed: computed(() => steps.find((step) => step.failure.value)),
  }
}
