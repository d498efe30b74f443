import { onScopeDispose } from 'vue'
import { $bus } from '../../core/bus'
import { logOut } from '../../net/logOut'

const HALF_AN_HOUR = 1_800_000

/** Logs out a user who has not clicked for half an hour. */
export function useIdleLogout() {
  let operateTiming: ReturnType<typeof setTimeout>

  function listenOperate() {
    clearTimeout(operateTiming)
    operateTiming = setTimeout(() => $bus.isLogin && logOut(), HALF_AN_HOUR)
  }

  listenOperate()
  document.addEventListener('click', listenOperate, true)
  onScopeDispose(() => {
    clearTimeout(operateTiming)
    document.removeEventListener('click', listenOperate, true)
  })
}
