import { computed, watch } from 'vue'
import { $bus } from '../../core/session/bus'
import { followedStocks } from '../../net/calls/signalList'

/** Tells the window of signals, over the shell, whose stocks it is to follow. Answers their ids. */
export function useShareObject() {
  const selfStock = computed(followedStocks)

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
