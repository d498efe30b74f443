import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { $tradePassword } from '../auth'
import type { ExchangeTerms } from '../net/trade/transferApi'
import { tradeApi } from '../net/trade/tradeApi'
import * as messageBox from '../ui/dialogs/messageBox'
import * as phoneDialog from '../ui/phonePages/openPhoneDialog'
import { balancesAfter, planExchangeAmount, refusalOf } from './exchange'
import ExchangeDialog from './ExchangeDialog.vue'
import { movableOf } from './money'
import { isMoving } from './moveMoney'
import { openServiceLink, pathAtBroker } from './serviceLinks'

vi.mock('../auth', () => ({ $tradePassword: vi.fn() }))

const terms = (part: Partial<ExchangeTerms> = {}): ExchangeTerms => ({
  ...{ sourceCurrency: '2', targetCurrency: '1', sourceAmount: 1, targetAmount: 0.12826 },
  ...{ withdrawBalance: 5000, minApplyAmount: 10, canApplyAmount: 4000, approveAmount: 100_000 },
  withdrawBalanceList: [{ moneyType: 1, withdrawBalance: 7 }],
  ...{ accountStatus: 0, userStatus: 0, canApplyExchangeFlag: true, canApplyExchangeDateFlag: true },
  ...{ canTradeInHK: true, canTradeInUS: true },
  ...part,
})

it.each([
  ['1000', '128.26'],
  ['333', '42.71'],
  ['', '0.00'],
  ['x', '0.00'],
  [' 1000', '128.26'],
])('cuts fractions of a cent off: %s gives %s', (amount, expected) => {
  expect(planExchangeAmount(amount, terms()).toFixed(2)).toBe(expected)
})

it.each([
  ['0.99', {}, '請輸入大於等於1的金額'],
  ['.5', {}, '請輸入大於等於1的金額'],
  ['1e3', {}, '請輸入大於等於1的金額'],
  ['5000.01', {}, '已超出可兌換最大金額'],
  ['1000.50', { targetAmount: null }, '暫無匯率，請刷新後再試'],
  ['9', {}, '最小兌換金額10'],
  ['100', { userStatus: '1' }, '證券賬戶狀態異常，無法完成操作，如有疑問，請聯系客服'],
  ['100', { canTradeInUS: false }, '清算中，當前時間段不可操作！'],
  ['4500', {}, '您當天剩余兌換額度為4000，請重新輸入'],
  ['100', { canApplyAmount: '0' }, '您當天剩余兌換額度為0，請改天再試'],
  ['5000', { canApplyAmount: undefined }, undefined],
  ['100', { withdrawBalance: null, minApplyAmount: '--', canApplyAmount: '' }, undefined],
])('says why %s can not be exchanged under %j', (amount, part, reason) => {
  expect(refusalOf(amount, terms(part as Partial<ExchangeTerms>))).toBe(reason)
})

it.each([
  [{}, ['4900.00', '19.82']],
  [{ withdrawBalanceList: [] }, ['4900.00', '12.82']],
  [{ withdrawBalance: null, withdrawBalanceList: null }, ['--', '--']],
])('names no balance after an exchange that the broker did not name before: %j', (part, expected) => {
  expect(balancesAfter('100', terms(part as Partial<ExchangeTerms>))).toEqual(expected)
})

it.each([
  ['1000000.00', '1000000.00'],
  [2009.9999999999998, '2009.99'],
  [0, '0.00'],
  [null, undefined],
  ['1,000.00', undefined],
])('a balance of %s lets %s be moved', (balance, movable) => {
  expect(movableOf(balance)).toBe(movable)
})

beforeEach(() => void vi.restoreAllMocks())

it('exchanges once what was confirmed, however often the button is pressed', async () => {
  vi.spyOn(tradeApi, 'initCurrencyExchangePage').mockResolvedValue(terms())
  const apply = vi.spyOn(tradeApi, 'exchangeApply').mockResolvedValue(undefined as never)
  let agree = () => {}
  const confirm = vi
    .spyOn(messageBox, '$confirm')
    .mockImplementation(() => new Promise((resolve) => (agree = resolve as never)) as never)
  vi.mocked($tradePassword).mockResolvedValue()
  const dialog = mount(ExchangeDialog, { attachTo: document.body })
  await flushPromises()
  const input = document.querySelector<HTMLInputElement>('.exchange .el-input input[maxlength]')!
  input.value = '1000'
  input.dispatchEvent(new Event('input'))
  await flushPromises()
  const form = document.querySelector('.exchange')!
  for (const _press of [1, 2]) form.dispatchEvent(new Event('submit', { cancelable: true }))
  await flushPromises()
  expect(confirm).toHaveBeenCalledOnce()
  input.value = '2000'
  input.dispatchEvent(new Event('input'))
  agree()
  await flushPromises()
  expect(apply.mock.calls).toEqual([
    [{ amount: '1000', sourceAmount: '1000', sourceMoneyType: '2', targetMoneyType: '1' }],
  ])
  dialog.unmount()
})

it.each([
  ['https://h5.broker.com/a', '/a'],
  ['https://h5.broker.com', ''],
  ['https://h5.broker.com.other.net/a', undefined],
  ['https://h5.broker.com@other.net', undefined],
])('hands the login to the broker alone: %s', (link, path) => {
  expect(pathAtBroker(link, 'https://h5.broker.com')).toBe(path)
})

it.each([
  ['https://research.net/?c={clientId}&t={token}', 'https://research.net/?c=8&t=key'],
  ['http://localhost:8400/?t={token}', 'http://localhost:8400/?t=key'],
  ['http://research.net/?t={token}', 'http://research.net/?t='],
  ['http://localhost:80@research.net/?t={token}', 'http://localhost:80@research.net/?t='],
])('opens %s once, and shows the login to nobody on the way', async (link, url) => {
  const open = vi.spyOn(phoneDialog, 'openPhoneDialog').mockReturnValue()
  vi.spyOn(tradeApi, 'getSessionKey').mockResolvedValue({ clientId: '8', sessionKey: 'key' })
  const service = { name: 'Research', link, logo: '', isPcShow: true }
  await Promise.all([openServiceLink(service), openServiceLink(service)])
  expect(open.mock.calls).toEqual([[{ title: 'Research', url, thirdUrl: true }]])
})

it('opens a document outside, as no dialog shows it', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  vi.spyOn(tradeApi, 'getSessionKey').mockResolvedValue({ clientId: '8', sessionKey: 'key' })
  const link = 'https://research.net/Report.PDF?c={clientId}'
  await openServiceLink({ name: 'Report', link, logo: '', isPcShow: true })
  expect(open.mock.calls).toEqual([['https://research.net/Report.PDF?c=8', '_blank', 'noopener']])
})

it('loads balances anew once the move is over during which its form was opened', async () => {
  const balances = [5000, 4800]
  const load = vi
    .spyOn(tradeApi, 'initCurrencyExchangePage')
    .mockImplementation(async () => terms({ withdrawBalance: balances.shift() }))
  isMoving.value = true
  const dialog = mount(ExchangeDialog, { attachTo: document.body })
  await flushPromises()
  expect(document.querySelector('.exchange')!.textContent).toContain('5000.00港幣')
  isMoving.value = false
  await flushPromises()
  expect(document.querySelector('.exchange')!.textContent).toContain('4800.00港幣')
  expect(load).toHaveBeenCalledTimes(2)
  dialog.unmount()
})
