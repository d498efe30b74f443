import { computed, ref, shallowRef, watch } from 'vue'
import { useRoute } from 'vue-router'
import { $bus } from '../../core/bus'
import { parseStockIdStr } from '../../core/stockId'
import { useSelfStockStore, type SelfStockItem } from '../../core/store/selfStock'
import { findGroup } from '../groups'
import { loadRecentStocks } from '../recentStocks'
import { useSortedStocks } from '../table/useSortedStocks'

export const WATCHED = 1
export const RECENT = 2

/** The stocks of a group of the watch list, or those that the user has looked at. */
export function useBarStocks() {
  const store = useSelfStockStore()
  const route = useRoute()
  const activeMenuOne = ref(WATCHED)
  const activeMenuTwo = ref(0)

  const group = computed(() => findGroup(store.selfData, activeMenuTwo.value))
  watch(group, (present) => present ?? (activeMenuTwo.value = 0))
  const { rows, sort, isSorted } = useSortedStocks(() => group.value?.list ?? [])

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
