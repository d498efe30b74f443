/*
 * Calls the real request functions with a fake axios adapter in their config, so nothing reaches a
 * network. The cases cover how often a request is sent after a timeout, and how answers with an
 * empty token or an incomplete row are treated.
 */
import { AxiosError, type AxiosAdapter, type AxiosResponse } from 'axios'
import { expect, it } from 'vitest'
import type { RequestConfig } from '../http/httpClient'
import { selfStockApi } from '../calls/selfStockApi'
import { tradeApi } from './tradeApi'

/**
 * The cast lets requests with different parameters be called alike, with an empty question.
 */
type AnyOperation = (params: object, config: RequestConfig) => Promise<unknown>

const api = { ...tradeApi, ...selfStockApi }

it.each<[keyof typeof api, attempts: number]>([
  ['stockOrderCreate', 1],
  ['smartOrderCreate', 1],
  ['stockOrderReplace', 1],
  ['stockOrderCancel', 1],
  ['stockOrderBatchCancel', 1],
  ['smartOrderCancel', 1],
  ['optionExerciseApply', 1],
  ['optionExerciseCancel', 1],
  ['modifyIpo', 1],
  ['cashTransferApply', 1],
  ['exchangeApply', 1],
  ['loginSecurityAccount', 1],
  ['appTradeLogin2fa', 1],
  ['sendPhoneCaptchaV2', 1],
  ['setGroup', 1],
  ['queryTradeFee', 2],
])('%s goes out %i times at most', async (name, attempts) => {
  // Counts what reaches the adapter, repeats included. `queryTradeFee` is the contrast: a read is
  // sent a second time.
  let sent = 0
  const adapter = () => {
    sent++
    return Promise.reject(new AxiosError('timeout', AxiosError.ETIMEDOUT))
  }
  await expect((api[name] as AnyOperation)({}, { adapter })).rejects.toMatchObject({ msg: '' })
  expect(sent).toBe(attempts)
})

it.each(['refreshToken', 'switchClientId', 'switchFundAccount', 'loginPhonePwd'] as const)(
  '%s fails without a token, and so logs nobody out',
  async (name) => {
    // Code 0 and status 200 mean success, so the rejection can only come from checking the token.
    const adapter: AxiosAdapter = async (config) =>
      ({ data: { code: 0, data: { token: '' } }, status: 200, headers: {}, config }) as AxiosResponse
    await expect((api[name] as AnyOperation)({}, { adapter })).rejects.toMatchObject({ msg: '' })
  },
)

it('leaves out a stock of the grey market that has no market', async () => {
  // Only the missing market sets the dropped row apart in kind.
  const whole = { exchangeType: 'HK', stockCode: '09999' }
  const data = { greyIpoInfoDTOS: [{ exchangeType: null, stockCode: '09998' }, whole] }
  const adapter: AxiosAdapter = async (config) =>
    ({ data: { code: 0, data }, status: 200, headers: {}, config }) as AxiosResponse
  expect(await (tradeApi.queryIpoGrey as AnyOperation)({}, { adapter })).toEqual({ greyIpoInfoDTOS: [whole] })
})
