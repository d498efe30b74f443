import { expect, it } from 'vitest'
import { correctRatio, estimate, findFault, stopRequest } from './stopRatios'

const position = { orderId: '7', buyPrice: '10', buyAmount: 1000, heaverRatio: '5' }

it.each([
  ['05', '5'],
  ['12.5', '12.5'],
  ['12.', '12.'],
  ['12.345', '12.34'],
  ['12a', '12'],
  ['0.5', '0.5'],
  ['-', ''],
])('makes %s of what is typed: %s', (typed, ratio) => expect(correctRatio(typed)).toBe(ratio))

it.each([
  ['80', '', 0, undefined],
  ['80.5', '', 0, 'loss'],
  ['', '', 0, 'loss'],
  ['12.', '', 0, 'loss'],
  ['5', '', 1, 'profit'],
  ['5', '10000', 1, undefined],
  ['5', '10000.01', 1, 'profit'],
] as const)(
  'judges a stop at %s %% and a profit at "%s" (on: %s): %s',
  (loss, profit, isStopProfit, fault) => {
    expect(findFault({ stopLossRate: loss, stopWinRate: profit, isStopProfit })).toBe(fault)
  },
)

it('tells what the stops mean, and sends them as fractions', () => {
  expect(estimate(position, '10', -1)).toEqual({ price: '9.80', money: '200.00' })
  expect(estimate(position, '20', 1)).toEqual({ price: '10.40', money: '400.00' })
  expect(estimate(position, '0', 1)).toEqual({ price: '', money: '' })
  const form = { stopLossRate: '7', stopWinRate: '20', isStopProfit: 0 } as const
  expect(stopRequest(position, form)).toEqual({
    orderId: '7',
    isStopProfit: 0,
    stopLossRate: 0.07,
    stopWinRate: 0,
  })
})
