import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { isDateOffered, lastDate } from './expiry'

const now = dayjs('2026-07-08T23:30')

it.each([
  {
    days: 90,
    last: '2026-10-05',
    offered: ['2026-07-09', '2026-10-05'],
    refused: ['2026-07-08', '2026-10-06'],
  },
  { days: 1, last: '2026-07-08', offered: [], refused: ['2026-07-07', '2026-07-08', '2026-07-09'] },
])('offers the dates from tomorrow to the last of $days days', ({ days, last, offered, refused }) => {
  expect(lastDate(days, now)).toBe(last)
  const isOffered = (date: string) => isDateOffered(dayjs(date).toDate(), days, now)
  expect([...offered, ...refused].filter(isOffered)).toEqual(offered)
})
