import { $bus } from '../../core/session/bus'
import { loginToken } from '../../core/session/loginToken'
import { $settingsStore } from '../../core/settings/settings'
import { storedLogin } from '../../core/settings/storedLogin'
import { storage } from '../../core/platform/storage'
import { waitAtMost } from '../../core/timing'
import { tradeApi } from '../trade/tradeApi'

/** The user wants to see himself logged out; the servers may be slow. */
const PATIENCE = 2_000

/** Ends the session at the servers, and here whatever they say. */
export async function logOut(options?: { exitProgram: boolean }) {
  const leftAt = Date.now()
  const answer = tradeApi.logout().catch(() => {})
  // The request has the token by now. A page that loads before the answer must not find it.
  $settingsStore.remove('secret-auth')
  await waitAtMost(PATIENCE, answer)
  // After a new login in another tab since then, that one stays: this page is about to follow it.
  const isOvertaken = loginToken() !== '' && (storedLogin().meantAt ?? 0) > leftAt
  if (!isOvertaken) endSession(options)
}

/** For a login that the servers have ended themselves. Whatever else fails here, it is gone from this machine. */
export function endSession(options?: { exitProgram: boolean }) {
  $bus.clearUserInfo(options)
  storage.setItem('optionalVersion', '0')
  storage.removeItem('optionalGroupList')
}
