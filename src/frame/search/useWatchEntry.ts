import { watch, type Ref } from 'vue'
import { idOf } from '../../core/session/stockId'
import { useSelfStockStore } from '../../core/session/selfStock'
import type { StockSearchItem } from '../../net/calls/searchStocks'

/** Lets the user add a match to his watch list, or take it out, without leaving the search. */
export function useWatchEntry(isOpen: Ref<boolean>) {
  const store = useSelfStockStore()
  const isWatched = ({ market, symbol }: StockSearchItem) => !!store.selfDataMap[idOf({ market, symbol })]

  watch(isOpen, async (opens) => {
    if (opens) await (await import('../../selfstocks')).needSelfStock()
  })

  async function toggleWatched(match: StockSearchItem) {
    const { addSelfStock, removeSelfStock } = await import('../../selfstocks')
    const { market, symbol, type1, type2, type3 } = match
    await (isWatched(match) ? removeSelfStock : addSelfStock)({ market, symbol, type1, type2, type3 })
  }

  return { isWatched, toggleWatched }
}
