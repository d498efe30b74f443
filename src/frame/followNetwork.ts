import { onScopeDispose, ref, watchEffect } from 'vue'
import { $bus } from '../core/bus'
import { platform } from '../core/platform'

/** Keeps `netWorkError` of the session while the caller lives. */
export function followNetwork() {
  const isOnline = ref(navigator.onLine)
  const read = () => (isOnline.value = navigator.onLine)
  for (const event of ['online', 'offline']) window.addEventListener(event, read)
  onScopeDispose(() => {
    for (const event of ['online', 'offline']) window.removeEventListener(event, read)
  })

  // Services on this machine need no network: only a lost connection tells that they are gone.
  const needsNetwork = platform.build.hosts.secure
  watchEffect(() => {
    $bus.netWorkError = !isOnline.value && (needsNetwork || $bus.socketClosed)
  })
}
