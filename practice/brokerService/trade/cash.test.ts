/*
 * Tests currency exchange and cash transfers through calls to one running practice server, which
 * both tests share. logIn returns a device that is logged in and has given its trade password,
 * along with cash, which reads the balances back. Each test notes the balances first and then
 * checks by how much they moved, so it does not rely on exact starting amounts.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import type { AssetDetailRecord } from '../../../src/net/trade/assetRecords'
import type { ExchangeTerms, TransferAccount } from '../../../src/net/trade/transferApi'
import { createDevice, encrypted, startPractice } from '../../testClient'

const API = '/lumo-desk/api'

let practice: Awaited<ReturnType<typeof startPractice>>
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())

async function logIn(account: string) {
  const device = createDevice(practice.port)
  const password = encrypted('practice1')
  await device.post(`${API}/user/login-security-account/v1`, { account, password })
  // Exchanges and transfers are refused while trading is locked, so the trade password has to be
  // given before them.
  await device.post(`${API}/account/app-trade-login-2fa/v1`, { appTraderPwd: encrypted('123456') })
  const cash = async () => {
    const { data } = await device.post(`${API}/query-asset-detail/v1`, { currency: 'HKD' })
    const { cashDetailList } = data as AssetDetailRecord
    return Object.fromEntries(cashDetailList.map((one) => [one.currency, Number(one.cashBalance)]))
  }
  return { ...device, cash }
}

it('exchanges what can be withdrawn, to the cent and within the quota', async () => {
  const device = await logIn('800019')
  const pair = { sourceCurrency: '2', targetCurrency: '1' }
  const terms = async (): Promise<ExchangeTerms> =>
    (await device.post(`${API}/exchange-apply/init-currency-exchange-page/v1`, pair)).data
  const exchange = (amount: string, sourceMoneyType = '2', targetMoneyType = '1') =>
    device.post(`${API}/exchange-apply/apply/v1`, {
      ...{ amount, sourceAmount: amount, sourceMoneyType, targetMoneyType },
    })
  const [before, { targetAmount, canApplyAmount }] = [await device.cash(), await terms()]
  expect(await exchange('1000.55')).toMatchObject({ code: 0 })
  const after = await device.cash()
  expect(after.HKD).toBeCloseTo(before.HKD! - 1000.55, 2)
  // What is paid out is cut to whole cents, not rounded: at a rate of 0.127785, 1000.55 HKD make
  // 127.855 USD, of which 127.85 arrive.
  expect(after.USD).toBeCloseTo(before.USD! + Math.floor(1000.55 * Number(targetAmount) * 100) / 100, 2)
  expect(Number((await terms()).canApplyAmount)).toBeCloseTo(Number(canApplyAmount) - 1000.55, 2)

  // Three refusals with three codes: an exponent, which Number would read as 1000 but readAmount
  // does not accept; more money than there is; and USD into CNY, a pair that is not exchanged.
  expect(await exchange('1e3')).toMatchObject({ code: 409014 })
  expect(await exchange('99999999')).toMatchObject({ code: 409008 })
  expect(await exchange('100', '1', '0')).toMatchObject({ code: 409015 })
})

it('moves cash between accounts of one customer only', async () => {
  const device = await logIn('80001901')
  const accounts = async (): Promise<TransferAccount[]> =>
    (await device.post(`${API}/cash-transfer/init-cash-transfer-page/v1`, { moneyType: 1 })).data.list
  const balances = async () => (await accounts()).map(({ withdrawBalance }) => Number(withdrawBalance))
  const transfer = (inAccountNo: string, amount: number) =>
    device.post(`${API}/cash-transfer/apply/v1`, {
      ...{ amount, moneyType: 1, outAccountNo: '80001901', outAccountType: 'C' },
      ...{ inAccountNo, inAccountType: 'M' },
    })
  const [cash, margin] = await balances()
  expect(await transfer('80001902', 250.5)).toMatchObject({ code: 0 })
  expect(await balances()).toEqual([cash! - 250.5, margin! + 250.5])
  // The account now holds 250.5 less than it did at first, so the whole former balance is too
  // much.
  expect(await transfer('80001902', cash!)).toMatchObject({ code: 409008 })
  // An account outside the customer's own is refused as unknown. The check after it shows that
  // neither refusal moved any money.
  expect(await transfer('80000101', 1)).toMatchObject({ code: 300113 })
  expect(await balances()).toEqual([cash! - 250.5, margin! + 250.5])
})
