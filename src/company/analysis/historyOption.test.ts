/*
 * Checks that the chart option built from holding days turns a missing figure into a gap and still
 * has finite axis bounds. Each case hands partial overrides to draw, which reads them into days
 * and builds the option from these. Only the series data and axis bounds are compared.
 */
import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import type { ConnectHoldingDay } from '../../net/records/analysisRecords'
import { connectHolding, readDay } from './histories'
import { historyOption } from './historyOption'

/**
 * With priceBase 2 a close of scaled(110) comes out as 1.1, and a holdRatio of 1234 as 12.34.
 */
const day = {
  ...{ date: 20260105, open: scaled(100), close: scaled(110), pctchng: 100, netchng: scaled(1) },
  ...{ holdRatio: 1234, scmHoldings: 5, netPurchaseAmount: -20, priceBase: 2 },
}
type Part = Partial<Record<keyof ConnectHoldingDay, unknown>>
function draw(...parts: Part[]) {
  const days = parts.map((part) =>
    readDay(connectHolding, { ...day, ...part } as ConnectHoldingDay & { priceBase: number }),
  )
  const { series, yAxis } = historyOption(days, () => document.body) as {
    series: { data: unknown[] }[]
    yAxis: { min: number; max: number }[]
  }
  return { days, values: series.map(({ data }) => data), axes: yAxis.map(({ min, max }) => [min, max]) }
}

it('leaves a gap where a day lacks a figure, and draws the others whole', () => {
  const whole = draw({}, { holdRatio: 1334, close: scaled(120), netPurchaseAmount: 10 })
  const { days, values, axes } = draw(
    {},
    { holdRatio: undefined, close: undefined, netPurchaseAmount: undefined },
    { holdRatio: 1334, close: scaled(120), netPurchaseAmount: 10 },
  )
  expect(values).toEqual([
    [12.34, '-', 13.34],
    [1.1, '-', 1.2],
    [-20, '-', 10],
  ])
  // Were the missing day counted as 0, the lower ends of both line axes would drop.
  expect(axes).toEqual(whole.axes)
  expect(days[1]!.facts.map(({ text }) => text)).toEqual(['--', '5股', '--'])
})

it('has axes for figures of which there are none', () => {
  expect(draw({ holdRatio: undefined, close: undefined }).axes.flat().every(Number.isFinite)).toBe(true)
})
