import { $bus } from '../core/bus'
import { tradeApi } from './tradeApi'

/** The user wants to see himself logged out; the servers may be slow. */
const PATIENCE = 2_000

/** Ends the session at the servers, and here whatever they say. */
export async function logOut(options?: { exitProgram: boolean }) {
  const patience = new Promise((resolve) => setTimeout(resolve, PATIENCE))
  await Promise.race([tradeApi.logout().catch(() => {}), patience])
  localStorage.setItem('optionalVersion', '0')
  localStorage.removeItem('optionalGroupList')
  $bus.clearUserInfo(options)
}
