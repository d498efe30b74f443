import { useOnline } from '@vueuse/core'
import { watchEffect } from 'vue'
import { $bus } from '../core/session/bus'
import { platform } from '../core/platform/platform'

/** Keeps `netWorkError` of the session while the caller lives. */
export function followNetwork() {
  const isOnline = useOnline()
  // Services on this machine need no network: only a lost connection tells that they are gone.
  const needsNetwork = platform.build.hosts.secure
  watchEffect(() => {
    $bus.netWorkError = !isOnline.value && (needsNetwork || !!$bus.socketClosed)
  })
}
