import { onScopeDispose, watch } from 'vue'
import type { QuotePush } from './push/quotePush'
import { SocketClient } from './push/socketClient'

/**
 * Follows push topics for as long as a screen wants them. What is wanted no longer is cancelled before anything
 * else, and what still comes for it is dropped. `onRenew`: pushes may have been missed; load what they tell about.
 */
export function useTopics(
  topics: () => string[],
  receive: (push: QuotePush) => void,
  { onRenew }: { onRenew?: () => void } = {},
) {
  const socket = new SocketClient({ onRenew })
  watch(
    () => topics().join(),
    () => socket.holdTopics(topics(), receive),
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(() => socket.destroy())
}
