import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { loginToken } from '../core/loginToken'
import { $settingsStore } from '../core/settings'
import { initPreAfterSession } from '../core/usSession'
import { followGreyList } from './greyList'
import { refreshAllKlineServices } from './klineService'
import { quoteLevelsOf } from './quoteLevels'
import { renewAllQuoteRefreshers } from './quoteRefresher'
import type { UserRecord } from './trade/userApi'
import { tradeApi } from './tradeApi'

const FIVE_MINUTES = 300_000
/** The last record of the user, for when the servers cannot be reached. */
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
  'userQuotaInfo',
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

/**
 * Fills the session state with what the servers know of the logged-in user. `activateToken` takes the
 * real-time quotes to this machine. Never fails: without an answer the last record serves.
 */
export async function initUserInfoByToken({ activateToken = false } = {}) {
  try {
    const user = await fetchUser(activateToken).catch(readLastRecord)
    Object.assign($bus, Object.fromEntries(COPIED_FIELDS.map((field) => [field, user[field]])))
    $bus.accountStatusInfoList = user.accountStatusInfoList ?? []
    $bus.userClientInfolist = user.userClientInfolist ?? []
    $bus.isInstitutionalMa = false
    Object.assign($bus, quoteLevelsOf(user))
    followGreyList()
    initPreAfterSession()
    watchQuoteRights()
  } catch (error) {
    console.log('====>initUserInfoByToken', error)
  }
}

async function fetchUser(activateToken: boolean): Promise<UserRecord> {
  if ($env.isQuelvar) {
    const user = await tradeApi.zvUserInfo({ activateToken, ...zvLevels(activateToken) })
    if (activateToken) $bus.zvQuoteKicked = 0
    return { ...user, openedAccount: true }
  }
  const token = loginToken()
  const user = await tradeApi.getCurrentUser({ activateToken })
  // After a switch of accounts meanwhile, this is the record of the wrong one.
  if (token !== loginToken()) return fetchUser(activateToken)
  // It holds the quote token.
  $settingsStore.putSecret(LAST_RECORD, JSON.stringify(user))
  return user
}

function readLastRecord(failure: unknown): UserRecord {
  const record = $settingsStore.getSecret(LAST_RECORD)
  if (!record) throw failure
  return JSON.parse(record)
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
const otherWindows = new BroadcastChannel('quoteRights')

/** Every quote and chart of all windows goes on with the rights that this device has now. */
export async function changeQuoteRights(change: RightsChange, options?: { activateToken: boolean }) {
  await followQuoteRights(change, options)
  otherWindows.postMessage(change)
}

/** One after the other: what was known before the quotes came back must not be read after it. */
let reading = Promise.resolve()

async function followQuoteRights(change: RightsChange, options?: { activateToken: boolean }) {
  await (reading = reading.then(() => initUserInfoByToken(options)))
  if (change === 'quote-level-to-real-time') $bus.showQuoteDialog = false
  renewAllQuoteRefreshers()
  refreshAllKlineServices()
  $bus.$emit(change)
}

let watch: ReturnType<typeof setInterval> | undefined

/** Offers to take the real-time quotes back when they have gone to another device; once they are back, shows them. */
function watchQuoteRights() {
  otherWindows.onmessage = ({ data }: MessageEvent<RightsChange>) => void followQuoteRights(data)
  watch ??= setInterval(async () => {
    if (!hasLostRights()) return
    try {
      const rights = $env.isQuelvar
        ? await tradeApi.zvUserInfo(zvLevels())
        : await tradeApi.getUserQuotationInfoNew({ device: 1 })
      Object.assign($bus, quoteLevelsOf(rights))
      if (hasLostRights()) {
        $bus.showQuoteDialog = true
      } else {
        renewAllQuoteRefreshers()
        refreshAllKlineServices()
      }
    } catch (error) {
      console.log('行情权限轮询失败', error)
    }
  }, FIVE_MINUTES)
}

function hasLostRights(): boolean {
  const isBelow = (level = NaN, highest = NaN) => level < highest
  return (
    isBelow($bus.hkQuoteLevel, $bus.hkQuoteLevelHighest) ||
    isBelow($bus.usQuoteLevel, $bus.usQuoteLevelHighest) ||
    isBelow($bus.usoQuoteLevel, $bus.usoQuoteLevelHighest) ||
    isBelow($bus.usaThreeQuoteLevel, $bus.usaThreeQuoteLevelHighest)
  )
}
