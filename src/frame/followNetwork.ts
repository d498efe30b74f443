import { onScopeDispose, ref, watchEffect } from 'vue'
import { $bus } from '../core/bus'

/**
 * Keeps `netWorkError` of the session while the caller lives. Servers may stand on this machine or behind a
 * link that the system does not count as online, so an open push connection proves the network good.
 */
export function followNetwork() {
  const isOnline = ref(navigator.onLine)
  const read = () => (isOnline.value = navigator.onLine)
  for (const event of ['online', 'offline']) window.addEventListener(event, read)
  onScopeDispose(() => {
    for (const event of ['online', 'offline']) window.removeEventListener(event, read)
  })
  watchEffect(() => {
    $bus.netWorkError = !isOnline.value && $bus.socketClosed
  })
}
