import { onScopeDispose, watch } from 'vue'
import type { QuotePush } from './push/quotePush'
import { SocketClient } from './push/socketClient'

/** Between the loads that stand in for pushes. */
const POLL_TIME = 5000

/**
 * Follows push topics for as long as a screen wants them. What is wanted no longer is cancelled before anything
 * else, and what still comes for it is dropped. `onRenew`: pushes may have been missed, or don't come at all; load
 * what they tell about.
 */
export function useTopics(
  topics: () => string[],
  receive: (push: QuotePush) => void,
  { onRenew }: { onRenew?: () => unknown } = {},
) {
  const socket = new SocketClient({ onRenew: () => void onRenew?.() })
  watch(
    () => topics().join(),
    () => socket.holdTopics(topics(), receive),
    { immediate: true, flush: 'sync' },
  )

  let isLoading = false
  const polling = setInterval(async () => {
    if (socket.isLive || isLoading || !topics().length) return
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
