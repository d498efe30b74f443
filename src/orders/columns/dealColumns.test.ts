import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import { dealProfit, sumDeals, type LiveDeal } from './dealColumns'

const quote = { latestPrice: scaled(1050), priceBase: 2, multiplier: 100 }
const deal = (part: Partial<LiveDeal> = {}) =>
  ({
    market: 'HK',
    symbol: '00001',
    currency: 'HKD',
    entrustSide: 'B',
    businessAvgPrice: 10,
    businessQty: 100,
    businessBalance: 1000,
    businessNetBalance: 1003.1,
    quote,
    ...part,
  }) as LiveDeal

it('tells what a deal has gained since', () => {
  expect(dealProfit(deal())?.toNumber()).toBe(50)
  expect(dealProfit(deal({ entrustSide: 'S' }))?.toNumber()).toBe(-50)
  expect(dealProfit(deal({ market: 'OP', businessQty: 1 }))?.toNumber()).toBe(50)
  expect(dealProfit(deal({ quote: { latestPrice: scaled(0) } }))).toBeUndefined()
  const early = { ...quote, sQuote: { latestPrice: scaled(1010) }, msInfo: { status: 31 } }
  expect(dealProfit(deal({ market: 'US', quote: early as LiveDeal['quote'] }))?.toNumber()).toBe(10)
})

it('adds up each currency by itself', () => {
  const deals = [
    deal(),
    deal({ currency: undefined }),
    deal({ market: 'OP', currency: undefined, businessNetBalance: 0.1, quote: undefined }),
  ]
  expect(JSON.parse(JSON.stringify([...sumDeals(deals)]))).toEqual([
    ['HKD', { amount: '2000', netAmount: '2006.2', profit: '100' }],
    ['USD', { amount: '1000', netAmount: '0.1', profit: '0' }],
  ])
})
