/*
 * Checks how values become shares of a half circle, negative ones counting as nothing, and where
 * such a share lies on it.
 */
import { expect, it } from 'vitest'
import { pointAt, toSegments } from './halfRing'

it('divides the half circle from left to right', () => {
  expect(toSegments([1, 0, 3])).toEqual([
    { from: 0, to: 0.25 },
    { from: 0.25, to: 0.25 },
    { from: 0.25, to: 1 },
  ])
  expect(toSegments([0, -1])).toEqual([
    { from: 0, to: 0 },
    { from: 0, to: 0 },
  ])
  expect(pointAt(0, 10)[0]).toBe(-10)
  expect(pointAt(0.5, 10)[1]).toBe(-10)
})
