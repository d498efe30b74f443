import { $bus } from './bus'
import { uuid } from '../identifiers'
import { $settingsStore } from '../settings/settings'
import { storedLogin, storeLogin } from '../settings/storedLogin'

/** What authorises the requests of this window. */
export const loginToken = () => $settingsStore.getSecret('secret-auth') ?? ''

/** Of the login for which this window acts: it has begun with it, or made it. */
let ownLogin = storedLogin().id

/** Nobody has logged out in another window, or in as someone else or to another account. */
export const isOwnLogin = () => loginToken() !== '' && storedLogin().id === ownLogin

/**
 * Begins the session of this window, and of all that open from now on, for the user that `$bus` names. `meantAt`: when
 * he asked for it.
 */
export function storeFinishedToken(token: string, meantAt?: number) {
  ownLogin = storeNextLogin(token, meantAt)
  $bus.token = token
}

/**
 * Begins the session of all windows that open from now on. This one still shows the account before: it can do nothing
 * more until its page has come anew. Returns the id of the login.
 */
export function storeNextLogin(token: string, meantAt = Date.now()): string {
  // Should the new user's record or watch list not load, nobody must see that of the user before him.
  for (const key of ['userInfoAggregation', 'selfStock', 'sessionEnd']) $settingsStore.remove(key)
  const id = uuid()
  // Before the token: no other window may take that for one of its own login.
  storeLogin({ id, uuid: $bus.uuid, meantAt })
  $settingsStore.putSecret('secret-auth', token)
  return id
}

/** Takes back a login that leads nowhere. */
export function dropFinishedToken() {
  for (const key of ['secret-auth', 'login']) $settingsStore.remove(key)
  $bus.token = ''
  $bus.uuid = ''
}
