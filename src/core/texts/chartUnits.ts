import { unitWords } from './unitWords'

function arrayMax(list: readonly number[]): number | undefined {
  let largest: number | undefined
  for (const value of list) if (largest === undefined || value > largest) largest = value
  return largest
}

/** The unit that a series shares on its axis: its word, and what to divide by. A series of zeros has none. */
export function bigUnit(values: readonly number[]): { word: string; divisor: number } | undefined {
  const largest = arrayMax(values.map(Math.abs))
  if (!largest) return undefined
  const [divisor, word] = unitWords.find(([from]) => largest >= from) ?? unitWords.at(-1)!
  return { word, divisor }
}
