import { Decimal } from 'decimal.js'
import { formatBigNumber, formatStockPrice } from '../../core/texts/formatters'
import type { PriceStep } from '../../core/priceStep'
import { moneyOf } from '../../core/price'
import type { QuoteRow } from '../../net/records/quoteRow'

export type Side = 'bid' | 'ask'

/** A price of the book, or a broker who waits at the price above. */
type QueueRow = { place: number; price: string; size: string; count?: number } | { broker: string }

/** So many prices the order book has; those beyond lie a tick apart. */
const BOOK_LEVELS = 10

/** The brokers of one side in their order, below the price at which they wait. */
export function queueRows(
  { brokerData, pos, priceBase = 0 }: Partial<QuoteRow>,
  side: Side,
  length: number,
  step: PriceStep | undefined,
): QueueRow[] {
  const entries = brokerData?.[`${side}Broker`] ?? []
  const levels = pos?.posData ?? []
  if (!entries.length || !levels.length) return []

  const inBook = (place: number): QueueRow[] => {
    const level = levels[place]
    if (!level) return []
    const price = formatStockPrice(level[`${side}Price`], { base: priceBase })
    const size = formatBigNumber(level[`${side}Size`])
    return [{ place: place + 1, price, size, count: level[`${side}OrderCount`] }]
  }
  const beyondBook = (place: number): QueueRow[] => {
    if (!step) return []
    const distance = new Decimal(side === 'ask' ? step.plusStep : -step.minusStep).times(place)
    const price = distance.plus(moneyOf(levels[0]![`${side}Price`], priceBase)).toNumber()
    return [{ place: place + 1, price: formatStockPrice(price), size: '--' }]
  }

  const rows = inBook(0)
  for (const { Id } of entries) {
    if (rows.length >= length) break
    if (!Id) continue
    const place = Math.abs(Number(/^s(-?\d+)$/.exec(Id)?.[1]))
    if (Number.isNaN(place)) rows.push({ broker: Id })
    else rows.push(...(place < BOOK_LEVELS ? inBook(place) : beyondBook(place)))
  }
  return rows.slice(0, length)
}
