/*
 * Checks how raw daily statistics become chart days, which days get a month label, and how the
 * height is split between lines and bars.
 */
import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import { layOutTrend, monthMarks, toTrendDays, type TrendDay } from './trend'

const aDay = (date: string): TrendDay => ({ date, price: 1, percent: 1, turnover: 1 })

it('names each month once, and the year where it is new', () => {
  // `place` is an index into the days, so December has 2. The first mark stays empty but still
  // counts 2023 as seen, which is why December reads '12'.
  const days = ['2023-11-28', '2023-11-29', '2023-12-01', '2024-01-02', '2024-01-03', '2024-02-01'].map(aDay)
  expect(monthMarks(days)).toEqual([
    { place: 0, text: '' },
    { place: 2, text: '12' },
    { place: 3, text: '2024-01' },
    { place: 5, text: '02' },
  ])
})

it('reads the figures by the scale that comes with them, oldest day first', () => {
  const stat = {
    hsiLatestPrice: scaled(2_000_000),
    derivativePercent: 1234,
    derivativeTurnover: scaled(3e10),
  }
  const stats = [
    { date: 20240103, ...stat },
    { date: 20240102, ...stat },
  ]
  expect(toTrendDays({ priceBase: 2, lastUpdateTime: 0, stats })[0]).toEqual({
    date: '2024-01-02',
    price: 20_000,
    percent: 12.34,
    turnover: 3,
  })
  expect(toTrendDays({ priceBase: 2, lastUpdateTime: 0 })).toEqual([])
})

it('leaves the room of hidden lines to the bars, and of hidden bars to the lines', () => {
  const box = { width: 600, height: 200, left: 50 }
  const shown = { price: true, percent: true, turnover: true }
  const barsTop = (part: object) => layOutTrend([aDay('2024-01-02')], { ...shown, ...part }, box).bars.top
  // The bottom is 200 - 50 = 150, which leaves 135 below the top margin of 15. Lines take 0.8 of
  // that, so the bars begin at 123.
  expect(barsTop({})).toBe(15 + 135 * 0.8)
  expect(barsTop({ price: false })).toBe(barsTop({}))
  expect(barsTop({ price: false, percent: false })).toBe(15)
  expect(barsTop({ turnover: false })).toBe(150)
})
