/*
 * Checks the indicators against the `trading-signals` library, or against sums done by hand for
 * ARBR and CR, which have no entry in `expected`. Further tests run every indicator through bars
 * without trade, odd parameters and changing lists of bars. `rowsOf` makes a new series on each
 * call, so its result owes nothing to remembered rows and can serve as the measure for a series
 * that is reused.
 */
import * as library from 'trading-signals'
import { expect, it, test } from 'vitest'
import { aBar, walk } from '../testBars'
import { IndicatorSeries } from './indicator'
import { indicators, type IndicatorCode } from './indicators'

const bars = walk(600)
const rowsOf = (code: IndicatorCode, params?: number[], of = bars) =>
  new IndicatorSeries(indicators[code], params).valuesOf(of)

/**
 * The part that the library's classes have in common. `update` gives null until enough bars are
 * in; `false` adds an input and does not replace the last one.
 */
interface Fed<Input, Result> {
  update(input: Input, replace: boolean): Result | null
}
/** What a library makes of the same bars, once its start no longer shows. */
const feed = <Input, Result>(indicator: Fed<Input, Result>, inputs: readonly Input[]) =>
  inputs.map((input) => indicator.update(input, false))

/** From a list for each line to the values of all lines at each bar. */
const byBar = (...lines: (number | null)[][]) => lines[0]!.map((_, i) => lines.map((line) => line[i]!))

const closes = bars.map(({ close }) => close)
const { SMA, EMA, WSMA, BollingerBands, MACD, PSAR, RSI, StochasticOscillator, WilliamsR, EMV } = library

/**
 * KDJ starts K and D at 50, so 50 also fills in for the library's missing values. `WSMA(3)` moves
 * a third of the way to each new value, as KDJ does with its default of 3.
 */
function smoothedStochastic() {
  const raw = feed(new StochasticOscillator({ kPeriod: 9, kSlowingPeriod: 1, dPeriod: 1 }), bars)
  const k = feed(
    new WSMA(3),
    raw.map((value) => value?.stochK ?? 50),
  )
  const d = feed(
    new WSMA(3),
    k.map((value) => value ?? 50),
  )
  return byBar(
    k,
    d,
    k.map((value, i) => 3 * value! - 2 * d[i]!),
  )
}

/**
 * The zeros for missing averages are gone from the results long before the first bar that is
 * compared.
 */
function averageDistance() {
  const short = feed(new SMA(10), closes)
  const long = feed(new SMA(50), closes)
  const distance = short.map((value, i) => (value ?? 0) - (long[i] ?? 0))
  return byBar(distance, feed(new SMA(10), distance))
}

const volumes = bars.map(({ volume }) => volume)
/**
 * EMV divides by the money traded, the library by `volume`, so the amount takes that place.
 */
const turnovers = bars.map((bar) => ({ ...bar, volume: bar.amount }))

/**
 * The library's results are brought to the chart's form: WR changes sign, the MACD bar is doubled,
 * and the EMV mean becomes a sum of 14 at a scale of 1e8, hence 14e8. Only lines listed here are
 * compared, so EMVA is not.
 */
const expected: Partial<Record<IndicatorCode, (number | null)[][]>> = {
  MA: byBar(...[5, 20, 60, 120, 250].map((period) => feed(new SMA(period), closes))),
  EMA: byBar(...[5, 10, 20].map((period) => feed(new EMA(period), closes))),
  RSI: byBar(...[6, 12, 24].map((period) => feed(new RSI(period), closes))),
  WR: byBar(...[10, 6].map((period) => feed(new WilliamsR(period), bars).map((value) => -value!))),
  SAR: byBar(feed(new PSAR({ accelerationStep: 0.02, accelerationMax: 0.2 }), bars)),
  MAVOL: byBar(...[1, 5, 10, 20].map((period) => feed(new SMA(period), volumes))),
  EMV: byBar(feed(new EMV(14, 1), turnovers).map((mean) => 14e8 * mean!)),
  BOLL: feed(new BollingerBands(20, 2), closes).map((band) => [
    band?.middle ?? 0,
    band?.upper ?? 0,
    band?.lower ?? 0,
  ]),
  MACD: feed(new MACD(new EMA(12), new EMA(26), new EMA(9)), closes).map((value) => [
    value?.macd ?? 0,
    value?.signal ?? 0,
    2 * (value?.histogram ?? 0),
  ]),
  KDJ: smoothedStochastic(),
  DMA: averageDistance(),
}

