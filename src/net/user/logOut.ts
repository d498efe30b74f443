import { $bus } from '../../core/session/bus'
import { storage } from '../../core/platform/storage'
import { waitAtMost } from '../../core/timing'
import { tradeApi } from '../trade/tradeApi'

/** The user wants to see himself logged out; the servers may be slow. */
const PATIENCE = 2_000

/** Ends the session at the servers, and here whatever they say. */
export async function logOut(options?: { exitProgram: boolean }) {
  await waitAtMost(
    PATIENCE,
    tradeApi.logout().catch(() => {}),
  )
  endSession(options)
}

/** For a login that the servers have ended themselves. Whatever else fails here, it is gone from this machine. */
export function endSession(options?: { exitProgram: boolean }) {
  $bus.clearUserInfo(options)
  storage.setItem('optionalVersion', '0')
  storage.removeItem('optionalGroupList')
}
