import { expect, it } from 'vitest'
import type { OrderRecord } from '../../net/trade/orderRecords'
import { amendPrice, amendQuantity } from './steps'

const order = (part: Partial<OrderRecord>) =>
  ({ market: 'HK', entrustPrice: 10, entrustQty: 300, businessQty: 0, ...part }) as OrderRecord

it.each([
  ['OP', 3, 'plus', undefined, 3.05],
  ['OP', 3, 'minus', undefined, 2.99],
  ['OP', 3.2, 'minus', undefined, 3.15],
  ['OP', 3.2, 'plus', 100, 3.25],
  ['HK', 1, 'plus', undefined, 1.01],
  ['US', 1, 'minus', undefined, 0.9999],
  ['HK', 2.07, 'plus', undefined, 2.08],
  ['HK', 12.3, 'plus', 50, 12.305],
  ['HK', 0.0002, 'minus', undefined, 0.0001],
  ['HK', 0.0001, 'minus', undefined, undefined],
] as const)('%s at %d goes %s with a step of %s to %s', (market, entrustPrice, direction, qtyUnit, price) => {
  const amendment = amendPrice(order({ market, entrustPrice }), direction, { qtyUnit })
  expect(amendment).toEqual(
    price === undefined ? { fault: '改單價格已達最低' } : { entrustPrice: price, entrustQty: 300 },
  )
})

it('changes the quantity by lots, never down to what is filled', () => {
  expect(amendQuantity(order({}), 'plus', { trdUnit: 100 })).toEqual({ entrustPrice: 10, entrustQty: 400 })
  expect(amendQuantity(order({}), 'minus', {})).toEqual({ entrustPrice: 10, entrustQty: 299 })
  expect(amendQuantity(order({ businessQty: 200 }), 'minus', { trdUnit: 100 })).toHaveProperty('fault')
})
