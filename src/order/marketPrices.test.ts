import { expect, it } from 'vitest'
import { scaled } from '../core/price'
import { middlePrice } from './marketPrices'

it.each([
  [201, 204, '2.03'],
  [495, 500, '5.00'],
  [495, 520, '5.10'],
  [0, 5, '0'],
])('begins an option between %i and %i cents, at a price that can be traded: %s', (bid, ask, price) => {
  const quote = { priceBase: 2, bidPrice: scaled(bid), askPrice: scaled(ask) }
  expect(middlePrice(quote)).toBe(price)
})
