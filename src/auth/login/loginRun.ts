import { $env } from '../../core/env'
import { storedLogin } from '../../core/storedLogin'
import type { RequestConfig } from '../../net/httpClient'

/** One login, from the press of its button to the main window. What it learns on the way counts for it alone. */
export class LoginRun {
  /** Of the broker whose customer logs in. */
  appType: number | string = $env.appType
  /** Authorises the steps that are still missing, such as a second factor: no restart skips one. */
  token = ''

  /** Which login the other tabs acted for at that press. */
  private readonly before = storedLogin().id

  /** The signal comes when the user turns to another way of logging in, or to another account. */
  constructor(private readonly signal: AbortSignal) {}

  /** An answer may already have been on its way by then. Who has logged in in another tab meanwhile means that login. */
  get isGivenUp(): boolean {
    const { id } = storedLogin()
    return this.signal.aborted || (id !== undefined && id !== this.before)
  }

  /** For all calls of this login. */
  get request(): RequestConfig {
    const { signal, token, appType } = this
    return { signal, headers: { 'X-Type': appType, ...(token && { Authorization: token }) } }
  }
}
