import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { $bus } from '../../core/bus'
import { logOut } from '../../net/logOut'

const HALF_AN_HOUR = 1_800_000

/** Logs out a user who has not clicked for half an hour. */
export function useIdleLogout() {
  const { start } = useTimeoutFn(() => void ($bus.isLogin && logOut()), HALF_AN_HOUR)
  useEventListener(document, 'click', () => start(), true)
}
