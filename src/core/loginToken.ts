import { $bus } from './bus'
import { $settingsStore } from './settings'

/** Stands beside the token of a login that still lacks a step, such as a second factor. */
const UNFINISHED = 'unfinishedLogin'

/** Stores the token that authorises all requests from now on. */
export function storeToken(token = '') {
  // Should the new user's record not load, nobody must see that of the user before him.
  $settingsStore.remove('userInfoAggregation')
  $settingsStore.putSecret('secret-auth', token)
}

/** For the steps between a right password and the main window. It opens no main window. */
export function storeUnfinishedToken(token?: string) {
  $settingsStore.put(UNFINISHED, true)
  storeToken(token)
}

/** Begins the session of this window. */
export function storeFinishedToken(token: string) {
  storeToken(token)
  $settingsStore.remove(UNFINISHED)
  $bus.token = token
}

/** Gives up a login on its way. */
export function dropToken() {
  $settingsStore.remove('secret-auth')
  $settingsStore.remove(UNFINISHED)
  $bus.token = ''
  $bus.uuid = ''
}

/** After a restart in the middle of a login the user begins anew: else he would get round the missing step. */
export function dropUnfinishedToken() {
  if ($settingsStore.get(UNFINISHED)) dropToken()
}
