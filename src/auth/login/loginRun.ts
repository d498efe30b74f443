import { $env } from '../../core/environment/env'
import { loginToken } from '../../core/session/loginToken'
import { storedLogin } from '../../core/settings/storedLogin'
import type { RequestConfig } from '../../net/http/httpClient'

/** One login, from the press of its button to the main window. What it learns on the way counts for it alone. */
export class LoginRun {
  /** Of the broker whose customer logs in. */
  appType: number | string = $env.appType
  /** Authorises the steps that are still missing, such as a second factor: no restart skips one. */
  token = ''
  /** When the user last acted for this login: he pressed its button, or answered a question on the way. */
  meantAt = Date.now()

  /** The signal comes when the user turns to another way of logging in, or to another account. */
  constructor(private readonly signal: AbortSignal) {}

  /** An answer may already have been on its way by then. */
  get isGivenUp(): boolean {
    return this.signal.aborted
  }

  /** In another tab the user is logged in, and has acted for that login later than for this one. */
  get isOvertaken(): boolean {
    return loginToken() !== '' && (storedLogin().meantAt ?? 0) > this.meantAt
  }

  /** The user has answered a question of this login. */
  takeAnswer() {
    this.meantAt = Date.now()
  }

  /** For all calls of this login. */
  get request(): RequestConfig {
    const { signal, token, appType } = this
    return { signal, headers: { 'X-Type': appType, ...(token && { Authorization: token }) } }
  }
}
