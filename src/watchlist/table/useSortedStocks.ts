import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { idOf } from '../../core/stockId'
import type { SelfStockItem } from '../../core/store/selfStock'
import { QuoteRefresher, type QuoteRows } from '../../net/quoteRefresher'
import type { ColumnSort } from '../../ui/table/column'
import { sortStocks } from './sortStocks'

/**
 * The stocks of a group in the order of a column. Moving prices move no rows: the order is made when the user
 * asks for it, or when the group changes.
 */
export function useSortedStocks(stocks: () => SelfStockItem[]) {
  const sort = ref<ColumnSort>()
  const isSorted = computed(() => !!sort.value?.order)
  const quotes = shallowRef<QuoteRows>({})

  /** Knows all stocks at once, whereas the table follows only those in view. */
  const snapshots = new QuoteRefresher([], (rows) => (quotes.value = { ...quotes.value, ...rows }), {
    httpProps: [],
  })
  onScopeDispose(() => snapshots.destroy())
  watch([sort, () => stocks().map(idOf).join()], () => {
    if (isSorted.value)
      snapshots.refreshQuotesByIds(stocks().map(idOf)).catch((error) => console.warn('sortStocks', error))
  })

  return {
    sort,
    isSorted,
    rows: computed(() => (isSorted.value ? sortStocks(stocks(), quotes.value, sort.value!) : stocks())),
  }
}
