import { $bus } from './bus'
import { $settingsStore } from './settings'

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

/** Begins the session of this window, and of all that open from now on. */
export function storeFinishedToken(token: string) {
  dropUnfinishedToken()
  // Should the new user's record or watch list not load, nobody must see that of the user before him.
  for (const key of ['userInfoAggregation', 'selfStock']) $settingsStore.remove(key)
  $settingsStore.putSecret('secret-auth', token)
  $bus.token = token
}

/** Takes back a login that leads nowhere. */
export function dropFinishedToken() {
  $settingsStore.remove('secret-auth')
  $bus.token = ''
  $bus.uuid = ''
}
