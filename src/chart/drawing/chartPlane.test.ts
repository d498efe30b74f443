import { expect, it } from 'vitest'
import { KLineType } from '../../net/klineTypes'
import type { KLineBar } from '../model/klineBar'
import { aBar } from '../testBars'
import { chartPlane } from './chartPlane'
import { aDrawnChart } from './testChart'

const digits = (time: number) => Number(new Date(time).toISOString().replace(/\D/g, ''))
const DAY = 86_400_000

/** The working days from a Monday on. */
const days = Array.from({ length: 400 }, (_, i) => Date.UTC(2024, 0, 1) + i * DAY)
  .filter((time) => new Date(time).getUTCDay() % 6)
  .map((time) => aBar({ latestTime: digits(time) }))

const minutes = (...clocks: [from: string, to: string][]): KLineBar[] =>
  clocks.flatMap(([from, to]) => {
    const bars = []
    for (
      let time = Date.parse(`2024-01-02T${from}Z`);
      time <= Date.parse(`2024-01-02T${to}Z`);
      time += 60_000
    )
      bars.push(aBar({ latestTime: digits(time) }))
    return bars
  })

it.each([
  ['pulled', days, 60, 160],
  ['zoomed out', days, 40, 240],
  ['pulled until the point is out of view', days, 0, 30],
  ['one to which older bars were loaded', days.slice(50), 0, 120],
])('keeps a point at its bar and price on a chart that is %s', (_, bars, start, end) => {
  const before = aDrawnChart(days, { start: 50, end: 170 })
  const point = chartPlane(before, KLineType.KT_DAY, 'hk00700').toBars([before.bands.centre(30), 120])
  expect(point).toEqual(['2024-04-22 00:00:00', expect.closeTo(60)])

  const after = aDrawnChart(bars, { start, end })
  const [x, y] = chartPlane(after, KLineType.KT_DAY, 'hk00700').toPixels(point)
  expect(x).toBeCloseTo(after.bands.centre(80 - start - (days.length - bars.length)))
  expect(y).toBeCloseTo(120)
})

it('keeps a point drawn ahead of the prices where it is while the day goes on', () => {
  const planeAt = (...clocks: [string, string][]) =>
    chartPlane(aDrawnChart(minutes(...clocks), { xCount: 332 }), KLineType.TIME_SHARING, 'hk00700')
  const morning = planeAt(['09:30', '10:00'])
  const point = morning.toBars([500, 100])
  for (const later of [
    planeAt(['09:30', '12:00'], ['13:00', '13:10']),
    planeAt(['09:30', '12:00'], ['13:00', '16:00']),
  ])
    expect(Math.abs(later.toPixels(point)[0] - 500)).toBeLessThan(3)
})
