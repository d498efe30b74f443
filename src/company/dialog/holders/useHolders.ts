import { computed, ref } from 'vue'
import { useAnswer } from '../../../net/asking/useAnswer'
import type { Holders, HoldersOf } from './holders'

/** What `load` tells of a company's holders, in the category that the user chooses. */
export function useHolders(stock: () => string, load: (about: HoldersOf) => Promise<Holders>) {
  const category = ref(1)
  const holders = useAnswer(() => (stock() ? { stock: stock(), category: category.value } : undefined), load)
  const rows = computed(() => holders.answer.value?.list ?? [])
  return { category, holders, rows }
}
