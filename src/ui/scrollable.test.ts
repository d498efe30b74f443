/*
 * Checks how an offset and two sizes become the length and start of a bar.
 */
import { expect, it } from 'vitest'
import { placeBar } from './scrollable'

// 100 / 10,100 is below the minimum of 0.1, so the start becomes 0.9 * 5000 / 10,000 = 0.45.
it.each([
  ['half of the content, at its end', 100, 200, 100, 0.5, 0.5],
  ['a bar that stays long enough to take', 5000, 10_100, 100, 0.1, 0.45],
  ['content that fits', 0, 80, 100, 1, 0],
  ['a hidden element', 0, 0, 0, 1, 0],
])('places the bar for %s', (_, scrollLeft, scrollWidth, clientWidth, length, start) => {
  expect(placeBar({ scrollLeft, scrollWidth, clientWidth })).toEqual({ length, start })
})
