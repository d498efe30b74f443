import { createPinia, setActivePinia } from 'pinia'
import { createApp } from 'vue'
import { bindShortcuts, readShortcuts } from '../core/hotKeys/bindShortcuts'
import { $env } from '../core/env'
import { dropUnfinishedToken } from '../core/loginToken'
import { setStockColor } from '../core/stockColor'
import AppRoot from './AppRoot.vue'
import { loadBrokerInfo } from './brokerInfo'
import { setUpControlKit } from './controlKit'
import { loadFunctionSwitches } from './functionSwitches'
import { followPublicAddress, loadPublicAddress } from './publicAddress'
import { putRootClasses } from './rootClasses'
import { router } from './router'
import { keepTokenFresh } from './tokenRefresh'
import { listenToWindows } from './windowMessages'

/** The routes at which a window asks for a login, if only because it is opened without one. */
const LOGIN = ['', '#/', '#/login']

const store = createPinia()

/** What every window does when its page starts. No failure on the way keeps it from opening. */
export async function start() {
  setActivePinia(store)
  const asksForLogin = LOGIN.includes(location.hash)
  if ($env.isWeb || asksForLogin) dropUnfinishedToken()
  window.shellHost?.writeShareObject({ startSensor: true })
  putRootClasses()
  setStockColor()
  bindShortcuts(readShortcuts())
  listenToWindows()
  keepTokenFresh()
  followPublicAddress()

  const session = loadSession()
  // Nobody waits for a server before he may type his name.
  if (!asksForLogin) await session
  await show()
}

/** What the servers say of the broker, this machine and, where a screen needs it, of the user. */
async function loadSession() {
  const { hash } = location
  await Promise.all([loadBrokerInfo(), loadFunctionSwitches(), loadPublicAddress()])
  if ([...LOGIN, '#/toolBox'].includes(hash)) return
  const { initUserInfoByToken } = await import('../net/userInfo')
  await initUserInfoByToken({ activateToken: true })
}

async function show() {
  // Made only now: its first navigation asks the guard, who goes by the user's record.
  const app = createApp(AppRoot).use(store)
  setUpControlKit(app)
  app.use(router)
  await router.isReady().catch((error) => console.error('---------->router', error))
  app.mount('#app')
}
