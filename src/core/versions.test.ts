/*
 * Checks that parts compare as numbers: 10 follows 9, and 1.7 precedes 1.7.0.
 */
import { expect, it } from 'vitest'
import { compareVersion } from './versions'

it.each([
  ['1.7.0', '1.7.0', 0],
  ['1.6.4', '1.7.0', -1],
  ['1.10.0', '1.9.9', 1],
  ['1.7', '1.7.0', -1],
  ['2', '1.9', 1],
])('compares %s with %s', (a, b, order) => {
  expect(compareVersion(a, b)).toBe(order)
})
