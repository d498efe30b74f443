import { createPinia, setActivePinia } from 'pinia'
import { createApp, watch } from 'vue'
import type { Router } from 'vue-router'
import { $bus } from '../core/session/bus'
import { tellClicks } from '../core/windows/clicks'
import { listenToPresses } from '../core/input'
import { $env } from '../core/environment/env'
import { setStockColor } from '../core/session/stockColor'
import AppRoot from './AppRoot.vue'
import { loadBrokerInfo } from './brokerInfo'
import { setUpControlKit } from './controlKit'
import { loadFunctionSwitches } from './functionSwitches'
import { hasFrame } from './layout'
import { followPublicAddress } from './publicAddress'
import { loadMainWindow } from './loadMainWindow'
import { putRootClasses } from './rootClasses'
import { createAppRouter } from './router'
import { keepTokenFresh } from './tokenRefresh'
import { listenToWindows } from './windowMessages'

/** Where a window asks for a login, or needs none. Without an address the hosted edition has its user all the same. */
const WITHOUT_USER = ['#/login', '#/toolBox', ...($env.isQuelvar ? [] : ['', '#/'])]

/** What every window does when its page starts. No server on the way keeps it from opening. */
export function start() {
  const store = createPinia()
  setActivePinia(store)
  const { hash } = location
  window.shellHost?.writeShareObject({ startSensor: true })
  putRootClasses()
  setStockColor()
  listenToPresses()
  listenToWindows()
  keepTokenFresh()
  if ($env.edition.endsIdleLogins) tellClicks()

  void loadBrokerInfo()
  void followPublicAddress()
  const switches = loadFunctionSwitches()

  const hasUser = ($bus.isLogin || $env.isQuelvar) && !WITHOUT_USER.includes(hash)
  const app = createApp(AppRoot).use(store)
  setUpControlKit(app)
  const router = createAppRouter(() => session)
  // Nobody waits for a server before he may type his name.
  let session: Promise<unknown> = hasUser ? Promise.all([switches, loadUser(router)]) : Promise.resolve()
  watch(
    () => $bus.appType,
    () => {
      if (!$bus.isLogin) return
      // The customer of another broker has logged in.
      void loadBrokerInfo()
      session = loadFunctionSwitches()
    },
  )
  app.use(router).mount('#app')
  // What fails is loaded again when it is needed.
  if ($env.isWeb && !$env.isQuelvar && !$bus.isLogin) loadMainWindow(router).catch(() => {})
}

async function loadUser({ resolve, options }: Router) {
  // A small window takes no real-time quotes that the user has left to another device.
  const activateToken = $env.isQuelvar || hasFrame(resolve(options.history.location))
  const { beginWithUser } = await import('../net/user/userInfo')
  await beginWithUser({ activateToken })
}
