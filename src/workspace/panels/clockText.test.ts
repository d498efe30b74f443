import { expect, it } from 'vitest'
import { clockText } from './clockText'

it.each([
  ['bj', '2026-01-15T16:05:09Z', '00:05:09', '北京(CN) 2026/01/16 CCT'],
  ['us', '2026-01-15T04:05:09Z', '23:05:09', '美東(US) 2026/01/14 EST'],
  ['us', '2026-07-15T04:05:09Z', '00:05:09', '美東(US) 2026/07/15 EDT'],
] as const)('the clock of %s at %s', (zone, moment, time, date) => {
  expect(clockText(Date.parse(moment), zone)).toEqual({ time, date })
})
