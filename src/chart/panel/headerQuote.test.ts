import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import { KLineDirection, KLineType } from '../../net/records/klineTypes'
import type { QuoteRow } from '../../net/records/quoteRow'
import type { KLineBar } from '../model/klineBar'
import { priceOfBar, statusWord, tradeTime, type ShownPrice } from './headerQuote'

const { KD_FORWARD, KD_BACKWARD } = KLineDirection
const row: Partial<QuoteRow> = { preClose: scaled(10_000), priceBase: 3 }
/** Its own change is counted from another price than yesterday's close. */
const bar = { price: 11, netchng: 3, pctchng: 3750 } as KLineBar

it.each<[string, KLineType, KLineDirection, Partial<QuoteRow>, ShownPrice | undefined]>([
  ['day', KLineType.KT_DAY, KD_FORWARD, row, { price: 11, change: 3, percent: 3750 }],
  ['minute line', KLineType.TIME_SHARING, KD_BACKWARD, row, { price: 11, change: 3, percent: 3750 }],
  ['week', KLineType.KT_WEEK, KD_FORWARD, row, { price: 11, change: 1, percent: 1000 }],
  ['one minute', KLineType.KT_MIN1, KD_FORWARD, row, { price: 11, change: 1, percent: 1000 }],
  ['prices that nobody paid', KLineType.KT_DAY, KD_BACKWARD, row, undefined],
  ['nothing to count from', KLineType.KT_WEEK, KD_FORWARD, { priceBase: 3 }, undefined],
])('takes the price and the change of today from the chart: %s', (_, type, direction, quote, expected) => {
  expect(priceOfBar(bar, type, direction, quote)).toEqual(expected)
})

it('tells the state of the stock before that of its market', () => {
  const msInfo = { status: 7, desc: 'x', statusDesc: [{ name: '甲' }, { name: '乙' }, { name: 'c' }] }
  const usStock = { market: 'us', msInfo }
  expect(statusWord({ trdStatus: 1, msInfo }, usStock)).toBe('停牌')
  expect(statusWord({ trdStatus: 7, msInfo }, usStock)).toBe('收盤價')
  expect(statusWord({ trdStatus: 7, msInfo })).toBe('乙')
})

it('tells when the last trade was', () => {
  expect(tradeTime({ market: 'hk', latestTime: 20260304155901000 })).toBe('03-04 15:59')
  expect(tradeTime({ market: 'us', latestTime: 20260304155901000 })).toBe('03-04 15:59（美東）')
  expect(tradeTime({ market: 'us' })).toBe('')
})
