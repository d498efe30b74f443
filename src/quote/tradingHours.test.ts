import { expect, test } from 'vitest'
import { UsSession } from '../core/session/usSession'
import { hoursOfKind, minutesIn, tradingHours, type TradingDay } from './tradingHours'

test.each<[string, TradingDay, number, string]>([
  ['09:30', { market: 'hk' }, 332, '16:00'],
  ['16:15', { market: 'hk', greyFlag: 1 }, 136, '18:30'],
  ['14:15', { market: 'hk', greyFlag: 2 }, 136, '16:30'],
  ['09:30', { market: 'sh', listSector: 12 }, 272, '15:30'],
  ['09:30', { market: 'sz' }, 242, '15:00'],
  ['09:00', { market: 'sg' }, 438, '17:16'],
  ['09:30', { market: 'us' }, 391, '16:00'],
  ['04:00', { market: 'us', session: UsSession.FULL }, 963, '20:00'],
  ['04:00', { market: 'us', session: UsSession.FULL, isHalfDay: true }, 783, '17:00'],
  ['09:30', { market: 'us', optionSymbol: { symbol: 'SPX' } }, 406, '16:15'],
])('a day from %s of %j has %i minutes and ends at %s', (first, day, minutes, end) => {
  const hours = tradingHours(day, first)
  expect([minutesIn(hours), hours.stretches.at(-1)![1]]).toEqual([minutes, end])
})

test('the kind that comes with a line tells its hours, and without one it is the main day', () => {
  const days = [hoursOfKind('hk'), hoursOfKind('usoption', 0), hoursOfKind('sh', 3), hoursOfKind('us', 4)]
  expect(days.map(minutesIn)).toEqual([332, 391, 272, 331])
})
