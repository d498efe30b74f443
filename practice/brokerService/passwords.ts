/*
 * Checks and changes two separate passwords: the login password kept on the user, and the account
 * password kept on the client. A new login password has to pass requireGoodPassword and takes the
 * old password or a code as proof. An account password is either chosen by its holder, through
 * changeAccountPassword, or drawn at random and delivered by email.
 */
import { randomInt } from 'node:crypto'
import { phoneOf, type Broker } from '../broker/broker'
import { CodeUse } from '../broker/codes'
import { requireGoodPassword } from '../broker/passwordRules'
import { refuse } from '../broker/refusals'
import type { Client } from '../broker/users'
import type { Service } from '../service'
import { loggedIn, secret } from '../broker/request'

/** The password of a phone login, and the one of a securities account. */
export const passwords = (broker: Broker): Service => {
  function mailNewPassword(client: Client) {
    // The upper bound of randomInt is exclusive, so the number runs from 100000 to 999999 and
    // always has six digits. With the prefix that makes nine characters, above the minimum of six
    // in changeAccountPassword.
    client.password = `new${randomInt(100_000, 1_000_000)}`
    broker.deliver(client.email, `the new password of account ${client.clientId} is ${client.password}`)
  }

  return {
    'POST /api/user/verify-login-password/v1': loggedIn(
      broker,
      ({ user, device }, call) => {
        if (user.loginPassword !== secret(call, 'password')) throw refuse('wrongPassword')
        // Reached only after the password matched, so a wrong one does not make the device known.
        user.knownDevices?.add(device)
      },
      { onNewDevice: true },
    ),

    /** The first one: the code of the SMS login stands for the old one. */
    'POST /api/user/set-login-password/v1': loggedIn(broker, ({ user }, call) => {
      const password = secret(call, 'password')
      // The password is judged before the code is spent, so that one that is too weak does not
      // cost the user the code.
      requireGoodPassword(password)
      broker.codes.spend(CodeUse.login, phoneOf(user), call.params.phoneCaptcha)
      user.loginPassword = password
    }),

    'POST /api/user/update-login-password/v1': loggedIn(broker, ({ user }, call) => {
      if (user.loginPassword !== secret(call, 'oldPassword')) throw refuse('wrongPassword')
      const password = secret(call, 'password')
      requireGoodPassword(password)
      user.loginPassword = password
    }),

    'POST /api/user/reset-login-password/v1'(call) {
      const { areaCode, userType, phoneCaptcha } = call.params
      const user = broker.findByPhone(areaCode, secret(call, 'phoneNumber'), userType)
      if (!user) throw refuse('unknownPhone')
      const password = secret(call, 'password')
      requireGoodPassword(password)
      broker.codes.spend(CodeUse.resetPassword, phoneOf(user), phoneCaptcha)
      user.loginPassword = password
    },

    'POST /api/user/account-password-reset/v1'({ params }) {
      const { user, client } = broker.findAccount(params.account)
      // The code is spent for the place it belongs to: captchaType 2 means the client's email, and
      // anything else, even a missing value, the user's phone.
      const to = Number(params.captchaType) === 2 ? client.email : phoneOf(user)
      broker.codes.spend(CodeUse.accountReset, to, params.captcha)
      mailNewPassword(client)
    },

    'POST /api/user/forget-trade-password/v1': loggedIn(broker, ({ client }) => {
      if (!client) throw refuse('unknownAccount')
      mailNewPassword(client)
    }),

    /** Before a login that demands a new password, hence without one. */
    'PUT /api/account/update-trade-password-direct/v1'(call) {
      const { client } = broker.findAccount(call.params.account)
      changeAccountPassword(client, secret(call, 'oldPassword'), secret(call, 'password'))
    },
    'PUT /api/account/update-trade-password/v1': loggedIn(broker, ({ client }, call) => {
      if (!client) throw refuse('unknownAccount')
      changeAccountPassword(client, secret(call, 'oldPassword'), secret(call, 'password'))
    }),
  }
}

function changeAccountPassword(client: Client, old: string, password: string) {
  if (client.password !== old) throw refuse('wrongAccountPassword')
  if (password.length < 6) throw refuse('shortPassword')
  // Both checks above throw first, so a refused change leaves the client as it was. The demand for
  // a new password ends in the same step that meets it.
  Object.assign(client, { password, mustChangePassword: false })
}
