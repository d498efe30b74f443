import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import type { DealRecord } from '../../net/trade/orderRecords'
import { dealProfit, sumDeals } from './dealColumns'

const deal = (part: Partial<DealRecord> = {}) =>
  ({
    market: 'HK',
    symbol: '00001',
    currency: 'HKD',
    entrustSide: 'B',
    businessAvgPrice: 10,
    businessQty: 100,
    businessBalance: 1000,
    businessNetBalance: 1003.1,
    ...part,
  }) as DealRecord
const quote = { latestPrice: scaled(1050), priceBase: 2, multiplier: 100 }

it('tells what a deal has gained since', () => {
  expect(dealProfit(deal(), quote)?.toNumber()).toBe(50)
  expect(dealProfit(deal({ entrustSide: 'S' }), quote)?.toNumber()).toBe(-50)
  expect(dealProfit(deal({ market: 'OP', businessQty: 1 }), quote)?.toNumber()).toBe(50)
  expect(dealProfit(deal(), { latestPrice: scaled(0) })).toBeUndefined()
})

it('adds up each currency by itself', () => {
  const deals = [deal(), deal(), deal({ currency: 'USD', businessNetBalance: 0.1 })]
  const sums = sumDeals(deals, ({ currency }) => (currency === 'HKD' ? quote : undefined))
  expect(JSON.parse(JSON.stringify([...sums]))).toEqual([
    ['HKD', { amount: '2000', netAmount: '2006.2', profit: '100' }],
    ['USD', { amount: '1000', netAmount: '0.1', profit: '0' }],
  ])
})
