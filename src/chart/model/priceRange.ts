import type { KLineBar } from './klineBar'
import { isMainland } from './tradingMinutes'

export interface Range {
  min: number
  max: number
}

/** The least and the greatest of the values that are numbers; both 0 where there are none. */
export function rangeOf(...lists: Iterable<number>[]): Range {
  let min = Infinity
  let max = -Infinity
  for (const list of lists)
    for (const value of list) {
      if (value < min) min = value
      if (value > max) max = value
    }
  return min > max ? { min: 0, max: 0 } : { min, max }
}

/** Both ends moved out by a share of the span. */
export function widen({ min, max }: Range, share: number): Range {
  const margin = (max - min) * share
  return { min: min - margin, max: max + margin }
}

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
  const reach = Math.max(Math.abs(range.max - base), Math.abs(range.min - base))
  return { min: base - reach, max: base + reach }
}
