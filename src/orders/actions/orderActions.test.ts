import { flushPromises } from '@vue/test-utils'
import { expect, it, onTestFinished, vi } from 'vitest'
import { $env } from '../../core/environment/env'
import { quoteApi } from '../../net/calls/quoteApi'
import type { QuoteRow } from '../../net/records/quoteRow'
import type { OrderRecord } from '../../net/trade/orderRecords'
import { tradeApi } from '../../net/trade/tradeApi'
import { $confirm } from '../../ui/dialogs/messageBox'
import { $message } from '../../ui/dialogs/toast'
import { cancelAllOrders, cancelOrder, stepOrder } from './orderActions'

vi.mock(import('../../core/environment/env'), async (original) => {
  const module = await original()
  return { ...module, $env: { ...module.$env } }
})
vi.mock('../../net/push/windowPush', async () => ({
  windowPush: (await import('../../net/push/fakePush')).fakePush,
}))
vi.mock('../../ui/dialogs/messageBox', () => ({ $confirm: vi.fn() }))
vi.mock('../../ui/dialogs/toast', () => ({ $message: vi.fn() }))

const anOrder = { orderId: '7', market: 'HK', symbol: '1', entrustPrice: 10, entrustQty: 300 } as OrderRecord

it('cancels all that can be, as far as the user has confirmed it, and says when there is nothing', async () => {
  const order = (orderId: string, cancelFlag: 0 | 1, ...additionalTodayEntrustList: OrderRecord[]) =>
    ({ orderId, cancelFlag, additionalTodayEntrustList }) as OrderRecord
  vi.spyOn(tradeApi, 'getTradeStatus').mockResolvedValue({ status: 1 })
  const cancel = vi.spyOn(tradeApi, 'stockOrderBatchCancel').mockResolvedValue(undefined as never)
  const filled = order('filled', 0, order('profit', 1), order('loss', 1), order('over', 0))
  let shown: OrderRecord[] = []
  const renew = async () =>
    void (shown = [order('live', 1, order('waits', 1)), order('ends meanwhile', 1), filled])
  vi.mocked($confirm).mockImplementationOnce(async (message) => {
    expect(message).toContain('5')
    shown = [order('new', 1), shown[0]!, filled]
    return {} as never
  })
  await cancelAllOrders(() => shown, renew)
  expect(cancel.mock.calls).toEqual([[{ orderIds: ['live', 'profit', 'loss'] }]])

  await cancelAllOrders(() => [order('over', 0)], renew)
  expect(vi.mocked($message).mock.lastCall).toEqual(['無可撤委託單'])
  expect([$confirm, cancel].map((call) => vi.mocked(call).mock.calls.length)).toEqual([1, 1])
})

it('steps only from the figures that are still on screen when it is sent, and by no step that nobody knows', async () => {
  const quotes = vi.spyOn(quoteApi, 'quoteDetail')
  quotes.mockResolvedValue({ list: [{ market: 'hk', symbol: '1', qtyUnit: 500 }] })
  const replace = vi.spyOn(tradeApi, 'stockOrderReplace').mockResolvedValue(undefined as never)
  const order = anOrder
  for (const shown of [{ ...order, entrustQty: 200 }, undefined, { ...order, businessQty: 100 }])
    await stepOrder(order, 'entrustPrice', 'plus', async () => shown)
  quotes.mockResolvedValue({ list: [{ market: 'hk' } as QuoteRow] })
  await stepOrder(order, 'entrustQty', 'plus', async () => order)
  expect(replace.mock.calls.map(([request]) => request)).toEqual([
    { orderId: '7', entrustPrice: 10.05, entrustQty: 300 },
  ])
})

it('on a page of the hosted edition that knows no settings yet, asks before a cancel as the user has set it', async () => {
  onTestFinished(() => void Object.assign($env, { isQuelvar: false }))
  Object.assign($env, { isQuelvar: true })
  const settings = vi.spyOn(tradeApi, 'zvNeedTradePwd')
  const cancel = vi.spyOn(tradeApi, 'stockOrderCancel').mockResolvedValue(undefined as never)
  const isAsked = async (orderId: string, orders: boolean) => {
    settings.mockResolvedValue({ secreFree: true, amendment: true, orders, costPrice: '0' })
    void cancelOrder({ ...anOrder, orderId, cancelFlag: 1 })
    await flushPromises()
    return !cancel.mock.calls.some(([request]) => request.orderId === orderId)
  }
  expect([await isAsked('1', false), await isAsked('2', true)]).toEqual([true, false])
})
