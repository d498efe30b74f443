import { getCurrentInstance, onActivated, onDeactivated, onScopeDispose, ref, watch } from 'vue'
import type { QuotePush } from '../push/quotePush'
import { SocketClient } from '../push/socketClient'

/** Between the loads that stand in for pushes. */
const POLL_TIME = 5000

/**
 * Follows push topics for as long as a screen wants them and is not hidden. What is wanted no longer is cancelled
 * before anything else, and what still comes for it is dropped. `onRenew`: pushes may have been missed, or don't come at all; load
 * what they tell about.
 */
export function useTopics(
  topics: () => string[],
  receive: (push: QuotePush) => void,
  { onRenew }: { onRenew?: () => unknown } = {},
) {
  const socket = new SocketClient({ onRenew: () => void onRenew?.() })
  const isShown = ref(true)
  const wanted = () => (isShown.value ? topics() : [])
  watch(
    () => wanted().join(),
    () => socket.holdTopics(wanted(), receive),
    { immediate: true, flush: 'sync' },
  )
  if (getCurrentInstance()) {
    onDeactivated(() => (isShown.value = false))
    onActivated(() => {
      if (isShown.value) return
      isShown.value = true
      void onRenew?.()
    })
  }

  let isLoading = false
  const polling = setInterval(async () => {
    if (socket.isLive || isLoading || !wanted().length) return
    isLoading = true
    try {
      await onRenew?.()
    } finally {
      isLoading = false
    }
  }, POLL_TIME)

  onScopeDispose(() => {
    clearInterval(polling)
    socket.destroy()
  })
}
