import { computed, watch } from 'vue'
import { $bus } from '../../core/bus'
import { idOf } from '../../core/stockId'
import { useSelfStockStore } from '../../core/store/selfStock'

/** Tells the window of signals, over the shell, whose stocks it is to follow. Answers their ids. */
export function useShareObject() {
  const store = useSelfStockStore()

  const selfStock = computed(() => {
    const isFollowed = (market: string) => market !== 'hk' || $bus.hkQuoteLevel === 3
    return store.allStocks.filter(({ market }) => isFollowed(market)).map(idOf)
  })

  async function share() {
    const { shellHost, callShellBridge } = window
    if (!shellHost) return
    shellHost.writeShareObject({ hkQuoteLevel: $bus.hkQuoteLevel ?? 0, selfStock: [...selfStock.value] })
    const { isStareWaterfallWindowExist } = await shellHost.readShareObject()
    if (isStareWaterfallWindowExist)
      callShellBridge?.windowIpc(null, {
        windowName: 'stareWaterfallWindow',
        ipcName: 'changeStareWaterfallData',
      })
  }
  watch(() => [$bus.hkQuoteLevel, ...selfStock.value].join(), share, { immediate: true })

  return selfStock
}
