/*
 * Checks how the server's series become rows by day, and how these rows become the geometry of the
 * flow chart. The layout tests use one bar series for money and one line series for an index, with
 * a small set of rows whose pixels and axis values can be worked out by hand.
 */
import { expect, it } from 'vitest'
import { directions, toDayRows } from './flows'
import { layFlow, type ChartSeries, type DayRow } from './layFlow'

it('puts the values of one day together, whatever days the exchanges are closed', () => {
  // Times are written as YYYYMMDD followed by nine digits for the time of day, so day 9 gives
  // 20240509000000000.
  const point = (day: number, value: object) => ({ time: 20240500e9 + day * 1e9, ...value })
  const rows = toDayRows(
    [
      { code: '000001', klineList: [point(9, { price: 310_000 }), point(7, { price: 300_000 })] },
      { code: 'HKSCSH', klineList: [point(9, { amount: 500 }), point(8, { amount: -300 })] },
      { code: 'HKSCSZ', klineList: [point(8, { amount: 200 })] },
    ],
    directions.north,
  )
  // The first link, HKSCSH, decides the days, so the 7th, known only to the index, is dropped.
  // -300 / 100 gives -3 and 310000 / 100 gives 3100; whatever has no point that day is NaN.
  expect(rows).toEqual([
    { date: '2024-05-08', values: { HKSCSH: -3, HKSCSZ: 2, '000001': NaN, '399001': NaN } },
    { date: '2024-05-09', values: { HKSCSH: 5, HKSCSZ: NaN, '000001': 3100, '399001': NaN } },
  ])
  expect(toDayRows([], directions.south)).toEqual([])
})

const series: ChartSeries[] = [
  { key: 'flow', type: 'bar', name: '', color: 'blue' },
  { key: 'index', type: 'line', name: '', color: 'red' },
]
/**
 * Less the margins of 12 and the 22 for dates, the plot runs from 12 to 597 and is 200 high, with
 * its middle at 100.
 */
const size = { width: 609, height: 222 }
const whole = { scale: 1, shift: 0 }
const rowsOf = (...values: [flow: number, index: number][]): DayRow[] =>
  values.map(([flow, index], i) => ({ date: `2024-05-0${i + 1}`, values: { flow, index } }))

it('draws money that flows out below the middle, and a gap where an index has no value', () => {
  const rows = rowsOf([5.3e9, 305], [-5.3e9, NaN], [0, 331], [1e9, 320])
  const { bars, lines, amounts, levels, plot } = layFlow(rows, series, whole, size)
  // The largest flow, 5.3e9, plus a tenth is 5.83e9, which rounds out to 6e9 on both sides.
  expect(amounts).toEqual([6e9, 0, -6e9])
  expect(levels).toEqual([335, 317.5, 300])
  // Takes the height of each bar from its path. Pixels grow downwards, so money flowing in gives a
  // negative number; the day with 0 draws no bar, leaving three.
  const [up, down, last] = [...bars[0]!.path.matchAll(/M\S+ (\S+?)V(\S+?)h/g)].map(([, from, to]) =>
    Math.round(Number(to) - Number(from)),
  )
  expect([up! < 0, down, last! < 0]).toEqual([true, -up!, true])
  // The second day has no value, so the third begins a new stroke with M and only the fourth is
  // joined by L.
  expect(lines[0]!.path.match(/[ML]/g)).toEqual(['M', 'M', 'L'])
  expect(plot.middle).toBe(100)
})

it('has nothing to tell where all is hidden, or nothing flowed', () => {
  const rows = rowsOf([0, 300])
  expect(layFlow(rows, [], whole, size)).toMatchObject({ bars: [], lines: [], amounts: [], levels: [] })
  const { bars, amounts, level } = layFlow(rows, series, whole, size)
  expect([bars[0]!.path, amounts[0], level.y(300)]).toEqual(['', 0, 100])
})

it('shows the same day at the pointer however wide the days are', () => {
  const rows = rowsOf([1, 1], [2, 2], [3, 3], [4, 4])
  // The days together are 585 * 8 = 4680 pixels wide and begin at 12 * 8 - 84 = 12, so the first
  // one alone fills the plot.
  const { bands } = layFlow(rows, series, { scale: 8, shift: 12 * -7 }, size)
  expect([bands.start(0), bands.index(12), bands.index(597)]).toEqual([12, 0, 0])
})
