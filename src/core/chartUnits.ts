import { unitTexts, unitWords } from './unitWords'

export function arrayMax(list: readonly number[]): number | undefined {
  let largest: number | undefined = list[0]
  for (const value of list) if (value > largest) largest = value
  return largest
}

export function arrayMin(list: readonly number[]): number | undefined {
  let smallest: number | undefined = list[0]
  for (const value of list) if (value < smallest) smallest = value
  return smallest
}

type Unit = keyof typeof unitTexts

/** The unit that all values of a series share on its axis. A series of zeros has none. */
function unitOf(values: readonly number[], factor = 1): Unit | undefined {
  const largest = (arrayMax(values.map(Math.abs)) ?? 0) * factor
  if (largest >= 1e12) return 'trillion'
  if (largest >= 1e8) return 'hundredMillion'
  return largest > 0 ? 'tenThousand' : undefined
}

/** Statements come in units (0), thousands (1) or millions. */
const factorOf = (scale: number) => (scale === 0 ? 1 : scale === 1 ? 1e3 : 1e6)

const wordZh = (unit?: Unit) => (unit ? unitTexts[unit][0] : '')
const wordLocal = (unit?: Unit) => (unit ? unitWords[unit] : '')

/** The unit's simplified Chinese word in every language: charts choose their divisor by it. */
export const bigUnitZh = (values: readonly number[]) => wordZh(unitOf(values))
export const bigUnitZhByBase = (values: readonly number[], scale: number) =>
  wordZh(unitOf(values, factorOf(scale)))

/** The unit's word to show. */
export const bigUnitLocal = (values: readonly number[]) => wordLocal(unitOf(values))
export const bigUnitLocalByBase = (values: readonly number[], scale: number) =>
  wordLocal(unitOf(values, factorOf(scale)))
