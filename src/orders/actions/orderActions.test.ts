import { expect, it, vi } from 'vitest'
import { quoteApi } from '../../net/quoteApi'
import type { OrderRecord } from '../../net/trade/orderRecords'
import { tradeApi } from '../../net/tradeApi'
import { stepOrder } from './orderActions'

vi.mock('../../net/push/windowPush', async () => ({
  windowPush: (await import('../../net/push/fakePush')).fakePush,
}))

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
