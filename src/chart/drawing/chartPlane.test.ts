/*
 * Checks that pixels turned into times and prices, then back into pixels, land where the bars now
 * lie. The first test converts with one chart and reads the result with another that has a
 * different range or fewer bars. The second draws past the last minute bar and looks again as the
 * day fills up.
 */
import { expect, it } from 'vitest'
import { KLineType } from '../../net/records/klineTypes'
import type { KLineBar } from '../model/klineBar'
import { aBar } from '../testBars'
import { chartPlane } from './chartPlane'
import { aDrawnChart } from './testChart'

/**
 * 1 January 2024 gives 20240101000000000. That is beyond the safe integers, yet exact, since whole
 * seconds end in 000.
 */
const digits = (time: number) => Number(new Date(time).toISOString().replace(/\D/g, ''))
const DAY = 86_400_000

/** The working days from a Monday on. */
const days = Array.from({ length: 400 }, (_, i) => Date.UTC(2024, 0, 1) + i * DAY)
  .filter((time) => new Date(time).getUTCDay() % 6)
  .map((time) => aBar({ latestTime: digits(time) }))

const minutes = (...clocks: [from: string, to: string][]): KLineBar[] =>
  clocks.flatMap(([from, to]) => {
    const [start, end] = [from, to].map((clock) => Date.parse(`2024-01-02T${clock}Z`))
    // Both ends count: 09:30 to 10:00 makes 31 bars.
    const length = (end! - start!) / 60_000 + 1
    return Array.from({ length }, (_, i) => aBar({ latestTime: digits(start! + i * 60_000) }))
  })

it.each([
  ['pulled', days, 60, 160],
  ['zoomed out', days, 40, 240],
  ['pulled until nothing of it is in view', days, 0, 30],
  ['opened again, with fewer bars', days.slice(100), 0, 120],
])('keeps a shape at its bars and prices on a chart that is %s', (_, bars, start, end) => {
  // Place 30 of this view is bar 50 + 30 = 80, sixteen weeks of five bars after 1 January: 22
  // April.
  const before = aDrawnChart(days, { start: 50, end: 170 })
  const places = chartPlane(before, KLineType.KT_DAY, 'hk00700').toBars([
    [before.bands.centre(30), 120],
    [before.bands.centre(80), 0],
  ])
  expect(places.pointList).toEqual([
    ['2024-04-22 00:00:00', expect.closeTo(60)],
    ['2024-07-01 00:00:00', 100],
  ])

  const after = aDrawnChart(bars, { start, end })
  // With 100 older bars missing, bar 80 has index -20, so only barList can place it.
  const xOf = (bar: number) => expect.closeTo(after.bands.centre(bar - start - (days.length - bars.length)))
  expect(chartPlane(after, KLineType.KT_DAY, 'hk00700').toPixels(places)).toEqual([
    [xOf(80), expect.closeTo(120)],
    [xOf(130), 0],
  ])
})

it('keeps a point drawn ahead of the prices where it is while the day goes on', () => {
  const planeAt = (...clocks: [string, string][]) =>
    chartPlane(aDrawnChart(minutes(...clocks), { xCount: 332 }), KLineType.TIME_SHARING, 'hk00700')
  const places = planeAt(['09:30', '10:00']).toBars([[500, 100]])
  for (const end of ['13:10', '16:00']) {
    const [x] = planeAt(['09:30', '12:00'], ['13:00', end]).toPixels(places)[0]!
    // A place is 600 / 332, about 1.8 pixels, wide.
    expect(Math.abs(x - 500)).toBeLessThan(3)
  }
})
