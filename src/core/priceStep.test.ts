import { expect, it } from 'vitest'
import { getPriceStep, type SpreadTable } from './priceStep'

const table: SpreadTable = {
  priceBase: 3,
  spreadTabe: [
    {
      stc: '01',
      data: [
        { from: 10, to: 250, value: 1 },
        { from: 250, to: 500, value: 5 },
        { from: 500, to: 1005, value: 10 },
      ],
    },
  ],
}

it.each([
  ['US stock below 1', 5, '0.99', 0.0001, 0.0001],
  ['US stock', 5, '1.00', 0.01, 0.01],
  ['cheap US option', 51, 2.99, 0.01, 0.01],
  ['US option', 51, 3, 0.05, 0.05],
  ['Stock Connect', 6, 0.5, 0.01, 0.01],
  ['Hong Kong', 'hk', 0.3, 0.005, 0.005],
  ['Hong Kong, on a bound', 0, 0.5, 0.005, 0.01],
  ['Hong Kong, on the last bound', 0, '1.005', 0.01, 5],
  ['Hong Kong, above the ladder', 'hk', 1.006, 5, 5],
  ['Hong Kong, no price', 'hk', '--', 0.001, 0.001],
])('knows the step: %s', (_, market, price, minusStep, plusStep) => {
  expect(getPriceStep(market, '01', table, price)).toEqual({ minusStep, plusStep })
})

it('steps by a cent without a table, and knows no step without the ladder', () => {
  expect(getPriceStep('hk', '01', undefined, 1)).toEqual({ minusStep: 0.01, plusStep: 0.01 })
  expect(getPriceStep('hk', '', table, 1)).toEqual({ minusStep: 0.01, plusStep: 0.01 })
  expect(getPriceStep('hk', '99', table, 1)).toBeUndefined()
})
