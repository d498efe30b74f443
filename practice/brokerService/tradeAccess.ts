/*
 * Serves the requests that unlock trading, set or change the trade password, and move a session to
 * another fund account. Two passwords are in play: the client's account password, which also marks
 * the account as confirmed, and the user's trade password. Locks, wrong tries and identity checks
 * are left to the broker's tradeAccess. A refusal is thrown, so the steps after a failed check do
 * not run.
 */
import { phoneOf, type Broker } from '../broker/broker'
import { CodeUse } from '../broker/codes'
import { refuse } from '../broker/refusals'
import type { Session } from '../broker/sessions'
import type { Call, Service } from '../service'
import { loggedIn, secret } from '../broker/request'

/** Fund accounts, and the passwords that unlock trading on them. */
export const tradeAccess = (broker: Broker): Service => {
  const access = broker.tradeAccess

  // Shared by three requests. A session without a client or an account is refused just like a
  // wrong password, so the caller can't tell these cases apart.
  function unlockByAccountPassword(session: Session, call: Call) {
    const { client, account } = session
    if (!client || !account || client.password !== secret(call, 'password'))
      throw refuse('wrongAccountPassword')
    // The two effects differ in reach: the mark stays on the account and later spares the password
    // when switching to it, while the unlocking is for this session.
    account.authStatus = true
    access.unlock(session)
  }

  return {
    'GET /api/user/get-trade-status/v1': loggedIn(broker, (session) => ({
      status: access.isUnlocked(session) ? 1 : 0,
    })),
    'GET /api/user/trade-logout/v1': loggedIn(broker, access.lock),

    'POST /api/account/trade-login/v1': loggedIn(broker, unlockByAccountPassword),
    'POST /api/account/check-counter-trade-pwd/v1': loggedIn(broker, unlockByAccountPassword),
    'POST /api/account/user-auth-login/v1': loggedIn(broker, (session, call) => {
      // The name must fit the session's own user before the password is looked at. This request
      // confirms a user and does not change to another.
      if (session.user.loginUserId !== call.params.userLoginId) throw refuse('wrongAccountPassword')
      unlockByAccountPassword(session, call)
    }),
    'POST /api/account/app-trade-login-2fa/v1': loggedIn(broker, (session, call) => {
      // Relies on checkPassword to throw for a wrong password. Its result is not used, so a check
      // that merely returned false would unlock trading.
      access.checkPassword(session.user, secret(call, 'appTraderPwd'))
      access.unlock(session)
    }),

    'GET /api/account/verify-identify-id/v1': loggedIn(broker, (session, { params }) =>
      access.identify(session, params.identifyId),
    ),
    'POST /api/account/app-set-trade-pwd-2fa/v1': loggedIn(broker, (session, call) => {
      // Meant for a user who has no trade password yet. With one set, the way leads through the
      // old password or through the reset, so an identity check alone can't replace it here.
      if (session.user.tradePassword) throw refuse('wrongTradePassword')
      access.requireIdentity(session)
      access.setPassword(session, secret(call, 'appTraderPwd'))
    }),
    'POST /api/account/app-modify-trade-pwd-2fa/v1': loggedIn(broker, (session, call) => {
      access.checkPassword(session.user, secret(call, 'traderPwd'))
      access.setPassword(session, secret(call, 'newTraderPwd'))
    }),
    'POST /api/account/app-forget-trade-pwd-2fa/v1': loggedIn(broker, (session, call) => {
      // The identity check stands before the spending of the code, so a request refused for lack
      // of it leaves the code usable for the next try.
      access.requireIdentity(session)
      // The password is read before the code is spent, so a failure to read it does not cost the
      // user the code.
      const password = secret(call, 'newTraderPwd')
      broker.codes.spend(CodeUse.tradePassword, phoneOf(session.user), call.params.phoneCaptcha)
      access.setPassword(session, password)
    }),

    /** An account to which the user has logged in before needs no password. */
    'POST /api/account/switch-fundAccount/v1': loggedIn(broker, (session, call) => {
      const { client } = session
      // Searches the accounts of the session's client alone, so another client's account number
      // counts as unknown.
      const account = client?.accounts.find((one) => one.fundAccount === call.params.fundAccount)
      if (!client || !account) throw refuse('unknownAccount')
      if (!account.authStatus) {
        // A missing or empty password is refused at once, without trying to decrypt it.
        if (!call.params.password || client.password !== secret(call, 'password'))
          throw refuse('wrongAccountPassword')
        account.authStatus = true
      }
      // Opens a session on a copy with the account replaced and hands out its token. The object of
      // the present session stays as it is, so the client must go on with the new token.
      return { token: broker.sessions.open({ ...session, account }) }
    }),
  }
}
