import { expect, it } from 'vitest'
import { columnsBetween } from './useColumnWindow'

it.each([
  ['all', -200, Infinity, 0, 4],
  ['some, two of them in part', 150, 250, 1, 3],
  ['up to an edge', 100, 200, 1, 2],
  ['none', 500, 600, 4, 4],
])('finds the columns in view: %s', (_, from, to, first, last) =>
  expect(columnsBetween([100, 100, 100, 100], from, to)).toEqual({ first, last }),
)
