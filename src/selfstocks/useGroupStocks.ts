import { computed, watch, type Ref } from 'vue'
import { useSelfStockStore } from '../core/session/selfStock'
import { findGroup } from './groups'

/** The stocks of the chosen group. The list of all takes its place when it is gone, as another window may delete it. */
export function useGroupStocks(currentGid: Ref<number>) {
  const store = useSelfStockStore()
  const group = computed(() => findGroup(store.selfData, currentGid.value))
  watch(group, (present) => present ?? (currentGid.value = 0), { immediate: true })
  return computed(() => group.value?.list ?? [])
}
