import type { Security } from '../../market/market'
import { addOrder, nextId, settle, type Book } from './book'
import { ZERO } from './money'
import type { Side } from './order'

/** Deals at a fixed price that need no market: what options turn into, or new shares. */
export function tradeAtOnce(
  book: Book,
  security: Security,
  side: Side,
  quantity: number,
  price: number,
  fee = ZERO,
) {
  const { now } = book
  addOrder(book, {
    orderId: nextId(book),
    ...{ security, side, price, quantity },
    ...{ type: 'LMT', validity: 'DAY', expiryDate: null, shortSell: false },
    ...{ placedAt: now, updatedAt: now, endsAt: Infinity, deals: [] },
  })
  settle(book, book.orders.at(-1)!, { time: now, price, quantity, fee })
}
