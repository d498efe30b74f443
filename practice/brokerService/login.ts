/*
 * Proves who a user is and opens sessions for him. Each login route gathers a Target, that is the
 * user, his clients and perhaps the chosen client and account, and passes it through its checks to
 * welcome, which sends a reminder and has loginResult open the session. Checks end a login by
 * throwing, so their order decides what the caller learns first. Where the password is right but
 * something is missing, the refusal itself carries the data for the next attempt.
 */
import type { LoginResult, OtpChallenge, OtpType } from '../../src/net/trade/loginApi'
import { clientInfo, phoneOf, statusBits, type Broker } from '../broker/broker'
import { CodeUse } from '../broker/codes'
import { refuse } from '../broker/refusals'
import { makeToken } from '../broker/tokens'
import type { Client, FundAccount, User } from '../broker/users'
import type { Call, Service } from '../service'
import { deviceOf, loggedIn, secret } from '../broker/request'

/** Whom a login is for, and among which clients the user may choose. */
interface Target {
  /**
   * Without a client the session belongs to the user alone. Without an account it starts on the
   * client's first one.
   */
  user: User
  clients: Client[]
  client?: Client
  account?: FundAccount
}

export const login = (broker: Broker): Service => ({
  'GET /api/user/new-check-phone/v1'(call) {
    const phoneNumber = secret(call, 'phoneNumber')
    const found = broker.users.filter(
      (user) => user.areaCode === call.params.areaCode && user.phoneNumber === phoneNumber,
    )
    const [first] = found
    // A user with no appType of his own belongs to the site that asks, and an unknown number gives
    // 0. A device is new only if the user keeps a list of devices and it is not on it; without a
    // list, none is.
    return {
      brokerId: first ? (first.appType ?? Number(call.headers['x-type'])) : 0,
      list: found.map(({ userType, knownDevices }) => ({
        userType,
        isNewDevice: knownDevices?.has(deviceOf(call)) === false,
      })),
    }
  },

  'POST /api/user/captcha/login/v1'(call) {
    const { areaCode, userType, captcha } = call.params
    const user = broker.findByPhone(areaCode, secret(call, 'phoneNumber'), userType)
    if (!user) throw refuse('unknownPhone')
    // Without a login password, the code is needed once more to set one.
    broker.codes[user.loginPassword ? 'spend' : 'check'](CodeUse.login, phoneOf(user), captcha)
    // Takes the first client without asking, and does not add the device to the known ones: a code
    // alone does not make a device known.
    return welcome(broker, call, { user, clients: user.clients, client: user.clients[0] })
  },

  'POST /api/user/login-phone-pwd/v1'(call) {
    const { areaCode, userType, clientId } = call.params
    const user = broker.findByPhone(areaCode, secret(call, 'phoneNumber'), userType)
    // An unknown number, a user without a login password and a wrong password get the same
    // refusal, so the answer does not tell which it was.
    if (!user?.loginPassword || user.loginPassword !== secret(call, 'password')) throw refuse('wrongLogin')

    const { clients } = user
    // With several clients the call must name one, or client stays undefined. A sole client is
    // taken whatever the call names.
    const client = clients.length > 1 ? clients.find((one) => one.clientId === clientId) : clients[0]
    requireSecondFactor(broker, call, { user, clients, client })
    // Asked after the second factor, so that the factor is demanded first. A user without any
    // clients passes and gets a session without one.
    if (!client && clients.length) throw challenge({ user, clients })
    // Only now is everything proven; adding the device earlier would make it known after a failed
    // attempt.
    user.knownDevices?.add(deviceOf(call))
    return welcome(broker, call, { user, clients, client })
  },

  'POST /api/user/login-security-account/v1'(call) {
    const { user, client, account } = broker.findAccount(call.params.account, 'wrongLogin')
    if (client.password !== secret(call, 'password')) throw refuse('wrongLogin')

    // The number has already settled the client, so only this one is offered and no choice is
    // asked.
    const target = { user, clients: [client], client, account }
    requireSecondFactor(broker, call, target)
    // Comes after the password and the second factor, so only someone who passed both learns that
    // the password must change. No session is opened and the device stays unknown.
    if (client.mustChangePassword) throw refuse('changePassword')
    user.knownDevices?.add(deviceOf(call))
    return welcome(broker, call, target)
  },

  'POST /api/user/switchClientId/v1': loggedIn(broker, ({ user }, call) => {
    // Searches the user's own clients only, so nobody can switch to another user's. The switch
    // opens a new session by loginResult and skips the reminder, since nobody has logged in anew.
    const client = user.clients.find(({ clientId }) => clientId === call.params.clientId)
    if (!client) throw refuse('unknownAccount')
    return loginResult(broker, call, { user, clients: user.clients, client })
  }),

  'POST /api/user/refreshToken/v1': loggedIn(broker, (session) => ({ token: broker.sessions.open(session) })),
  'GET /api/user/get-token-key/v1': loggedIn(broker, (session) => broker.sessions.makeKey(session)),
  'POST /api/user/get-session-key/v1': loggedIn(broker, (session) => ({
    clientId: session.client?.clientId ?? '',
    sessionKey: broker.sessions.makeKey(session),
  })),
  'GET /api/user/logout/v1': loggedIn(
    broker,
    (session) => {
      // Besides the session, the quote rights held by this user on this device are given back, so
      // that another device can take them.
      broker.sessions.end(session)
      broker.quoteRights.release(session.user, session.device)
    },
    { onNewDevice: true },
  ),
})

