import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { $bus } from '../../core/bus'
import { idOf } from '../../core/stockId'
import { failureText } from '../../net/httpClient'
import type { OptionExpiryDate } from '../../net/optionChain'
import { quoteApi } from '../../net/quoteApi'
import { useAnswer } from '../../net/useAnswer'
import { askChain, askExpiries, askLatestPrice, type ChainFilters } from '../chain/chainRequests'
import { ChainSide, type ChainGroup, type OptionChainRow } from '../chain/chainRows'
import { expiryKey } from '../chain/expiries'
import { useOptionQuotes } from '../chain/useOptionQuotes'
import { rememberedUnderlying, type Underlying } from './underlying'

interface Options {
  callPutType?: ChainSide
  /** Key of the expiry to open first. */
  expiry?: string
  /** The strikes of an expiry have come into view. */
  onOpen?(rows: readonly OptionChainRow[]): void
}

/** The options of a stock by their expiries, of which the user opens as many as he likes. */
export function useOptionChain({ callPutType = ChainSide.both, expiry: first, onOpen }: Options) {
  const underlying = shallowRef<Underlying | undefined>(rememberedUnderlying())
  const filters = shallowRef<ChainFilters>({ count: 10, callPutType, moneyType: 0 })

  /** Without the right to their quotes nothing is asked for. */
  const asked = () => {
    const { market, symbol } = underlying.value ?? {}
    return $bus.usoQuoteLevel && market && symbol ? { market, symbol } : undefined
  }
  const { answer: statistics } = useAnswer(
    asked,
    async ({ market, symbol }) => (await quoteApi.optionAggregate({ market, code: symbol })).options,
  )
  const { answer, isLoading, failure, reload } = useAnswer(asked, async (stock) => {
    const [latestPrice, expiries] = await Promise.all([askLatestPrice(stock), askExpiries(stock)])
    return { latestPrice, expiries }
  })
  const expiries = computed(() => answer.value?.expiries ?? [])

  /** Keys of the expiries that the user wants to see, also when he has gone on to another stock. */
  const open = shallowRef<ReadonlySet<string>>(new Set())
  const chains = shallowReactive(new Map<string, { rows: OptionChainRow[]; filters: ChainFilters }>())
  /** The newest request for each expiry: no other counts. */
  const loading = shallowReactive(new Map<string, object>())
  const { quotes, hold, follow, clear } = useOptionQuotes({ onRenew: renew })

  async function loadChain(expiry: OptionExpiryDate) {
    const key = expiryKey(expiry)
    const turn = {}
    const [stock, wanted] = [underlying.value!, filters.value]
    loading.set(key, turn)
    try {
      const { rows, quotes } = await askChain(stock, expiry, answer.value?.latestPrice ?? 0, wanted)
      if (loading.get(key) !== turn) return
      const isNew = !chains.has(key)
      hold(quotes)
      chains.set(key, { rows, filters: wanted })
      if (isNew && open.value.has(key)) onOpen?.(rows)
    } catch (error) {
      if (loading.get(key) !== turn) return
      console.log('getOptionChain===>', failureText(error))
      // What another filter has let through must not pass for what this one does.
      if (chains.get(key)?.filters !== wanted) chains.delete(key)
    }
    loading.delete(key)
  }

  const loadOpen = () =>
    Promise.all(expiries.value.filter((expiry) => open.value.has(expiryKey(expiry))).map(loadChain))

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
  watch(answer, () => {
    const keys = expiries.value.map(expiryKey)
    if (!open.value.size && keys.length) open.value = new Set([keys.find((key) => key === first) ?? keys[0]!])
    void loadOpen()
  })
  watch(filters, async () => {
    await reload()
    if (failure.value) void loadOpen()
  })

  /** Expiries whose strikes are in view. */
  let seen: readonly string[] = []
  /** Pushes don't come, or some have been missed. */
  async function renew() {
    const codes = new Set(seen)
    const isSeen = ({ call, put }: OptionChainRow) => codes.has(call) || codes.has(put)
    const inView = expiries.value.filter((expiry) => chains.get(expiryKey(expiry))?.rows.some(isSeen))
    await Promise.all(inView.map(loadChain))
  }

  const groups = computed(() =>
    expiries.value.map((expiry): ChainGroup => {
      const key = expiryKey(expiry)
      const rows = open.value.has(key) ? chains.get(key)?.rows : undefined
      return { key, expiry, isOpen: !!rows, isLoading: loading.has(key), rows: rows ?? [] }
    }),
  )

  return {
    underlying,
    filters,
    statistics,
    latestPrice: computed(() => answer.value?.latestPrice ?? 0),
    groups,
    quotes,
    isLoading,
    failure,
    reload,

    toggle(key: string) {
      const group = groups.value.find((one) => one.key === key)
      if (!group || (group.isLoading && !group.isOpen)) return
      const others = groups.value.map((one) => one.key).filter((one) => one !== key && open.value.has(one))
      open.value = new Set(group.isOpen ? others : [...others, key])
      if (group.isOpen) return
      const held = chains.get(key)
      if (held) onOpen?.(held.rows)
      else void loadChain(group.expiry!)
    },

    see(codes: readonly string[]) {
      seen = codes
      follow(codes)
    },
  }
}
