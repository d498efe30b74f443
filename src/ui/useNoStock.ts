import { watchEffect } from 'vue'
import { useSelfStockStore } from '../core/session/selfStock'

/** While no stock is chosen here, hot keys must not add, remove or trade the one that was chosen on another screen. */
export function useNoStock(hasNone = () => true) {
  const selfStock = useSelfStockStore()
  watchEffect((onCleanup) => {
    if (!hasNone()) return
    selfStock.DISABLE_SHORTCUT_KEY()
    onCleanup(selfStock.ENABLE_SHORTCUT_KEY)
  })
}
