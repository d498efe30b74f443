import { expect, it } from 'vitest'
import {
  arrayMax,
  arrayMin,
  bigUnitLocal,
  bigUnitLocalByBase,
  bigUnitZh,
  bigUnitZhByBase,
} from './chartUnits'

it('finds the largest and the smallest value', () => {
  expect([arrayMax([-3, 2, 1]), arrayMin([-3, 2, 1])]).toEqual([2, -3])
  expect([arrayMax([]), arrayMin([])]).toEqual([undefined, undefined])
})

it('chooses one unit for a series by its largest value', () => {
  expect(bigUnitZh([5000, 0])).toBe('万')
  expect(bigUnitLocal([1, -1e8])).toBe('億')
  expect(bigUnitZh([1e12])).toBe('万亿')
  expect(bigUnitZh([0])).toBe('')
  expect(bigUnitZhByBase([1e5], 1)).toBe('亿')
  expect(bigUnitLocalByBase([1e5], 2)).toBe('億')
  expect(bigUnitLocalByBase([1e5], 0)).toBe('萬')
})
