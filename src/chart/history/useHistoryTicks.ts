import { computed, ref, shallowRef, watch } from 'vue'
import { throttle } from '../../core/timing'
import type { Tick } from '../../net/push/quotePush'
import { quoteApi } from '../../net/quoteApi'

const PAGE_SIZE = 100
const PAGE_PAUSE = 1000

export interface HistoryDay {
  market: string
  symbol: string
  /** YYYY-MM-DD */
  time: string
}

/** The trades of a past day, newest first, page by page. */
export function useHistoryTicks(shown: () => HistoryDay) {
  const historyList = shallowRef<Tick[]>([])
  const priceBase = ref(0)
  /** There may be more. */
  const loadStatus = ref(true)
  /** Not even the first page could be had. */
  const hasFailed = ref(false)
  /** The page under way. The reply to any other comes too late. */
  let current: object | undefined

  async function load(last?: Tick) {
    const page = (current = {})
    hasFailed.value = false
    const { market, symbol, time } = shown()
    const day = time.replaceAll('-', '')
    const from = last
      ? { start: last.id, tradeTime: last.time, level: market === 'hk' ? 3 : 2 }
      : { tradeTime: `${day}235959999`, level: market === 'usoption' ? 2 : 4 }
    try {
      const request = { market, symbol, ...from, count: PAGE_SIZE, sortDirection: 0 } as const
      const reply = await quoteApi.historyTick(request)
      if (page !== current) return
      // Where a day ends, or has seen no trade, those of the day before may follow.
      const ticks = (reply.list ?? []).filter((tick) => String(tick.time).startsWith(day))
      loadStatus.value = ticks.length > 0
      priceBase.value = reply.priceBase ?? 0
      historyList.value = [...historyList.value, ...ticks]
    } catch (error) {
      console.warn('getHistoryTick', error)
      if (page === current) hasFailed.value = !last
    }
    if (page === current) current = undefined
  }

  const tickDataHandler = throttle(() => {
    const last = historyList.value.at(-1)
    if (last && loadStatus.value && !current) void load(last)
  }, PAGE_PAUSE)

  watch(
    () => Object.values(shown()).join(),
    () => {
      historyList.value = []
      current = undefined
      const { symbol, time } = shown()
      loadStatus.value = !!(symbol && time)
      if (loadStatus.value) void load()
    },
    { immediate: true },
  )

  return {
    historyList,
    priceBase,
    hasFailed,
    reload: () => void load(),
    isEmpty: computed(() => !loadStatus.value && !historyList.value.length),
    isLoading: computed(() => loadStatus.value && historyList.value.length > 30),
    tickDataHandler,
  }
}
