import { watchEffect } from 'vue'

/** How many screens, or lists in them, are there without a chosen stock. */
let count = 0

/** Else the current stock is the one of another screen: hot keys must not add, remove or trade it. */
export const isStockChosen = () => !count

/** No stock is chosen here, as long as `hasNone` holds. */
export function useNoStock(hasNone = () => true) {
  watchEffect((onCleanup) => {
    if (!hasNone()) return
    count++
    onCleanup(() => count--)
  })
}
