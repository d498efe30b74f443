import { $bus } from '../../core/bus'
import { storeFinishedToken } from '../../core/loginToken'
import type { LoginResult } from '../../net/trade/loginApi'

/** Begins the session that a login has opened. */
export function storeLogin({ token, uuid, uuidStr }: LoginResult) {
  storeFinishedToken(token)
  $bus.uuid = uuidStr || String(uuid)
}
