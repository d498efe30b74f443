import { expect, it } from 'vitest'
import { rowsInView } from './useRowWindow'

it.each([
  ['the top', 6000, 0, 300, 0, 10],
  ['rows shown in part', 6000, 45, 300, 1, 12],
  ['the end', 6000, 179_700, 300, 5990, 6000],
  ['a list that has become shorter', 20, 3000, 300, 10, 20],
  ['a list that fits', 3, 0, 300, 0, 3],
])('finds the rows in view at %s', (_, count, scrollTop, height, start, end) =>
  expect(rowsInView(count, scrollTop, height)).toEqual({ start, end }),
)
