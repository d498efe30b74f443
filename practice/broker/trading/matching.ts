/** How orders meet the market: the book that stands when they arrive, then its trades, then its auctions. */
import type { Text } from '../../../src/core/texts/texts'
import type { Security } from '../../market/market'
import { readOrderBook } from '../../market/orderBook'
import { slotsUntil, sumUntil, type NumberedTrade } from '../../market/tape'
import { endOrder, settle, type Book } from './book'
import { isOpenFor } from './hours'
import { isWorking, openQuantity, waitsForAuction, type Order, type Side } from './order'

const notFilled: Text = ['未能全数成交', '未能全數成交', 'Could not be filled at once']

const accepts = ({ side, price }: Pick<Order, 'side' | 'price'>, offered: number) =>
  side === 'B' ? offered <= price : offered >= price

/** What the other side offers now, less what the account has taken of it. */
function offersTo({ taken }: Book, security: Security, side: Side, time: number) {
  const book = readOrderBook(security, time)
  return (side === 'B' ? book.asks : book.bids).map(({ price, size }) => {
    const key = `${security.id} ${side} ${price}`
    const known = taken.get(key)
    const before = known?.size === size ? known.taken : 0
    return {
      price,
      free: size - before,
      take: (quantity: number) => taken.set(key, { size, taken: before + quantity }),
    }
  })
}

/** An order arrives. What it does not get at once waits, unless the customer wants it otherwise. */
export function enterMarket(book: Book, order: Order) {
  const { security, side, type, validity, quantity } = order
  const isOpen = isOpenFor(order, book.now) && !waitsForAuction(order)
  const depth = type === 'LMT' && security.market === 'hk' ? 1 : 10
  const offers = isOpen
    ? offersTo(book, security, side, book.now)
        .slice(0, depth)
        .filter(({ price }) => accepts(order, price))
    : []
  const free = offers.reduce((all, offer) => all + offer.free, 0)
  if (validity !== 'FOK' || free >= quantity)
    for (const { price, free, take } of offers) {
      const part = Math.min(free, openQuantity(order))
      if (part <= 0) continue
      take(part)
      settle(book, order, { time: book.now, price, quantity: part })
    }
  const isAtOnce = validity === 'FOK' || validity === 'FAK' || (type === 'SP' && isOpen)
  if (isAtOnce) endOrder(book, order, 'cancelled', notFilled)
}

/** Somebody has traded: orders that offered as much or more had their part in it, the best one first. */
export function joinTrade(book: Book, security: Security, trade: NumberedTrade) {
  const price = security.ladder.priceAt(trade.price)
  const takers = [...book.live]
    .filter((order) => order.security === security && isWorking(order) && !waitsForAuction(order))
    .filter((order) => accepts(order, price) && isOpenFor(order, trade.time))
    .sort((a, b) => Math.abs(b.price - price) - Math.abs(a.price - price))
  let left = trade.volume * security.lot
  for (const order of takers) {
    const quantity = Math.min(left, openQuantity(order))
    if (quantity <= 0) return
    left -= quantity
    settle(book, order, { time: trade.time, price, quantity })
  }
}

/** The auctions before a moment and after another: when the day's trading begins, and when it ends. */
export function auctionsOf({ hours }: Security, from: number, to: number) {
  const auctions: { time: number; day: number; isClosing: boolean }[] = []
  for (let day = hours.dayAt(from); day <= hours.dayAt(to); day++) {
    const regular = hours.stretches(day).filter(({ session }) => session === 'regular')
    auctions.push({ time: regular[0]!.opens, day, isClosing: false })
    auctions.push({ time: regular.at(-1)!.closes, day, isClosing: true })
  }
  return auctions.filter(({ time }) => time > from && time <= to)
}

/** All trade at one price: that at which the day opens or closes. */
export function holdAuction(
  book: Book,
  order: Order,
  { time, day, isClosing }: ReturnType<typeof auctionsOf>[0],
) {
  const { security, side, type } = order
  const sum = isClosing
    ? sumUntil(security, day, time - 1)
    : slotsUntil(security, day, time + 59_999, { since: time })[0]?.sum
  const price = sum && security.ladder.priceAt(isClosing ? sum.close : sum.open)
  if (price && accepts(order, price)) {
    const free = offersTo(book, security, side, time).reduce((all, offer) => all + offer.free, 0)
    const quantity = Math.min(free, openQuantity(order))
    if (quantity > 0) settle(book, order, { time, price, quantity })
  }
  if (type === 'AM') endOrder(book, order, 'cancelled', notFilled)
  // An auction limit order goes on as a limit order.
  else order.isPastAuction = true
}
