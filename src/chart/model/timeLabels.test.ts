/*
 * Checks the texts of the time axis for single days of several markets, then for five days and for
 * ordinary bars. Each row of the table gives the first minute, the kind of day and the labels
 * expected from them.
 */
import { expect, test } from 'vitest'
import { UsSession } from '../../core/session/usSession'
import { KLineType } from '../../net/records/klineTypes'
import type { TradingDay } from '../../quote'
import { aBar } from '../testBars'
import { timeLabels } from './timeLabels'

test.each<[string, TradingDay, string[]]>([
  ['09:30', { market: 'hk' }, ['09:30', '12:00/13:00', '16:00']],
  ['16:15', { market: 'hk', greyFlag: 1 }, ['16:15', '18:30']],
  ['09:30', { market: 'sh', listSector: 12 }, ['09:30', '11:30/13:00', '15:30']],
  ['09:30', { market: 'us' }, ['09:30', '12:45', '16:00']],
  ['16:01', { market: 'us', session: UsSession.AFTER }, ['16:01', '18:00', '20:00']],
  ['09:30', { market: 'us', optionSymbol: { symbol: 'SPX' } }, ['09:30', '12:45', '16:15']],
])('a day from %s of %j has the labels %j', (first, day, labels) => {
  // Appends seconds and milliseconds to make all 17 digits: "09:30" becomes 20260102093000000.
  const bars = [aBar({ latestTime: Number(`20260102${first.replace(':', '')}00000`) })]
  expect(timeLabels(bars, KLineType.TIME_SHARING, day)).toEqual(labels)
})

test('a US half day ends early, five days have a label each, and bars the first and the last', () => {
  // Two bars share 2 January, so the five-day axis must merge them into one label, while minute
  // bars use just the first and last of the three.
  const bars = [202601020930, 202601020931, 202601050930].map((time) => aBar({ latestTime: time * 1e5 }))
  const us = { market: 'us', session: UsSession.FULL, isHalfDay: true }
  expect(timeLabels(bars, KLineType.TIME_SHARING, us)[2]).toBe('17:00')
  expect(timeLabels(bars, KLineType.TIME_SHARING_DAY5, us)).toEqual(['01/02', '01/05'])
  expect(timeLabels(bars, KLineType.KT_MIN1, us)).toEqual(['2026-01-02 09:30', '2026-01-05 09:30'])
})
