import type { Prices } from '../market/run'

/** Which way a pattern points. */
export type Direction = 'up' | 'down' | 'flat'

type Minutes = readonly Prices[]

const highest = (minutes: Minutes) => Math.max(...minutes.map(({ high }) => high))
const lowest = (minutes: Minutes) => Math.min(...minutes.map(({ low }) => low))
const average = (minutes: Minutes) => minutes.reduce((all, { close }) => all + close, 0) / minutes.length

/** The last price leaves the range of twenty minutes. */
function breakout(minutes: Minutes): Direction | undefined {
  const { close } = minutes.at(-1)!
  const before = minutes.slice(-21, -1)
  if (close > highest(before)) return 'up'
  return close < lowest(before) ? 'down' : undefined
}

/** One minute takes back all of the minute before, and more. */
function engulfing(minutes: Minutes): Direction | undefined {
  const [before, last] = minutes.slice(-2)
  if (!before || !last) return undefined
  const [was, is] = [before.close - before.open, last.close - last.open]
  if (was < 0 && is > 0 && last.close > before.open) return 'up'
  return was > 0 && is < 0 && last.close < before.open ? 'down' : undefined
}

/** The average of five minutes stands above or below that of twenty. */
function averages(minutes: Minutes): Direction | undefined {
  const lead = average(minutes.slice(-5)) - average(minutes.slice(-20))
  if (lead > 0) return 'up'
  return lead < 0 ? 'down' : undefined
}

/** For ten minutes the price has moved half as far as in the ten before, or less. */
function narrowing(minutes: Minutes): Direction | undefined {
  const rangeOf = (some: Minutes) => highest(some) - lowest(some)
  return rangeOf(minutes.slice(-10)) * 2 <= rangeOf(minutes.slice(-20, -10)) ? 'flat' : undefined
}

const patterns = { classic: breakout, candlestick: engulfing, indicator: averages, shock: narrowing }

export type Pattern = keyof typeof patterns

/** So many minutes are wanted to see whether a pattern is new. */
export const PATTERN_MINUTES = 22

/** The patterns that have come with the last minute. */
export function newPatterns(minutes: Minutes): { pattern: Pattern; direction: Direction }[] {
  if (minutes.length < PATTERN_MINUTES) return []
  const names = Object.keys(patterns) as Pattern[]
  return names.flatMap((pattern) => {
    const direction = patterns[pattern](minutes)
    return direction && direction !== patterns[pattern](minutes.slice(0, -1)) ? [{ pattern, direction }] : []
  })
}
