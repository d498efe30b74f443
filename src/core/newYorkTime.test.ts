import { expect, it } from 'vitest'
import { toNewYorkTime } from './newYorkTime'

it.each([
  ['2024-07-01T13:30:59.900Z', new Date(2024, 6, 1, 9, 30, 59)],
  ['2024-01-02T05:00:00Z', new Date(2024, 0, 2, 0, 0, 0)],
])('reads the New York clock at %s', (instant, local) => {
  expect(toNewYorkTime(new Date(instant))).toEqual(local)
})
