/*
 * Checks the arithmetic of a drag without a page: `positionAt` turns a distance into a position,
 * and `shiftsFor` turns that position into an offset for each child.
 */
import { expect, it } from 'vitest'
import { positionAt, shiftsFor } from './sortable'

/** Four rows of 30 pixels. */
const rows = [0, 30, 60, 90].map((start) => ({ start, end: start + 30 }))
/** A wide tab between two narrow ones, 10 pixels apart. */
const tabs = [
  { start: 0, end: 40 },
  { start: 50, end: 150 },
  { start: 160, end: 200 },
]

// The narrow tab's centre goes from 20 to 100, level with the wide one's, which already counts as
// passed. It shifts by 110, from end 40 to end 150.
it.each([
  ['one and a half rows down', rows, 0, 45, 1, [30, -30, 0, 0]],
  ['away and back', rows, 1, 0, 1, [0, 0, 0, 0]],
  ['not quite a row up', rows, 2, -29, 2, [0, 0, 0, 0]],
  ['beyond the start', rows, 3, -500, 0, [30, 30, 30, -90]],
  ['beyond the end', rows, 1, 500, 3, [0, 60, -30, -30]],
  ['a narrow tab past a wide one', tabs, 0, 80, 1, [110, -50, 0]],
  ['a wide tab past a narrow one', tabs, 1, 81, 2, [0, 50, -110]],
])('drags %s', (_, places, from, distance, to, shifts) => {
  expect(positionAt(places, from, distance)).toBe(to)
  expect(shiftsFor(places, from, to)).toEqual(shifts)
})
