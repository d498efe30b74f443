import { computed, ref, shallowRef, watch } from 'vue'
import { useRoute } from 'vue-router'
import { $bus } from '../../core/session/bus'
import { parseStockIdStr } from '../../core/session/stockId'
import type { SelfStockItem } from '../../core/session/selfStock'
import type { QuoteRow } from '../../net/records/quoteRow'
import { loadRecentStocks, useGroupStocks } from '../../selfstocks'
import { useSortedStocks } from '../table/useSortedStocks'

export const WATCHED = 1
export const RECENT = 2

/** The stocks of a group of the watch list, or those that the user has looked at. */
export function useBarStocks(shown: () => ReadonlyMap<string, QuoteRow>) {
  const route = useRoute()
  const activeMenuOne = ref(WATCHED)
  const activeMenuTwo = ref(0)

  const watchedStocks = useGroupStocks(activeMenuTwo)
  const { rows, sort, isSorted } = useSortedStocks(() => watchedStocks.value, shown)

  /** As it was when its tab was chosen: no row moves away while the user clicks through the list. */
  const recentStocks = shallowRef<SelfStockItem[]>([])
  function loadRecent() {
    loadRecentStocks()
    recentStocks.value = $bus.recentStockList.map(parseStockIdStr)
  }
  watch(activeMenuOne, loadRecent)
  watch(
    () => [route.params.id, route.query.stock].join(),
    () => (activeMenuOne.value = WATCHED),
  )

  return {
    activeMenuOne,
    activeMenuTwo,
    sort,
    stocks: computed(() => (activeMenuOne.value === WATCHED ? rows.value : recentStocks.value)),
    /** The stocks have the order of the group, and the user can change it. */
    isMovable: computed(() => activeMenuOne.value === WATCHED && !isSorted.value),
  }
}
