import { getNavigationParams } from '../core/windows/navigationParams'

/** What warrants are issued on: a stock, a fund or an index. */
export interface Underlying {
  symbol: string
  name: string
}

/** What another page has handed to the list of warrants: only these are wanted. */
export function takePreset(): { underlying: Underlying; type: number } | undefined {
  const { symbol, name, type } = getNavigationParams()
  if (!symbol || !name) return undefined
  return { underlying: { symbol: String(symbol), name: String(name) }, type: Number(type ?? 0) }
}
