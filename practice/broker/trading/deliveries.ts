import type { Security } from '../../market/market'
import { addOrder, nextId, settle, type Book } from './book'
import type { Side } from './order'

/** What options turn into when they are exercised or end: deals at a fixed price, free of fees. */
export function tradeAtOnce(book: Book, security: Security, side: Side, quantity: number, price: number) {
  const { now } = book
  addOrder(book, {
    orderId: nextId(book),
    ...{ security, side, price, quantity },
    ...{ type: 'LMT', validity: 'DAY', expiryDate: null, shortSell: false },
    ...{ placedAt: now, updatedAt: now, endsAt: Infinity, deals: [] },
  })
  settle(book, book.orders.at(-1)!, { time: now, price, quantity, isFree: true })
}
