import { $bus } from './bus'
import { uuid } from './identifiers'
import { $settingsStore } from './settings'
import { storedLogin, storeLogin } from './storedLogin'

/**
 * Token of a login that still lacks a step, such as a second factor. Only this window knows it, and it goes with the
 * window: no restart skips the step, and no other window acts for the user before.
 */
let unfinished: string | undefined

/** What authorises the requests of this window. */
export const loginToken = () => unfinished ?? $settingsStore.getSecret('secret-auth') ?? ''

/** For the steps between a right password and the main window. */
export function holdUnfinishedToken(token = '') {
  unfinished = token
}

export function dropUnfinishedToken() {
  unfinished = undefined
}

/** Of the login for which this window acts: it has begun with it, or made it. */
let ownLogin = storedLogin().id

/** Nobody has logged out in another window, or in as someone else or to another account. */
export const isOwnLogin = () => loginToken() !== '' && storedLogin().id === ownLogin

/** Begins the session of this window, and of all that open from now on, for the user that `$bus` names. */
export function storeFinishedToken(token: string) {
  dropUnfinishedToken()
  // Should the new user's record or watch list not load, nobody must see that of the user before him.
  for (const key of ['userInfoAggregation', 'selfStock']) $settingsStore.remove(key)
  $settingsStore.putSecret('secret-auth', token)
  ownLogin = uuid()
  storeLogin({ id: ownLogin, uuid: $bus.uuid })
  $bus.token = token
}

/** Takes back a login that leads nowhere. */
export function dropFinishedToken() {
  for (const key of ['secret-auth', 'login']) $settingsStore.remove(key)
  $bus.token = ''
  $bus.uuid = ''
}
