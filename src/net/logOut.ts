import { $bus } from '../core/bus'
import { storage } from '../core/storage'
import { waitAtMost } from '../core/timing'
import { tradeApi } from './tradeApi'

/** The user wants to see himself logged out; the servers may be slow. */
const PATIENCE = 2_000

/** Ends the session at the servers, and here whatever they say. */
export async function logOut(options?: { exitProgram: boolean }) {
  await waitAtMost(
    PATIENCE,
    tradeApi.logout().catch(() => {}),
  )
  $bus.clearUserInfo(options)
  storage.setItem('optionalVersion', '0')
  storage.removeItem('optionalGroupList')
}
