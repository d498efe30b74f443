import { shallowReactive, watch } from 'vue'
import { parseStockIdStr } from '../../core/stockId'
import { quoteApi } from '../../net/quoteApi'
import { hasQuotes } from '../../net/quoteFeeds'
import type { QuoteRow } from '../../net/quoteRow'
import { useQuotes } from '../../net/useQuotes'

const FIELDS = ['name', 'priceBase', 'latestPrice', 'pctchng', 'netchng']
const BEST = 4

/**
 * The quotes above the charts of a page. `basicIds`: the Hong Kong stocks that may have basic ones. Those of
 * markets without live quotes are as old as their chart.
 */
export function useHeaderQuotes(ids: () => string[], basicIds: () => string[]) {
  const { quotes, refresher } = useQuotes(ids, { httpProps: FIELDS }, basicIds)
  const snapshots = shallowReactive(new Map<string, QuoteRow>())

  async function load(stockIds: string) {
    if (!stockIds) return
    const request = { ids: stockIds.split(',').map(parseStockIdStr), props: FIELDS, level: BEST }
    const { list } = await quoteApi.quoteDetail(request)
    for (const row of list) snapshots.set(row.market + row.symbol, row)
  }
  watch(
    () =>
      ids()
        .filter((id) => !hasQuotes(parseStockIdStr(id).market))
        .join(),
    (stockIds) => load(stockIds).catch((error) => console.log('quoteDetail', stockIds, error)),
    { immediate: true },
  )
  return { quoteOf: (id: string) => quotes.get(id) ?? snapshots.get(id), refresher }
}
