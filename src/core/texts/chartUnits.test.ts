import { expect, it } from 'vitest'
import { bigUnit } from './chartUnits'

it.each([
  [[5000, 0], '萬', 1e4],
  [[1, -1e8], '億', 1e8],
  [[1e12], '萬億', 1e12],
])('chooses one unit for a series by its largest value: %j', (values, word, divisor) => {
  expect(bigUnit(values)).toEqual({ word, divisor })
})

it('has no unit for a series of zeros', () => {
  expect(bigUnit([0, 0])).toBeUndefined()
})
