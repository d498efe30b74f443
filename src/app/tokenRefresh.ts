import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { loginToken } from '../core/session/loginToken'
import { $settingsStore } from '../core/settings/settings'
import { tradeApi } from '../net/trade/tradeApi'

const DAY = 86_400_000

/** Renews the login token now and then, in whichever window is first. */
export function keepTokenFresh() {
  setTimeout(() => {
    const last = $settingsStore.get('refresh-token-time')
    if (!last || Date.now() - last >= DAY) void refreshToken()
  }, 10_000)
  setInterval(refreshToken, 2 * DAY)
}

async function refreshToken() {
  if (!$bus.isLogin || $env.isQuelvar) return
  const before = loginToken()
  try {
    const { token } = await tradeApi.refreshToken()
    // The answer must not bring back a session that has ended or changed meanwhile, here or in another window.
    if (loginToken() !== before) return
    $settingsStore.putSecret('secret-auth', token)
    $settingsStore.put('refresh-token-time', Date.now())
    $bus.token = token
  } catch (error) {
    console.error('刷新token失败', error)
  }
}
