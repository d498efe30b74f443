import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { $settingsStore } from '../../core/settings/settings'
import { refreshAllKlineServices } from '../quotes/klineService'
import { renewAllQuoteRefreshers } from '../quotes/quoteRefresher'
import type { UserRecord } from '../trade/userApi'
import { tradeApi } from '../trade/tradeApi'
import { beginWithUser, changeQuoteRights, initUserInfoByToken } from './userInfo'

vi.mock(import('../../core/environment/env'), async (original) => {
  const module = await original()
  return { ...module, $env: { ...module.$env } }
})

vi.mock('../quotes/quoteRefresher')
vi.mock('../quotes/klineService')

const bmp = { productCode: 16 }
const realTime = { productCode: 4 }

const aUser = (part: Partial<UserRecord> = {}) =>
  ({
    uuid: '77',
    nickname: 'Ada',
    fundAccount: 'F1',
    quotationInfos: { hk: realTime },
    ...part,
  }) as UserRecord

const getCurrentUser = vi.spyOn(tradeApi, 'getCurrentUser')
const getRights = vi.spyOn(tradeApi, 'getUserQuotationInfoNew')
vi.spyOn(tradeApi, 'queryIpoGrey').mockResolvedValue({
  greyIpoInfoDTOS: [{ exchangeType: 'HK', stockCode: '09999', stockName: 'Newcomer' }],
})

vi.useFakeTimers() // for the whole file: a window starts its poll once

beforeEach(() => {
  getCurrentUser.mockReset()
  getRights.mockReset()
  vi.mocked(renewAllQuoteRefreshers).mockClear()
  vi.mocked(refreshAllKlineServices).mockClear()
  Object.assign($bus, { token: 'token', uuid: '', fundAccount: '', showQuoteDialog: false })
  Object.assign($bus, { isUserConfirmed: false, hkQuoteLevel: 0 })
})
afterEach(() => $settingsStore.clearAll())

it('fills the session, and that of the next window at once from the last record', async () => {
  getCurrentUser.mockResolvedValueOnce(aUser())
  await beginWithUser({ activateToken: true })
  expect(getCurrentUser).toHaveBeenCalledWith({ activateToken: true })
  const filled = { uuid: '77', fundAccount: 'F1', userQuotaInfo: '', hkQuoteLevel: 3 }
  expect($bus).toMatchObject({ ...filled, isUserConfirmed: true })
  expect($bus.greyList).toHaveLength(1)

  Object.assign($bus, { uuid: '', fundAccount: '', hkQuoteLevel: 0, isUserConfirmed: false })
  vi.mocked(renewAllQuoteRefreshers).mockClear()
  let answer = (_: UserRecord) => {}
  getCurrentUser.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await beginWithUser()
  expect($bus).toMatchObject({ ...filled, isUserConfirmed: false })
  answer(aUser())
  await vi.waitFor(() => expect($bus.isUserConfirmed).toBe(true))
  expect(renewAllQuoteRefreshers).not.toHaveBeenCalled()
})

it('asks until the servers tell who the user is, and shows his quotes then', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  getCurrentUser.mockRejectedValueOnce({ msg: '' }).mockRejectedValueOnce({ msg: '' })
  getCurrentUser.mockResolvedValue(aUser())
  await beginWithUser({ activateToken: true })
  expect($bus).toMatchObject({ fundAccount: '', isUserConfirmed: false })

  await vi.advanceTimersByTimeAsync(10_000)
  expect(getCurrentUser.mock.calls).toEqual(Array(3).fill([{ activateToken: true }]))
  expect($bus).toMatchObject({ fundAccount: 'F1', isUserConfirmed: true })
  expect(renewAllQuoteRefreshers).toHaveBeenCalledOnce()
  expect(refreshAllKlineServices).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(getCurrentUser).toHaveBeenCalledTimes(3)
})

it('keeps a window no longer than a moment from opening without an answer', async () => {
  getCurrentUser.mockReturnValueOnce(new Promise(() => {}))
  const begun = vi.fn()
  void beginWithUser().then(begun)
  await vi.advanceTimersByTimeAsync(5_000)
  expect(begun).toHaveBeenCalled()
})

it('does not take the record of the account before a switch', async () => {
  getCurrentUser.mockImplementationOnce(async () => {
    $settingsStore.putSecret('secret-auth', 'of F2')
    return aUser({ fundAccount: 'F1' })
  })
  getCurrentUser.mockResolvedValueOnce(aUser({ fundAccount: 'F2' }))
  await initUserInfoByToken()
  expect($bus.fundAccount).toBe('F2')
})

it('offers to take back rights that are still with another device after five minutes', async () => {
  const lost = { quotationInfos: { hk: bmp }, highestQuotationInfos: { hk: realTime } }
  getCurrentUser.mockResolvedValue(aUser(lost))
  await beginWithUser()
  vi.mocked(renewAllQuoteRefreshers).mockClear()
  vi.mocked(refreshAllKlineServices).mockClear()

  getRights.mockResolvedValueOnce({ ...lost, quotationInfos: { hk: realTime } })
  await vi.advanceTimersByTimeAsync(300_000)
  expect($bus).toMatchObject({ hkQuoteLevel: 3, showQuoteDialog: false })
  expect(renewAllQuoteRefreshers).toHaveBeenCalledOnce()
  expect(refreshAllKlineServices).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(300_000)
  expect(getRights).toHaveBeenCalledTimes(1)

  await initUserInfoByToken()
  getRights.mockResolvedValueOnce(lost)
  await vi.advanceTimersByTimeAsync(300_000)
  expect(getRights).toHaveBeenCalledTimes(2)
  expect($bus.showQuoteDialog).toBe(true)
})

it('goes on with the rights in force, in every window', async () => {
  const otherWindow = new BroadcastChannel('quoteRights')
  const told: string[] = []
  otherWindow.onmessage = ({ data }) => told.push(data)
  getCurrentUser.mockResolvedValue(aUser({ quotationInfos: { hk: bmp } }))
  await changeQuoteRights('quote-kicked')
  expect($bus.hkQuoteLevel).toBe(1)
  await vi.waitFor(() => expect(told).toEqual(['quote-kicked']))

  getCurrentUser.mockResolvedValue(aUser())
  vi.mocked(renewAllQuoteRefreshers).mockClear()
  $bus.showQuoteDialog = true
  otherWindow.postMessage('quote-level-to-real-time')
  await vi.waitFor(() => expect(renewAllQuoteRefreshers).toHaveBeenCalledOnce())
  expect($bus).toMatchObject({ hkQuoteLevel: 3, showQuoteDialog: false })
  expect(told).toHaveLength(1)
  otherWindow.close()
})

it('asks for no US quotes in a hosted page while another device has them', async () => {
  const zvUserInfo = vi.spyOn(tradeApi, 'zvUserInfo').mockResolvedValue(aUser({ openedAccount: false }))
  Object.assign($env, { isQuelvar: true })
  Object.assign($bus, { zvQuoteKicked: 1, zvUsLevel: 2, zvUsoLevel: 1, zvUserLevel: 3 })

  await initUserInfoByToken()
  await initUserInfoByToken({ activateToken: true })
  expect(zvUserInfo.mock.calls).toEqual([
    [{ activateToken: false, usLevel: 0, usoLevel: 0, userLevel: 3 }],
    [{ activateToken: true, usLevel: 2, usoLevel: 1, userLevel: 3 }],
  ])
  expect($bus).toMatchObject({ zvQuoteKicked: 0, openedAccount: true })
})
