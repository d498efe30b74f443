import { onBeforeUnmount, ref } from 'vue'
import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { $settingsStore } from '../core/settings'
import { debounce } from '../core/timing'
import { tradeApi } from '../net/tradeApi'

/** What the close button does, as the setting `closeToSkipTaskar` says. Anything else logs out and quits. */
const HIDE = 1
const QUIT = 2

/** The user sees his window close; the servers may be slow. */
const LOGOUT_PATIENCE = 2_000

/** The buttons of the main window, which has no frame of the system's. */
export function useWindowControl() {
  const isMaximized = ref(false)

  function readMaximized() {
    window.callShellBridge?.getWindowMaximized((err, maximized) => {
      if (!err) isMaximized.value = !!maximized
    })
  }
  const handleResize = debounce(readMaximized, 1000)
  readMaximized()
  window.addEventListener('resize', handleResize)
  onBeforeUnmount(() => window.removeEventListener('resize', handleResize))

  async function close() {
    const choice = parseInt($settingsStore.get<string | number>('closeToSkipTaskar') as string)
    if (choice === HIDE) return window.shellHost?.hide()
    if (choice !== QUIT) await logOut()
    else if ($env.brokerCode === 'norbe') $settingsStore.remove('secret-auth')
    window.callShellBridge?.windowClose()
  }

  return {
    isMaximized,
    minimize: () => window.callShellBridge?.windowMin(),
    toggleMaximized: () => window.callShellBridge?.windowMax(),
    close,
  }
}

async function logOut() {
  const patience = new Promise((resolve) => setTimeout(resolve, LOGOUT_PATIENCE))
  await Promise.race([tradeApi.logout().catch(() => {}), patience])
  localStorage.setItem('optionalVersion', '0')
  localStorage.removeItem('optionalGroupList')
  $bus.clearUserInfo({ exitProgram: true })
}
