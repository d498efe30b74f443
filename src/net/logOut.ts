import { $bus } from '../core/bus'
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
  localStorage.setItem('optionalVersion', '0')
  localStorage.removeItem('optionalGroupList')
  $bus.clearUserInfo(options)
}
