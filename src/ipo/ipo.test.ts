import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { quoteApi, type RankResult } from '../net/calls/quoteApi'
import type { SubscriptionRecord } from '../net/trade/ipoApi'
import { tradeApi } from '../net/trade/tradeApi'
import * as messageBox from '../ui/dialogs/messageBox'
import * as toast from '../ui/dialogs/toast'
import { cancelSubscription } from './cancelSubscription'
import { issuePriceText } from './columns'
import TableListed from './TableListed.vue'

vi.mock('vue-router', () => ({ useRouter: vi.fn(), useRoute: vi.fn() }))
vi.mock('../auth', () => ({ $tradePassword: vi.fn(async () => {}) }))

beforeEach(() => {
  vi.restoreAllMocks()
  setActivePinia(createPinia())
})

const record = {
  stockCode: '03401',
  stockName: 'A',
  exchangeType: 'HK',
  applyQuantity: 500,
} as SubscriptionRecord

it.each([
  ['accepted', undefined, '撤單成功', true],
  ['refused', { code: 1, msg: 'too late' }, 'too late', true],
  ['left without an answer', { code: 'ETIMEDOUT', msg: '' }, '撤單結果未知，請先查看認購記錄', true],
])('cancels each application once, and says when it is %s', async (_, failure, told, mayHaveChanged) => {
  vi.spyOn(messageBox, '$confirm').mockResolvedValue('confirm' as never)
  const message = vi.spyOn(toast, '$message').mockReturnValue(undefined as never)
  const send = vi
    .spyOn(tradeApi, 'modifyIpo')
    .mockImplementation(() => (failure ? Promise.reject(failure) : Promise.resolve(undefined)))
  const clicks = [record, record, { ...record, stockCode: '03402' }].map(cancelSubscription)
  expect(await Promise.all(clicks)).toEqual([mayHaveChanged, false, mayHaveChanged])
  const request = { actionType: 1, applyQty: 500, exchangeType: 'HK' }
  expect(send.mock.calls).toEqual([
    [{ ...request, stockCode: '03401' }],
    [{ ...request, stockCode: '03402' }],
  ])
  const texts = message.mock.calls.map(([toast]) => (typeof toast === 'string' ? toast : toast.message))
  expect(texts).toEqual([told, told])
})

it('shows new listings as the quote service sorts them', async () => {
  const row = { secuCode: '03401', trdMarket: 'hk', chsNameAbbr: 'A', priceBase: 3, listDate: 20240105e9 }
  const figures = {
    issuePrice: 3500,
    latestPrice: 3932,
    accuPctchng: 1234,
    ipoDayPctchng: -50,
    winningRate: 5000,
  }
  const ask = vi
    .spyOn(quoteApi, 'rankList')
    .mockResolvedValue({ list: [{ data: { list: [{ ...row, ...figures }] } }] } as unknown as RankResult)
  const table = mount(TableListed)
  await flushPromises()
  const text = table.get('.row').text()
  for (const part of ['2024-01-05', '3.500', '+12.34%', '-0.50%', '50.00%']) expect(text).toContain(part)

  const click = (title: string) =>
    table
      .findAll('.kq-sort-tab')
      .find((tab) => tab.text() === title)!
      .trigger('click')
  for (const title of ['上市天數', '首日漲幅', '首日漲幅']) await click(title)
  const sorts = ask.mock.calls.map(([{ codelist }]) => [codelist[0]!.sorttype, codelist[0]!.sortdirection])
  expect(sorts).toEqual([
    [22, 1],
    [24, 1],
    [26, 0],
    [26, 1],
  ])
})

it.each([
  [{ priceMin: 1, priceMax: 2 }, '1 ~ 2'],
  [{ priceMax: 2 }, '2'],
  [{ priceMin: 1 }, '--'],
  [{}, ''],
])('writes the price of %j as "%s"', (issue, text) => expect(issuePriceText(issue)).toBe(text))
