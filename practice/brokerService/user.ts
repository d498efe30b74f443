/*
 * Serves the record of the logged-in user, his quote rights, a few settings and confirmations, and
 * the layouts of his workspace. Settings are written straight to the user object that the session
 * holds, so other sessions with the same object see them. Quote rights depend on the device as
 * well: a request first makes its claim and then reads what is in force.
 */
import type { Text } from '../../src/core/texts/texts'
import type { LayoutConfigEntry, QuotationInfos, UserRecord } from '../../src/net/trade/userApi'
import { clientInfo, statusBits, type Broker } from '../broker/broker'
import type { Products } from '../broker/quoteRights'
import { deviceOf, loggedIn } from '../broker/request'
import type { Session } from '../broker/sessions'
import { Confirmed } from '../broker/users'
import { inLanguage, type Call, type Service } from '../service'

/** The record of the logged-in user and his quote rights. */
export const user = (broker: Broker): Service => ({
  'GET /api/user/get-current-user/v1': loggedIn(broker, (session, call) =>
    userRecord(broker, session, call, call.params.activateToken === 'true'),
  ),

  'POST /api/user/get-user-quotation-info-new/v3': loggedIn(broker, (session, call) => {
    // The false means that asking for the rights does not draw real-time quotes to this device.
    // The claim is still made before the rights are read.
    broker.quoteRights.claim(session.user, deviceOf(call), false)
    return quoteRightsOf(broker, session, call)
  }),

  'POST /api/user/modify-user-config/v1': loggedIn(broker, ({ user }, { params }) => {
    // The time is in minutes. A missing or unreadable value becomes NaN, which is not greater than
    // 0, so it leaves the setting alone, as do zero and negative numbers.
    const minutes = Number(params.tradeUnlockTime)
    if (minutes > 0) user.tradeUnlockTime = minutes
  }),

  'POST /api/user/hidden-risk-autograph/v1': loggedIn(broker, ({ user }) => {
    // Confirmations share one number, a bit for each. Setting the bit with |= keeps those given
    // earlier, and confirming twice changes nothing.
    user.confirmed |= Confirmed.greyMarket
  }),
  'GET /api/user/get-open-account-job-status/v1': loggedIn(broker, (_session, { headers }) =>
    jobs.map(({ name, isEmployed }, i) => ({
      jobStatus: i + 1,
      jobStatusName: inLanguage(name, headers),
      isEmployed,
    })),
  ),
  'POST /api/user/save-cust-us-stock-market-statement/v1': loggedIn(broker, ({ user }) => {
    user.confirmed |= Confirmed.usStatement
  }),

  /** The trade workspace of a user, in parts that only the client understands. */
  'GET /api/user/pc-home-layout-config-list/v1': loggedIn(broker, ({ user }, { params }) =>
    user.layouts.filter(({ type }) => type === Number(params.type)),
  ),
  'POST /api/user/config-pc-home-layout/v1': loggedIn(broker, ({ user }, { params }) => {
    // Takes the values whatever their keys, so a list sent as the body works as well as an object.
    const entries = Object.values(params) as LayoutConfigEntry[]
    // Entries replace stored ones of the same type, and other types stay. With types 1 and 2
    // stored, sending 2 and 3 leaves the old 1, the new 2 and the new 3. An entry can't be deleted
    // this way.
    user.layouts = [
      ...user.layouts.filter((old) => !entries.some(({ type }) => type === old.type)),
      ...entries,
    ]
  }),
})

/**
 * The place in this list is the number that clients get, counted from 1: a student is 3. Add new
 * jobs at the end, since inserting one would shift the numbers after it.
 */
const jobs: { name: Text; isEmployed: boolean }[] = [
  { name: ['受雇', '受僱', 'Employed'], isEmployed: true },
  { name: ['自雇', '自僱', 'Self-employed'], isEmployed: true },
  { name: ['学生', '學生', 'Student'], isEmployed: false },
  { name: ['退休', '退休', 'Retired'], isEmployed: false },
  { name: ['待业', '待業', 'Unemployed'], isEmployed: false },
]

/** All that a client knows of its user. `takesQuotes`: real-time quotes come to this device. */
export function userRecord(broker: Broker, session: Session, call: Call, takesQuotes: boolean): UserRecord {
  // A user may have no client or account yet. The record then carries empty texts and an empty
  // list for them, and an authStatus of false.
  const { user, client, account } = session
  const device = deviceOf(call)
  // Must come before the token and the quote rights are read below, so that the record tells the
  // state after this claim.
  broker.quoteRights.claim(user, device, takesQuotes)
  // The client learns whether a trade password exists, not the password itself. The fields of
  // quoteRightsOf are spread in last, so the record includes the same rights that the separate
  // request gives.
  return {
    uuid: user.uuid,
    marloeNo: user.uuid,
    areaCode: user.areaCode,
    phoneNumber: user.phoneNumber,
    email: user.email,
    userType: user.userType,
    nickname: user.nickname,
    avatar: '',
    extendStatusBit: statusBits(user),

    openedAccount: user.clients.length > 0,
    clientId: client?.clientId ?? '',
    userClientInfolist: user.clients.map(clientInfo),
    fundAccount: account?.fundAccount ?? '',
    accountStatusInfoList: (client?.accounts ?? []).map(({ fundAccount, accountType, authStatus }) => ({
      fundAccount,
      accountType,
      authStatus,
    })),
    authMode: user.loginUserId ? 'user' : 'client',
    loginUserId: user.loginUserId,
    authStatus: account?.authStatus ?? false,
    tradePassword: user.tradePassword !== '',
    tradeUnlockTime: user.tradeUnlockTime,

    userQuotaInfo: broker.quoteRights.tokenFor(user, device),
    ...quoteRightsOf(broker, session, call),
  }
}

/**
 * Gives both what is in force on this device and the best that the user has, so a client can tell
 * that better quotes are in use elsewhere.
 */
function quoteRightsOf(broker: Broker, { user }: Session, call: Call): QuotationInfos {
  const { inForce, best } = broker.quoteRights.of(user, deviceOf(call))
  // Rebuilds each market's product with its short name in the language of the request. It copies
  // the product instead of writing to it, because the original must keep its name in all languages
  // for later requests.
  const named = (products: Products) =>
    Object.fromEntries(
      Object.entries(products).map(([market, product]) => [
        market,
        { ...product, shorterName: inLanguage(product.shorterName, call.headers) },
      ]),
    )
  return { quotationInfos: named(inForce), highestQuotationInfos: named(best) }
}
