import { useTimeoutFn } from '@vueuse/core'
import { onScopeDispose } from 'vue'
import { $bus } from '../../core/session/bus'
import { onClickAnywhere } from '../../core/windows/clicks'
import { logOut } from '../../net/user/logOut'

const HALF_AN_HOUR = 1_800_000

/** Logs out a user who has not clicked for half an hour, neither here nor in a window beside this one. */
export function useIdleLogout() {
  const { start } = useTimeoutFn(() => void ($bus.isLogin && logOut()), HALF_AN_HOUR)
  onScopeDispose(onClickAnywhere(() => start()))
}
