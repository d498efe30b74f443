import { onBeforeUnmount } from 'vue'
import { useSelfStockStore } from '../core/store/selfStock'

/** Here no stock is chosen: hot keys must not add, remove or trade the one that was chosen on another screen. */
export function useNoStock() {
  const selfStock = useSelfStockStore()
  selfStock.DISABLE_SHORTCUT_KEY()
  onBeforeUnmount(selfStock.ENABLE_SHORTCUT_KEY)
}
