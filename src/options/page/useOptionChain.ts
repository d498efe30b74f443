import { computed, shallowReactive, watch } from 'vue'
import { $bus } from '../../core/session/bus'
import { idOf } from '../../core/session/stockId'
import { MINUTE } from '../../core/timing'
import { failureText } from '../../net/http/httpClient'
import type { OptionExpiryDate } from '../../net/records/optionChain'
import { quoteApi } from '../../net/calls/quoteApi'
import { useAgain } from '../../net/asking/useAgain'
import { useAnswer } from '../../net/asking/useAnswer'
import { askChain, askLatestPrice, type ChainFilters } from '../chain/chainRequests'
import type { ChainGroup, OptionChainRow } from '../chain/chainRows'
import { expiryKey } from '../chain/expiries'
import { useOptionQuotes } from '../chain/useOptionQuotes'
import { useUnderlying } from '../chain/useUnderlying'
import { chainView } from './chainView'

interface Options {
  /** Key of the expiry to open first. */
  expiry?: string
  /** The strikes of an expiry have come into view; `isWanted`: the user has opened it just now. */
  onOpen?(rows: readonly OptionChainRow[], isWanted: boolean): void
}

/** The options of a stock by their expiries, of which the user opens as many as he likes. */
export function useOptionChain({ expiry: first, onOpen }: Options = {}) {
  const { underlying, filters, open } = chainView

  /** Without the right to their quotes nothing is asked for. */
  const asked = () => {
    const { market, symbol } = underlying.value ?? {}
    return $bus.usoQuoteLevel && market && symbol ? { market, symbol } : undefined
  }
  const statistics = useAnswer(
    asked,
    async ({ market, symbol }) => (await quoteApi.optionAggregate({ market, code: symbol })).options,
    { every: MINUTE },
  )
  const { quote, latestPrice, expiries: dates } = useUnderlying(asked)
  const expiries = computed(() => dates.answer.value ?? [])

  const chains = shallowReactive(new Map<string, { rows: OptionChainRow[]; filters: ChainFilters }>())
  /** The newest request for each expiry: no other counts. */
  const loading = shallowReactive(new Map<string, object>())
  const { quotes, load, hold, follow, clear } = useOptionQuotes({ onRenew: renew })

  async function loadChain(expiry: OptionExpiryDate, isWanted = false) {
    const key = expiryKey(expiry)
    const turn = {}
    const [stock, wanted] = [underlying.value!, filters.value]
    loading.set(key, turn)
    try {
      const price = latestPrice.value || (await askLatestPrice(stock))
      const { rows, quotes } = await load(() => askChain(stock, expiry, price, wanted))
      if (loading.get(key) !== turn) return
      const isNew = !chains.has(key)
      hold(quotes)
      chains.set(key, { rows, filters: wanted })
      if (!missing().length) again.settled()
      if (isNew) onOpen?.(rows, isWanted)
    } catch (error) {
      if (loading.get(key) !== turn) return
      console.log('getOptionChain===>', failureText(error))
      // What another filter has let through must not pass for what this one does.
      if (chains.get(key)?.filters !== wanted) chains.delete(key)
      again.failed()
    }
    loading.delete(key)
  }

  /** An expiry that is closed is forgotten: nobody keeps its quotes live, and the price goes on. */
  function close(key: string) {
    open.value = new Set([...open.value].filter((one) => one !== key))
    chains.delete(key)
    loading.delete(key)
  }

  const opened = () => expiries.value.filter((expiry) => open.value.has(expiryKey(expiry)))
  const missing = () => opened().filter((expiry) => chains.get(expiryKey(expiry))?.filters !== filters.value)
  const loadOpen = () => opened().map((expiry) => loadChain(expiry))
  const again = useAgain(() => missing().map((expiry) => loadChain(expiry)))
  function openFirst() {
    const keys = expiries.value.map(expiryKey)
    const key = keys.find((key) => key === first) ?? keys[0]
    if (key && !opened().length) open.value = new Set([...open.value, key])
  }

  // Nothing of one stock may stand below the name of another.
  watch(
    () => underlying.value && idOf(underlying.value),
    () => {
      chains.clear()
      loading.clear()
      clear()
    },
    { flush: 'sync' },
  )
  // The days come again each minute, and with them the strikes around the price of then.
  watch(dates.answer, (answer, before = []) => {
    if (!answer) return
    if (JSON.stringify(answer) !== JSON.stringify(before)) {
      const keys = new Set(answer.map(expiryKey))
      for (const key of before.map(expiryKey)) if (!keys.has(key)) close(key) // its day is over
      openFirst()
    }
    loadOpen()
  })
  watch(filters, () => {
    openFirst()
    loadOpen()
  })

  /** Expiries whose strikes are in view. */
  let seen: readonly string[] = []
  /** Pushes don't come, or some have been missed. */
  async function renew() {
    const codes = new Set(seen)
    const isSeen = ({ call, put }: OptionChainRow) => codes.has(call) || codes.has(put)
    const inView = expiries.value.filter((expiry) => chains.get(expiryKey(expiry))?.rows.some(isSeen))
    await Promise.all(inView.map((expiry) => loadChain(expiry)))
  }

  const groups = computed(() =>
    expiries.value.map((expiry): ChainGroup => {
      const key = expiryKey(expiry)
      const chain = chains.get(key)
      const isLoading = loading.has(key) && chain?.filters !== filters.value
      return { key, expiry, isOpen: !!chain, isLoading, rows: chain?.rows ?? [] }
    }),
  )

  return {
    underlying,
    filters,
    statistics: statistics.answer,
    quote,
    latestPrice,
    groups,
    quotes,
    isLoading: computed(() => dates.isLoading.value && !dates.answer.value),
    failure: dates.failure,
    reload: () => Promise.all([statistics.reload(), dates.reload()]),

    toggle(key: string) {
      const group = groups.value.find((one) => one.key === key)
      if (!group || (group.isLoading && !group.isOpen)) return
      if (group.isOpen) return close(key)
      open.value = new Set([...open.value, key])
      void loadChain(group.expiry!, true)
    },

    see(codes: readonly string[]) {
      seen = codes
      follow(codes)
    },
  }
}
