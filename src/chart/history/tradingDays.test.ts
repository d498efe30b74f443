/*
 * Checks stepping from weekday to weekday, and that isOver and isOffered agree on which day is the
 * newest one available. The clock is faked for each case, because both compare with the current
 * day.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { getCalcDay, isOffered, isOver } from './tradingDays'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each([
  // 2026-06-05 is a Friday.
  { shown: '2026-06-05', before: '2026-06-04', after: '2026-06-08' },
  { shown: '2026-06-08', before: '2026-06-05', after: '2026-06-09' },
])('steps from $shown over the weekend', ({ shown, before, after }) => {
  // From Friday the 5th a step forward passes the 6th and 7th and stops on Monday the 8th; from
  // the 8th a step back passes the same two days.
  expect([getCalcDay(shown, -1), getCalcDay(shown, 1)]).toEqual([before, after])
})

// Sunday at 23:59 is the edge case: Saturday is already over, yet the newest day stays Friday the
// 5th because weekends do not count.
it.each([
  { today: 'Tuesday', now: '2026-06-09T09:00', newest: '2026-06-08' },
  { today: 'Monday', now: '2026-06-08T09:00', newest: '2026-06-05' },
  { today: 'Sunday', now: '2026-06-07T23:59', newest: '2026-06-05' },
])('on a $today the last weekday before is the newest to be had', ({ now, newest }) => {
  vi.setSystemTime(now)
  expect(isOver(newest)).toBe(true)
  // The next weekday is today or still to come. On the Tuesday it is the 9th itself, and isOver
  // compares strictly, so today is refused.
  expect(isOver(getCalcDay(newest, 1))).toBe(false)

  // Months count from 0, so 5 is June; the list runs from the 1st to the 14th and reaches past
  // each faked today.
  const days = Array.from({ length: 14 }, (_, i) => new Date(2026, 5, 1 + i))
  // The time is spelled out because a bare date would be parsed as UTC, whereas the days above are
  // local midnights.
  expect(days.filter(isOffered).at(-1)).toEqual(new Date(`${newest}T00:00`))
})
