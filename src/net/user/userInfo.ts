import { openChannel } from '../../core/windows/betweenWindows'
import { $bus } from '../../core/session/bus'
import { json } from '../../core/checked'
import { $env } from '../../core/environment/env'
import { loginToken } from '../../core/session/loginToken'
import { $settingsStore } from '../../core/settings/settings'
import { PATIENCE, wait, waitAtMost } from '../../core/timing'
import { initPreAfterSession } from '../../core/session/usSession'
import { untilAnswered } from '../http/again'
import { followGreyList } from '../quotes/greyList'
import { refreshAllKlineServices } from '../quotes/klineService'
import { quoteLevelsOf } from '../quotes/quoteLevels'
import { renewAllQuoteRefreshers } from '../quotes/quoteRefresher'
import { userRecord, type UserRecord } from '../trade/userApi'
import { tradeApi } from '../trade/tradeApi'

const FIVE_MINUTES = 300_000
/** From a failure to the next question who the user is. */
const AGAIN = 5_000
/** The last record of the user, with which a window begins. */
const LAST_RECORD = 'userInfoAggregation'

const COPIED_FIELDS = [
  'uuid',
  'marloeNo',
  'userType',
  'nickname',
  'avatar',
  'areaCode',
  'phoneNumber',
  'email',
  'extendStatusBit',
  'quotationInfos',
  'highestQuotationInfos',
  'openedAccount',
  'clientId',
  'fundAccount',
  'authMode',
  'authStatus',
  'loginUserId',
  'tradePassword',
  'tradeUnlockTime',
] as const satisfies (keyof UserRecord)[]

interface Options {
  /** Takes the real-time quotes to this machine. */
  activateToken?: boolean
}

/** For a window that opens: the last record of its user serves until the servers answer. Only without one it waits. */
export async function beginWithUser(options?: Options) {
  followGreyList()
  watchQuoteRights()
  const record = readLastRecord()
  if (record) takeUser(record)
  const answer = initUserInfoByToken(options)
  if (!record) await waitAtMost(PATIENCE, answer)
}

const readLastRecord = () => json(userRecord)($settingsStore.getSecret(LAST_RECORD))

let nextTry: ReturnType<typeof setTimeout> | undefined
/** The options of the question that was asked last. */
let newest: Options

/**
 * Fills the session state with what the servers know of the logged-in user. Never fails: without an answer everything
 * stays as it is, and they are asked again until they answer.
 */
export async function initUserInfoByToken(options: Options = {}) {
  newest = options
  clearTimeout(nextTry)
  try {
    const hasNews = takeUser(await fetchUser(options))
    // Where the window has begun with the last record and nothing is new, its quotes are the right ones.
    if (hasNews || $bus.isUserConfirmed) renewQuotes()
    $bus.isUserConfirmed = true
  } catch (error) {
    console.log('====>initUserInfoByToken', error)
    if (newest === options && ($bus.isLogin || $env.isQuelvar))
      nextTry = setTimeout(() => initUserInfoByToken(options), AGAIN)
  }
}

/** Tells whether other quotes than before are due to the user. */
function takeUser(user: UserRecord): boolean {
  const rights = { userQuotaInfo: user.userQuotaInfo ?? '', ...quoteLevelsOf(user) }
  const hasNews = Object.entries(rights).some(([name, value]) => $bus[name as keyof typeof rights] !== value)
  Object.assign($bus, Object.fromEntries(COPIED_FIELDS.map((field) => [field, user[field]])), rights)
  $bus.accountStatusInfoList = user.accountStatusInfoList ?? []
  $bus.userClientInfolist = user.userClientInfolist ?? []
  $bus.isInstitutionalMa = false
  if (hasNews) initPreAfterSession()
  return hasNews
}

function renewQuotes() {
  renewAllQuoteRefreshers()
  refreshAllKlineServices()
}

async function fetchUser({ activateToken = false }: Options): Promise<UserRecord> {
  if ($env.isQuelvar) {
    const user = await tradeApi.zvUserInfo({ activateToken, ...zvLevels(activateToken) })
    if (activateToken) $bus.zvQuoteKicked = 0
    return { ...user, openedAccount: true }
  }
  const token = loginToken()
  const user = await tradeApi.getCurrentUser({ activateToken })
  // After a switch of accounts meanwhile, this is the record of the wrong one.
  if (token !== loginToken()) return fetchUser({ activateToken })
  // It holds the quote token.
  $settingsStore.putSecret(LAST_RECORD, JSON.stringify(user))
  return user
}

/** The US quotes that the hosting page allows; none while another device has them. */
function zvLevels(activateToken = false) {
  const isKicked = $bus.zvQuoteKicked && !activateToken
  return {
    usLevel: isKicked ? 0 : $bus.zvUsLevel,
    usoLevel: isKicked ? 0 : $bus.zvUsoLevel,
    userLevel: $bus.zvUserLevel,
  }
}

/** How the rights to real-time quotes have changed: gone to another device, or back on this one. */
type RightsChange = 'quote-kicked' | 'quote-level-to-real-time'

/** The other windows that show quotes. Only the main window asks the user, and so it tells them. */
const otherWindows = openChannel('quoteRights')

/** Every quote and chart of all windows goes on with the rights that this device has now. */
export async function changeQuoteRights(change: RightsChange, options?: Options) {
  await followQuoteRights(change, options)
  otherWindows.postMessage(change)
}

/** One after the other: what was known before the quotes came back must not be read after it. */
let reading = Promise.resolve()

async function followQuoteRights(change: RightsChange, options?: Options) {
  await (reading = reading.then(() => initUserInfoByToken(options)))
  if (change === 'quote-level-to-real-time') $bus.showQuoteDialog = false
  $bus.$emit(change)
}

let isWatching = false

/** Offers to take the real-time quotes back when they have gone to another device; once they are back, shows them. */
function watchQuoteRights() {
  otherWindows.onmessage = ({ data }: MessageEvent<RightsChange>) => void followQuoteRights(data)
  if (!isWatching) void lookAfterRights()
  isWatching = true
}

async function lookAfterRights() {
  for (;;) {
    await wait(FIVE_MINUTES)
    const rights = await untilAnswered(askRights, hasLostRights)
    if (!rights) continue
    Object.assign($bus, quoteLevelsOf(rights))
    if (hasLostRights()) $bus.showQuoteDialog = true
    else renewQuotes()
  }
}

const askRights = () =>
  $env.isQuelvar ? tradeApi.zvUserInfo(zvLevels()) : tradeApi.getUserQuotationInfoNew({ device: 1 })

function hasLostRights(): boolean {
  const isBelow = (level = NaN, highest = NaN) => level < highest
  return (
    isBelow($bus.hkQuoteLevel, $bus.hkQuoteLevelHighest) ||
    isBelow($bus.usQuoteLevel, $bus.usQuoteLevelHighest) ||
    isBelow($bus.usoQuoteLevel, $bus.usoQuoteLevelHighest) ||
    isBelow($bus.usaThreeQuoteLevel, $bus.usaThreeQuoteLevelHighest)
  )
}
