import { expect, it } from 'vitest'
import { readOsType } from './osType'

it.each([
  ['Mozilla/5.0 (Windows NT 5.1)', 'xp'],
  ['Mozilla/5.0 (Windows NT 10.0; Win64; x64)', 'windows'],
  ['Mozilla/5.0 (X11; Linux x86_64)', 'windows'],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)', 'ios'],
])('%s is %s', (userAgent, kind) => {
  expect(readOsType(userAgent)).toBe(kind)
})