function welcome(broker: Broker, call: Call, target: Target) {
  broker.remind(
    target.user,
    ['登录提醒', '登錄提醒', 'Login'],
    [
      '您的账号刚刚登录。如非本人操作，请立即修改密码。',
      '您的賬號剛剛登錄。如非本人操作，請立即修改密碼。',
      'Your account has just logged in. If this was not you, change your password at once.',
    ],
  )
  return loginResult(broker, call, target)
}

function loginResult(broker: Broker, call: Call, { user, clients, client, account }: Target): LoginResult {
  // Each call opens another session, so it must run only after all checks have passed. Without a
  // named account the client's first is used.
  return {
    token: broker.sessions.open({
      user,
      client,
      account: account ?? client?.accounts[0],
      device: deviceOf(call),
    }),
    uuid: Number(user.uuid),
    uuidStr: user.uuid,
    nickname: user.nickname,
    clientId: client?.clientId ?? '',
    userClientInfolist: clients.map(clientInfo),
    extendStatusBit: statusBits(user),
  }
}

/**
 * Returns if the user has no second factor or has given a valid one, and throws otherwise. It must
 * run after the password check, because the challenge reveals phone number and clients.
 */
function requireSecondFactor(broker: Broker, call: Call, target: Target) {
  const { user, client } = target
  const { otpType, otpCode } = call.params
  if (!user.secondFactors.length) return
  if (!otpCode) {
    // SMS and mail codes are requested by routes of their own, but nothing asks for a token
    // device's code, so it is created here, just before the challenge.
    if (user.secondFactors.some((factor) => factor.endsWith('TOKEN')))
      broker.codes.send(CodeUse.token, tokenOf(user))
    throw challenge(target, user.secondFactors)
  }

  // Accepts only factors set up for this user, so nobody can choose an easier one. A missing type
  // is refused here too.
  if (!user.secondFactors.includes(otpType as OtpType)) throw refuse('wrongCode')
  // The code is spent, not just checked, so it serves for one login. Use and destination must be
  // those it was sent with.
  if (otpType === 'SMS') broker.codes.spend(CodeUse.smsFactor, phoneOf(user), otpCode)
  else if (otpType === 'EMAIL') broker.codes.spend(CodeUse.emailFactor, client?.email ?? '', otpCode)
  else broker.codes.spend(CodeUse.token, tokenOf(user), otpCode)
}

/** The device in the user's hand that shows a code. */
const tokenOf = (user: User) => `token device of ${phoneOf(user)}`

/** The password is right, but a second factor or the choice of a client is missing. */
function challenge({ user, clients }: Target, otpTypes: OtpType[] = []) {
  // Built as a refusal that carries data, for the caller to throw. Without factors needOtpAuth is
  // false, and the client has only to choose among the clients listed. The token names the
  // unfinished login but opens no session.
  return refuse('moreNeeded', {
    needOtpAuth: otpTypes.length > 0,
    otpTypes,
    areaCode: user.areaCode,
    phoneNumber: user.phoneNumber,
    userType: user.userType,
    userClientInfolist: clients.map(clientInfo),
    nickname: user.nickname,
    token: makeToken({ unfinished: user.uuid }),
  } satisfies OtpChallenge)
}
