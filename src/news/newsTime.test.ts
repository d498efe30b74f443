import { expect, it, vi } from 'vitest'
import { newsTime } from './newsTime'

it.each([
  ['2026-03-01T09:05:00', '今天 09:05'],
  ['2026-02-28T23:59:00', '昨天 23:59'],
  ['2026-02-27T23:59:00', '2026-02-27 23:59'],
])('%s, read early on the first of March, was %s', (time, text) => {
  vi.setSystemTime('2026-03-01T10:00:00')
  expect(newsTime(new Date(time).getTime() / 1000)).toBe(text)
})
