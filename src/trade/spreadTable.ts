import type { SpreadTable } from '../core/priceStep'
import { quoteApi } from '../net/calls/quoteApi'
import { useAnswer } from '../net/asking/useAnswer'

const loads = new Map<string, Promise<SpreadTable>>()

/** A market's table changes once in years: all of a window share one. */
function load(market: string): Promise<SpreadTable> {
  const known = loads.get(market)
  if (known) return known
  const loading = quoteApi.spreadTable({ market })
  loads.set(market, loading)
  loading.catch(() => loads.delete(market))
  return loading
}

/** The tick sizes of a market for `getPriceStep`. Only Hong Kong has such a table; the others follow from the price. */
export function useSpreadTable(market: () => string | undefined) {
  return useAnswer(() => (market() === 'hk' ? 'hk' : undefined), load).answer
}
