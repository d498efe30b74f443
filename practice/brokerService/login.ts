import { clientInfo, phoneOf, statusBits, type Broker } from '../broker/broker'
import { CodeUse } from '../broker/codes'
import { refuse } from '../broker/refusals'
import type { Client, FundAccount, SecondFactor, User } from '../broker/users'
import type { Call, Service } from '../service'
import { deviceOf, secret } from './request'

/** Whom a login is for, and among which clients the user may choose. */
interface Target {
  user: User
  clients: Client[]
  client?: Client
  account?: FundAccount
}

export const login = (broker: Broker): Service => ({
  'POST /api/user/login-phone-pwd/v1'(call) {
    const { areaCode, userType, clientId } = call.params
    const user = broker.findByPhone(areaCode, secret(call, 'phoneNumber'), userType)
    if (!user?.loginPassword || user.loginPassword !== secret(call, 'password')) throw refuse('wrongLogin')

    const { clients } = user
    const client = clients.length > 1 ? clients.find((one) => one.clientId === clientId) : clients[0]
    requireSecondFactor(broker, call, { user, clients, client })
    if (!client && clients.length) throw challenge({ user, clients })
    user.knownDevices?.push(deviceOf(call))
    return loginResult(broker, call, { user, clients, client })
  },

  'POST /api/user/login-security-account/v1'(call) {
    const { user, client, account } = broker.findAccount(call.params.account)
    if (client.password !== secret(call, 'password')) throw refuse('wrongLogin')

    const target = { user, clients: [client], client, account }
    requireSecondFactor(broker, call, target)
    if (client.mustChangePassword) throw refuse('changePassword')
    user.knownDevices?.push(deviceOf(call))
    return loginResult(broker, call, target)
  },
})

/** What every kind of login answers. */
export function loginResult(broker: Broker, call: Call, { user, clients, client, account }: Target) {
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

function requireSecondFactor(broker: Broker, call: Call, target: Target) {
  const { user, client } = target
  const { otpType, otpCode } = call.params
  if (!user.secondFactors.length) return
  if (!otpCode) throw challenge(target, user.secondFactors)

  if (!user.secondFactors.includes(otpType as SecondFactor)) throw refuse('wrongCode')
  if (otpType === 'SMS') broker.codes.check(CodeUse.smsFactor, phoneOf(user), otpCode)
  else if (otpType === 'EMAIL') broker.codes.check(CodeUse.emailFactor, client?.email ?? '', otpCode)
  else broker.codes.check(CodeUse.token, phoneOf(user), otpCode)
}

/** The password is right, but a second factor or the choice of a client is missing. */
function challenge({ user, clients }: Target, otpTypes: SecondFactor[] = []) {
  return refuse('moreNeeded', {
    needOtpAuth: otpTypes.length > 0,
    otpTypes,
    areaCode: user.areaCode,
    phoneNumber: user.phoneNumber,
    userType: user.userType,
    userClientInfolist: clients.map(clientInfo),
    nickname: user.nickname,
    token: '',
  })
}
