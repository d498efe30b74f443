/*
 * Finds the lowest and highest value to show, for candles from their lows and highs, and for lines
 * from prices, averages and a base price where there is one.
 */
import { rangeOf, type Range } from '../../plot'
import { isMainland } from '../../quote'
import type { KLineBar } from './klineBar'

export function candleRange(bars: readonly KLineBar[]): Range {
  return rangeOf(
    bars.map(({ low }) => low),
    bars.map(({ high }) => high),
  )
}

/** Mainland charts have yesterday's close in the middle; the others have it in view. */
export function lineRange(bars: readonly KLineBar[], market: string, base = bars[0]?.preClose): Range {
  const range = rangeOf(
    bars.map(({ price }) => price),
    bars.map(({ avg }) => avg),
  )
  if (!base) return range
  if (!isMainland(market)) return rangeOf([range.min, range.max, base])
  // The larger distance counts for both sides: base 10 with prices from 9.8 to 10.5 gives 9.5 to
  // 10.5.
  const reach = Math.max(Math.abs(range.max - base), Math.abs(range.min - base))
  return { min: base - reach, max: base + reach }
}
