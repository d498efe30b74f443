import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { dateFormat, formatDate, formatRelativeTime, formatText2Time, formatTime, formatYmd } from './dates'

it.each([
  ['20230115093012345', 'time', '2023-01-15 09:30'],
  [20230115093012, 'timeStr', '09:30'],
  ['20230115093012', 'date', '2023-01-15'],
  ['2023-01-15 09:30:12', 'date', '2023-01-'],
  ['20230115', 'time', '20230115'],
  [undefined, 'time', ''],
] as const)('formatText2Time(%j, %j)', (digits, kind, text) => {
  expect(formatText2Time(digits, kind)).toBe(text)
})

it('writes days', () => {
  expect(dateFormat(20230115, '/')).toBe('2023/01/15')
  expect(formatYmd('2023011509')).toBe('2023-01-15')
  expect(formatYmd(0)).toBe('--')
  expect(formatDate('20230115093012345', 'MM/DD HH:mm:ss.SSS')).toBe('01/15 09:30:12.345')
  expect(formatDate('2023-01-15 09:30:12', 'HH:mm')).toBe('09:30')
  expect(formatDate(20230115)).toBe('2023-01-15')
  expect([undefined, 0, '00000000', '--'].map((value) => formatDate(value))).toEqual(['--', '--', '--', '--'])
  expect(formatTime(new Date(2023, 0, 15, 9, 30).getTime() / 1000)).toBe('01-15 09:30')
})

const MINUTE = 60_000
// In summer, as the days before it are: no change of clocks lies between.
const now = new Date(2024, 5, 1, 12)
beforeEach(() => void vi.useFakeTimers({ now }))
afterEach(() => void vi.useRealTimers())

it.each([
  [10_000, '1分鐘前'],
  [-5_000, '1分鐘前'],
  [59.5 * MINUTE, '60分鐘前'],
  [60 * MINUTE, '06-01 11:00'],
  [24 * 60 * MINUTE * 300, '08-06 12:00'],
  [24 * 60 * MINUTE * 366, '2023-06-01 12:00'],
])('tells a time %d ms ago', (elapsed, text) => {
  const time = now.getTime() - elapsed
  expect(formatRelativeTime(time)).toBe(text)
  expect(formatRelativeTime(time / 1000)).toBe(text)
})
