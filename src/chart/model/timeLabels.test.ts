import { expect, test } from 'vitest'
import { UsSession } from '../../core/usSession'
import { KLineType } from '../../net/klineTypes'
import { aBar } from '../testBars'
import { timeLabels } from './timeLabels'
import { dealingMinutes, type TradingDay } from './tradingMinutes'

test.each<[string, TradingDay, number, string[]]>([
  ['09:30', { market: 'hk' }, 332, ['09:30', '12:00/13:00', '16:00']],
  ['16:15', { market: 'hk', greyFlag: 1 }, 138, ['16:15', '18:30']],
  ['09:30', { market: 'sh', listSector: 12 }, 272, ['09:30', '11:30/13:00', '15:30']],
  ['09:30', { market: 'sz' }, 242, ['09:30', '11:30/13:00', '15:00']],
  ['09:30', { market: 'us' }, 391, ['09:30', '12:45', '16:00']],
  ['16:01', { market: 'us', session: UsSession.AFTER }, 241, ['16:01', '18:00', '20:00']],
  ['09:30', { market: 'us', optionSymbol: { symbol: 'SPX' } }, 391, ['09:30', '12:45', '16:15']],
])('a day from %s of %j has %i minutes and the labels %j', (first, day, minutes, labels) => {
  const bars = [aBar({ latestTime: Number(`20260102${first.replace(':', '')}00000`) })]
  expect(dealingMinutes(day)).toBe(minutes)
  expect(timeLabels(bars, KLineType.TIME_SHARING, day)).toEqual(labels)
})

test('a US half day ends early, five days have a label each, and bars the first and the last', () => {
  const bars = [202601020930, 202601020931, 202601050930].map((time) => aBar({ latestTime: time * 1e5 }))
  const us = { market: 'us', session: UsSession.FULL }
  expect(timeLabels(bars, KLineType.TIME_SHARING, us, true)[2]).toBe('17:00')
  expect(timeLabels(bars, KLineType.TIME_SHARING_DAY5, us)).toEqual(['01/02', '01/05'])
  expect(timeLabels(bars, KLineType.KT_MIN1, us)).toEqual(['2026-01-02 09:30', '2026-01-05 09:30'])
})
