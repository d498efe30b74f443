import { getNavigationParams } from '../core/navigationParams'

/** What warrants are issued on: a stock, a fund or an index. */
export interface Underlying {
  symbol: string
  name: string
}

/** What another page hands to the list of warrants: only these are wanted. */
export interface Preset extends Underlying {
  type: number
}

/** Nothing unless the user has come by a link of such a page. */
export function takePreset(): Preset | undefined {
  const { symbol, name, type } = getNavigationParams()
  return symbol && name ? { symbol: String(symbol), name: String(name), type: Number(type ?? 0) } : undefined
}
