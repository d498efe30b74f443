/*
 * Trails prices with a value that closes in on them and changes sides once they cross it. Each row
 * holds the state from which the next bar goes on; rows are zeros until `begin` fills the first
 * full period.
 */
import { at } from '../../core/at'
import type { KLineBar } from '../model/klineBar'
import type { Indicator } from './indicator'
import { extremesOf } from './windows'

/**
 * `isUp` is 1 or 0, since rows hold numbers only.
 */
type Row = [value: number, isUp: number, extreme: number, acceleration: number]

/** Begins on the side from which prices came. */
function begin(bars: readonly KLineBar[], i: number, period: number, step: number): Row {
  const { low, high } = extremesOf(bars, i, period)
  const isUp = at(bars, i).close >= at(bars, i - period + 1).close
  return isUp ? [low, 1, high, step] : [high, 0, low, step]
}

/** Parabolic stop and reverse. Beside its value: whether prices rise, their extreme, and the acceleration. */
export const SAR: Indicator<[number, number, number], Row> = {
  defaults: [4, 2, 20],
  periods: 1,
  lines: () => ['BB'],
  value(bars, i, [period, stepInHundredths, limit], rows) {
    const step = stepInHundredths / 100
    if (i + 1 < period) return [0, 0, 0, 0]
    if (i + 1 === period) return begin(bars, i, period, step)

    const [before, isUp, extreme, factor] = at(rows, i - 1)
    const { low, high } = at(bars, i)
    // The value may not pass the lows, or highs, of the two bars before.
    const near = extremesOf(bars, i - 1, 2)
    const next = before + factor * (extreme - before)
    const value = isUp ? Math.min(next, near.low) : Math.max(next, near.high)

    const reached = isUp ? Math.max(extreme, high) : Math.min(extreme, low)
    // Crossed: the old trend's extreme becomes the value, and the acceleration starts over.
    if (isUp ? low < value : high > value) return [reached, isUp ? 0 : 1, isUp ? low : high, step]
    const isFurther = reached !== extreme
    // By default it grows from 0.02 to at most 0.2, reached after nine new extremes.
    return [value, isUp, reached, isFurther ? Math.min(limit / 100, factor + step) : factor]
  },
}
