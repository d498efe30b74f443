import { expect, it } from 'vitest'
import { scaled } from '../core/price'
import type { QuoteRow } from '../net/records/quoteRow'
import { getDefaultPrice, getPriceByKey, nextPrice } from './prices'

const aQuote = (market: string, latestPrice: number, part: Partial<QuoteRow> = {}): QuoteRow => ({
  market,
  symbol: 'TEST',
  priceBase: 4,
  latestPrice: scaled(latestPrice),
  ...part,
})

it.each([
  [aQuote('us', 9996), '1.00', '1.000'],
  [aQuote('us', 9994), '0.9994', '0.9994'],
  [aQuote('us', 125000), '12.50', '12.500'],
  [aQuote('hk', 125000), '12.500', '12.500'],
  [aQuote('hk', 40), '0.004', '0.004'],
  [aQuote('us', 10050, { priceBase: 3 }), '10.05', '10.050'],
  [aQuote('hk', 125000, { askPrice: scaled(125500), bidPrice: scaled(0) }), '12.550', '12.500'],
  [aQuote('hk', 0), undefined, undefined],
  [undefined, undefined, undefined],
])('writes the price of an order: %o', (quote, byKey, initial) => {
  expect(getPriceByKey(quote)).toBe(byKey)
  expect(getDefaultPrice(quote)).toBe(initial)
})

it.each([
  [31, '11.500'],
  [32, '11.500'],
  [undefined, '11.500'],
  [5, '12.000'],
])('takes the price of extended hours for the market only during them: state %s', (status, price) => {
  const part = { sQuote: { latestPrice: scaled(115000) }, msInfo: status ? { status } : undefined }
  const quote = aQuote('us', 120000, part)
  expect(getDefaultPrice(quote)).toBe(price)
  expect(getPriceByKey(quote, 'latestPrice')).toBe(price.slice(0, -1))
})

it.each([
  ['hk', '2.07', 'plus', 0.01, '2.080'],
  ['hk', '3.2', 'minus', 0.05, '3.150'],
  ['hk', '0.001', 'minus', 0.001, '0.001'],
  ['us', '0.5432', 'plus', 0.0001, '0.5433'],
  ['us', '0.9999', 'plus', 0.0001, '1.00'],
  ['us', '0.9999', 'minus', 0.0001, '0.9998'],
  ['us', '0.9996', 'plus', 0.0001, '0.9997'],
  ['us', '1.00', 'minus', 0.01, '0.9900'],
  ['usoption', '0.85', 'plus', 0.01, '0.86'],
] as const)('steps in %s from %s: %s %s', (market, price, direction, step, next) => {
  expect(nextPrice(price, { minusStep: step, plusStep: step }, direction, market)).toBe(next)
})
