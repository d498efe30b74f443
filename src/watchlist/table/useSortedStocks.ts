import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { idOf } from '../../core/session/stockId'
import type { SelfStockItem } from '../../core/session/selfStock'
import { QuoteRefresher, type QuoteRows } from '../../net/quotes/quoteRefresher'
import type { QuoteRow } from '../../net/records/quoteRow'
import { useAgain } from '../../net/asking/useAgain'
import type { ColumnSort } from '../../ui/table/column'
import { useBasicIds } from '../useBasicIds'
import { sortStocks } from './sortStocks'

/**
 * The stocks of a group in the order of a column. Moving prices move no rows: the order is made when the user
 * asks for it, or when the group changes. `shown`: the live quotes of the list, which has only those in view.
 */
export function useSortedStocks(stocks: () => SelfStockItem[], shown: () => ReadonlyMap<string, QuoteRow>) {
  const sort = ref<ColumnSort>()
  const isSorted = computed(() => !!sort.value?.order)
  const ids = computed(() => stocks().map(idOf))
  const basicIds = useBasicIds(ids)

  /** Of all stocks, as they were when the order was made. */
  const quotes = shallowRef<QuoteRows>({})
  function take(rows: QuoteRows) {
    const live = [...shown()].filter(([, row]) => row._fetch_type)
    quotes.value = { ...quotes.value, ...rows, ...Object.fromEntries(live) }
  }

  const snapshots = new QuoteRefresher([], take, { httpProps: [] })
  onScopeDispose(() => snapshots.destroy())
  const again = useAgain(ask)
  function ask() {
    if (!ids.value.length) return
    snapshots.setIds([], { ids_bmp: basicIds.value })
    snapshots.refreshQuotesByIds(ids.value).then(again.settled, again.failed)
  }
  watch(() => ids.value.join(), ask, { immediate: true })
  watch(sort, () => {
    take({}) // should the answer fail
    ask()
  })

  return {
    sort,
    isSorted,
    rows: computed(() => (isSorted.value ? sortStocks(stocks(), quotes.value, sort.value!) : stocks())),
  }
}
