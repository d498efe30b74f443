import { expect, it } from 'vitest'
import { stockOf } from './useMessageClick'

it.each([
  ['lumodesk-goto://stock?market=hk&code=00700', 'hk00700'],
  ['https://a.b/?x=1&code=BRK.B&market=us', 'usBRK.B'],
  ['https://a.b/?market=hk', undefined],
  ['', undefined],
])('%s leads to %s', (address, stockId) => {
  expect(stockOf(address)).toBe(stockId)
})
