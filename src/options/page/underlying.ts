import { parseStockIdStr, type StockName } from '../../core/stockId'
import { underlyingIdOf } from '../chain/chainRows'

export interface Underlying extends StockName {
  /** Unknown where only the address tells the stock. */
  name?: string
}

/** Whose options this window has shown last. */
let last: Underlying | undefined

export const rememberedUnderlying = () => last
export const rememberUnderlying = (underlying?: Underlying) => void (last = underlying)

export function underlyingOf(stockId: string): Underlying | undefined {
  const id = underlyingIdOf(stockId)
  if (!id) return undefined
  const { market, symbol } = parseStockIdStr(id)
  return { market, symbol }
}
