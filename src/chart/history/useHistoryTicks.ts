import { computed } from 'vue'
import { throttle } from '../../core/timing'
import type { Tick } from '../../net/push/quotePush'
import { quoteApi } from '../../net/calls/quoteApi'
import { usePages } from '../../net/asking/usePages'

const PAGE_SIZE = 100
const PAGE_PAUSE = 1000
/** More than there is room for. */
const FILLED = 30

export interface HistoryDay {
  market: string
  symbol: string
  /** YYYY-MM-DD */
  time: string
}

type PricedTick = Tick & { priceBase: number }

/** The trades of a past day, newest first, page by page. */
export function useHistoryTicks(shown: () => HistoryDay) {
  async function load(held: PricedTick[]) {
    const { market, symbol, time } = shown()
    if (!symbol || !time) return []
    const day = time.replaceAll('-', '')
    const last = held.at(-1)
    const from = last
      ? { start: last.id, tradeTime: last.time, level: market === 'hk' ? 3 : 2 }
      : { tradeTime: `${day}235959999`, level: market === 'usoption' ? 2 : 4 }
    const request = { market, symbol, ...from, count: PAGE_SIZE, sortDirection: 0 } as const
    const { list = [], priceBase = 0 } = await quoteApi.historyTick(request)
    // Where a day ends, or has seen no trade, those of the day before may follow.
    return list.filter((tick) => String(tick.time).startsWith(day)).map((tick) => ({ ...tick, priceBase }))
  }
  const { list, state, next } = usePages(load, {
    keyOf: ({ id }) => String(id),
    about: () => JSON.stringify(shown()),
    pageSize: FILLED,
  })

  return {
    historyList: list,
    priceBase: computed(() => list.value[0]?.priceBase),
    /** Not even the first page could be had. */
    hasFailed: computed(() => state.value === 'failed' && !list.value.length),
    reload: next,
    isEmpty: computed(() => state.value === 'complete' && !list.value.length),
    isLoading: computed(() => state.value !== 'complete' && list.value.length > FILLED),
    tickDataHandler: throttle(next, PAGE_PAUSE),
  }
}