test.each(Object.entries(expected) as [IndicatorCode, number[][]][])(
  '%s is as others have it',
  (code, others) => {
    const rows = rowsOf(code)
    // By bar 300 the longest average, of 250, is full, and the smoothed lines no longer show their
    // different starts.
    for (let i = 300; i < bars.length; i++)
      others[i]!.forEach((value, line) => expect(rows[i]![line]).toBeCloseTo(value, 6))
  },
)

// With a period of 2, the first bar only serves as the one before.
it('weighs highs against lows for ARBR and CR', () => {
  const three = [
    aBar({ open: 10, high: 12, low: 9, close: 11 }),
    aBar({ open: 11, high: 13, low: 10, close: 10 }),
    aBar({ open: 10, high: 14, low: 8, close: 13 }),
  ]
  // AR: (2 + 4) / (1 + 2). BR, from closes of 11 and 10: (2 + 4) / (1 + 2).
  expect(rowsOf('ARBR', [2], three)[2]).toEqual([200, 200])
  // From middles of 10.5 and 11.5: (2.5 + 2.5) / (0.5 + 3.5).
  expect(rowsOf('CR', [2, 1, 1, 1, 1], three)[2]![0]).toBe(125)
})

const codes = Object.keys(indicators) as IndicatorCode[]

test.each(codes)('%s stays a number where nothing is traded, and recovers', (code) => {
  const flat = Array.from({ length: 30 }, () => aBar({ volume: 0, amount: 0 }))
  const rows = rowsOf(code, undefined, [...flat, ...bars.slice(0, 100), ...flat])
  expect(rows.flat().every(Number.isFinite)).toBe(true)
  // Bars 30 to 129 are traded ones, so the first line has to move again here.
  expect(rows[120]![0]).not.toBe(rows[121]![0])
})

test.each(codes)('%s takes any parameters that can be typed', (code) => {
  // Zeros and fractions are raised or cut to whole periods of at least 1; missing parameters take
  // their defaults.
  for (const params of [[0, 0, 0, 0, 0], [2.5, 1.5, 0.5], []])
    expect(rowsOf(code, params).flat().every(Number.isFinite)).toBe(true)
})

test.each(codes)('%s works out one value for a new price, and all for other bars', (code) => {
  const indicator = indicators[code]
  let asked = 0
  const counting = {
    ...indicator,
    // Counts each calculation, then passes it on. `rowsOf` uses the plain indicator and so leaves
    // the count alone.
    value: (...args: Parameters<typeof indicator.value>) => (asked++, indicator.value(...args)),
  }
  const series = new IndicatorSeries(counting)
  // A copy, as other tests use `bars` too.
  const list = [...bars]
  series.valuesOf(list)

  asked = 0
  list[list.length - 1] = aBar({ close: 120, latestTime: 600 })
  series.valuesOf(list)
  expect(asked).toBe(1)
  list.push(aBar({ close: 121, latestTime: 601 }))
  expect(series.valuesOf(list)).toEqual(rowsOf(code, undefined, list))
  // The added bar costs one value more; the 600 rows before it are kept.
  expect(asked).toBe(2)

  // Older bars in front shift every index, so all rows must be worked out anew.
  list.unshift(...walk(5))
  expect(series.valuesOf(list)).toEqual(rowsOf(code, undefined, list))
})
