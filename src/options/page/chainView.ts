import { shallowRef } from 'vue'
import { parseStockIdStr, type StockName } from '../../core/session/stockId'
import type { ChainFilters } from '../chain/chainRequests'
import { ChainSide, underlyingIdOf } from '../chain/chainRows'

export interface Underlying extends StockName {
  /** Unknown where only the address tells the stock. */
  name?: string
}

const DEFAULTS: ChainFilters = { count: 10, callPutType: ChainSide.both, moneyType: 0 }

/** What the chain shows. It lives as long as the window, so that the user finds it again as he left it. */
export const chainView = {
  underlying: shallowRef<Underlying>(),
  filters: shallowRef(DEFAULTS),
  /** Keys of the expiries that the user wants to see, also when he has gone on to another stock. */
  open: shallowRef<ReadonlySet<string>>(new Set()),
}

/** Begins anew, with calls, puts or both. */
export function resetView(callPutType: ChainSide = ChainSide.both) {
  chainView.filters.value = { ...DEFAULTS, callPutType }
  chainView.open.value = new Set()
}

export function underlyingOf(stockId: string): Underlying | undefined {
  const id = underlyingIdOf(stockId)
  if (!id) return undefined
  const { market, symbol } = parseStockIdStr(id)
  return { market, symbol }
}
