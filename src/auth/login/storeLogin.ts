import { $bus } from '../../core/bus'
import { $settingsStore } from '../../core/settings'
import type { LoginResult } from '../../net/trade/loginApi'

/** Begins the session that a login has opened. */
export function storeLogin({ token, uuid, uuidStr }: LoginResult) {
  // Should the new user's record not load, nobody must see that of the user before him.
  $settingsStore.remove('userInfoAggregation')
  $settingsStore.putSecret('secret-auth', token)
  $bus.token = token
  $bus.uuid = uuidStr || String(uuid)
}
