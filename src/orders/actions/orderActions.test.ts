import { expect, it, vi } from 'vitest'
import { quoteApi } from '../../net/quoteApi'
import type { OrderRecord } from '../../net/trade/orderRecords'
import { tradeApi } from '../../net/tradeApi'
import { $confirm } from '../../ui/messageBox'
import { $message } from '../../ui/toast'
import { cancelAllOrders, stepOrder } from './orderActions'

vi.mock('../../net/push/windowPush', async () => ({
  windowPush: (await import('../../net/push/fakePush')).fakePush,
}))
vi.mock('../../ui/messageBox', () => ({ $confirm: vi.fn() }))
vi.mock('../../ui/toast', () => ({ $message: vi.fn() }))

it('cancels all that can be, as far as the user has confirmed it, and says when there is nothing', async () => {
  const order = (orderId: string, cancelFlag: 0 | 1, ...additionalTodayEntrustList: OrderRecord[]) =>
    ({ orderId, cancelFlag, additionalTodayEntrustList }) as OrderRecord
  vi.spyOn(tradeApi, 'getTradeStatus').mockResolvedValue({ status: 1 })
  const cancel = vi.spyOn(tradeApi, 'stockOrderBatchCancel').mockResolvedValue(undefined as never)
  const filled = order('filled', 0, order('profit', 1), order('loss', 1), order('over', 0))
  let shown = [order('live', 1, order('waits', 1)), order('ends meanwhile', 1), filled]
  vi.mocked($confirm).mockImplementationOnce(async (message) => {
    expect(message).toContain('5')
    shown = [order('new', 1), shown[0]!, filled]
    return {} as never
  })
  await cancelAllOrders(() => shown)
  expect(cancel.mock.calls).toEqual([[{ orderIds: ['live', 'profit', 'loss'] }]])

  await cancelAllOrders(() => [order('over', 0)])
  expect(vi.mocked($message).mock.lastCall).toEqual(['無可撤委託單'])
  expect([$confirm, cancel].map((call) => vi.mocked(call).mock.calls.length)).toEqual([1, 1])
})

it('steps only from the figures that are still on screen when it is sent', async () => {
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({ list: [{ market: 'hk', symbol: '1', qtyUnit: 500 }] })
  const replace = vi.spyOn(tradeApi, 'stockOrderReplace').mockResolvedValue(undefined as never)
  const order = { orderId: '7', market: 'HK', symbol: '1', entrustPrice: 10, entrustQty: 300 } as OrderRecord
  for (const shown of [{ ...order, entrustQty: 200 }, undefined, { ...order, businessQty: 100 }])
    await stepOrder(order, 'entrustPrice', 'plus', () => shown)
  expect(replace.mock.calls.map(([request]) => request)).toEqual([
    { orderId: '7', entrustPrice: 10.05, entrustQty: 300 },
  ])
})
