import { unitWords } from './unitWords'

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

/**
 * The unit that a series shares on its axis: its word, and what to divide the values by. Statements come in
 * units (scale 0), thousands (1) or millions. A series of zeros has no unit.
 */
export function bigUnit(values: readonly number[], scale = 0): { word: string; divisor: number } | undefined {
  const factor = scale === 0 ? 1 : scale === 1 ? 1e3 : 1e6
  const largest = (arrayMax(values.map(Math.abs)) ?? 0) * factor
  if (!largest) return undefined
  const [size, word] = unitWords.find(([from]) => largest >= from) ?? unitWords.at(-1)!
  return { word, divisor: size / factor }
}
