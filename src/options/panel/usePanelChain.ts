import { computed, ref, shallowReactive, watch } from 'vue'
import { $bus } from '../../core/session/bus'
import { moneyOf } from '../../core/price'
import { parseStockIdStr, type StockName } from '../../core/session/stockId'
import { MINUTE } from '../../core/timing'
import { BEST_LEVEL } from '../../net/quotes/quoteFeeds'
import { quoteApi } from '../../net/calls/quoteApi'
import { useAnswer } from '../../net/asking/useAnswer'
import { askChain, askLatestPrice } from '../chain/chainRequests'
import { ChainSide, codeOfOption, strikeOf, underlyingIdOf, type OptionChainRow } from '../chain/chainRows'
import { expiryKey, expiryOfOption } from '../chain/expiries'
import { useOptionQuotes } from '../chain/useOptionQuotes'
import { useUnderlying } from '../chain/useUnderlying'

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
  const code = () => codeOfOption(stockId())
  /** The expiry that the user wants to see wherever there is one, but beside another option it begins with its own. */
  const wanted = ref({ key: '', beside: '' })

  /** By the class of an option. Those in a chain are known from there, and so it stays when one of them is chosen. */
  const underlyings = shallowReactive(new Map<string, StockName>())
  const underlying = computed(() => {
    return code() ? underlyings.get(classOf(code())) : nameOf(stockId())
  })
  const hasRight = () => !!$bus.usoQuoteLevel
  const search = useAnswer(
    () => (hasRight() && !underlying.value ? stockId() : undefined),
    async (id) => void underlyings.set(classOf(codeOfOption(id)), await askUnderlying(id)),
  )

  const { latestPrice: livePrice, expiries: dates } = useUnderlying(() =>
    hasRight() ? underlying.value : undefined,
  )
  const own = computed(() => dates.answer.value && expiryOfOption(code(), dates.answer.value))
  const expiry = computed(() => {
    const { key, beside } = wanted.value
    const chosen = !code() || code() === beside ? key : ''
    const list = dates.answer.value
    return list?.find((one) => expiryKey(one) === chosen) ?? own.value ?? list?.[0]
  })

  const holdsOwn = (rows: readonly OptionChainRow[] = []) =>
    rows.some(({ strikePrice, priceBase }) => moneyOf(strikePrice, priceBase) === strikeOf(code()))
  const { quotes, load, hold, follow, clear } = useOptionQuotes({ onRenew: () => chain.reload() })
  const chain = useAnswer(
    () => {
      const [stock, day] = [underlying.value, expiry.value]
      return stock && day && { stock, day, callPutType: callPutType.value }
    },
    async ({ stock, day, callPutType }) => {
      const latestPrice = await askLatestPrice(stock)
      const filters = { count: COUNT, callPutType, moneyType: 0 }
      const around = (price: number) => load(() => askChain(stock, day, price, filters))
      let reply = await around(latestPrice)
      // An option far from the price stands among its own neighbours.
      if (own.value && expiryKey(own.value) === expiryKey(day) && !holdsOwn(reply.rows))
        reply = await around(strikeOf(code()))
      return { stock, latestPrice, ...reply }
    },
    { every: MINUTE },
  )
  watch(
    chain.answer,
    (answer) => {
      if (!answer) return clear()
      hold(answer.quotes)
      for (const { code } of answer.quotes) underlyings.set(classOf(code), answer.stock)
    },
    { flush: 'sync' },
  )

  /** What is in the money follows it. */
  const latestPrice = computed(() => livePrice.value || (chain.answer.value?.latestPrice ?? NaN))

  const steps = [search, dates, chain]
  const isLoading = computed(() => steps.some((step) => step.isLoading.value && !step.answer.value))
  // Another contract of the same day: one that was chosen from the chain stands there, live and in its place.
  watch(stockId, () => {
    if (!isLoading.value && !holdsOwn(chain.answer.value?.rows)) void chain.reload()
  })

  return {
    callPutType,
    underlying,
    expiries: computed(() => dates.answer.value ?? []),
    expiry: computed({
      get: () => expiry.value && expiryKey(expiry.value),
      set: (key = '') => (wanted.value = { key, beside: code() }),
    }),
    rows: computed(() => chain.answer.value?.rows ?? []),
    latestPrice,
    quotes,
    follow,
    isLoading,
    failed: computed(() => steps.find((step) => step.failure.value)),
  }
}
