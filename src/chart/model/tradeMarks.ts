/*
 * Turns the order data of a K-line into marks, leaving out bars with neither a buy nor a sale.
 */
import type { OrderKline, TradeFill } from '../../net/trade/orderApi'

/** The user's own trades within one bar. */
export interface TradeMark {
  latestTime: number
  bought: TradeFill[]
  sold: TradeFill[]
}

const TRADES = 0

export function tradeMarksOf({ list }: OrderKline): TradeMark[] {
  return list.flatMap(({ latestTime, list: items }) => {
    // If a bar has several entries of this type, the last one counts.
    const trades = items.findLast(({ type }) => type === TRADES)?.content
    const bought = trades?.bought ?? []
    const sold = trades?.sold ?? []
    return bought.length || sold.length ? [{ latestTime: Number(latestTime), bought, sold }] : []
  })
}
