/** What a customer can do with orders. */
import type { Text } from '../../../src/core/texts/texts'
import { limitPricesOn, preCloseOn } from '../../market/history'
import { isGrey } from '../../market/permissions'
import { addOrder, endOrder, nextId, type Book } from './book'
import { checkFunds, checkTerms } from './checks'
import { dateOrderEnds, dayOrderEnds } from './hours'
import { enterMarket } from './matching'
import { dealtQuantity, isMarketOrder, type Order, type Wish } from './order'
import { protectivePrice } from './prices'
import { refuseTrade } from './refusals'

const beyondLimits: Text = [
  '价格超出涨跌停范围',
  '價格超出漲跌停範圍',
  'The price is beyond the daily limits',
]

/**
 * FOK and FAK orders end with the day, like DAY. A GTD wish needs its date here, so checkTerms has
 * to come first.
 */
export const endOf = (wish: Pick<Wish, 'security' | 'period' | 'validity' | 'expiryDate'>, now: number) =>
  wish.validity === 'GTC'
    ? Infinity
    : wish.validity === 'GTD'
      ? dateOrderEnds(wish, wish.expiryDate!)
      : dayOrderEnds(wish, now)

/** Returns the worst price at which it may trade. */
export function checkOrder(book: Book, wish: Wish): number {
  checkTerms(book, wish)
  // A market order is given its protective price, so the funds are checked against the worst it
  // may cost.
  const price = isMarketOrder(wish) ? protectivePrice(wish.security, wish.side, book.now) : wish.price
  checkFunds(book, { ...wish, price })
  return price
}

export function placeOrder(book: Book, wish: Wish): Order {
  // The check runs before an id is drawn, so a refused wish leaves no trace in the book. A market
  // order keeps the protective price as its own price.
  const order = createOrder(book, { ...wish, price: checkOrder(book, wish) })
  // It must be live before it is sent: sending can end it, and adding it afterwards would leave an
  // ended order among the live ones.
  addOrder(book, order)
  send(book, order)
  return order
}

function createOrder(book: Book, wish: Wish): Order {
  const { now } = book
  const times = { placedAt: now, updatedAt: now, endsAt: endOf(wish, now) }
  return { ...wish, ...times, orderId: nextId(book), deals: [] }
}

/** Places an order that waits until another one is filled. What it sells need not be there yet. */
export function attachOrder(book: Book, orderId: unknown, wish: Wish): Order {
  const attachedTo = findLive(book, orderId)
  // Attaching goes one level deep: an order that waits for another cannot have orders waiting for
  // it.
  if (attachedTo.attachedTo) throw refuseTrade('notChangeable')
  checkTerms(book, wish)
  const order = { ...createOrder(book, wish), attachedTo }
  attachedTo.attached = [...(attachedTo.attached ?? []), order]
  addOrder(book, order)
  return order
}

/** The exchange itself refuses what lies beyond the limits of the day. */
function send(book: Book, order: Order) {
  const { security } = order
  const limits = limitPricesOn(security, preCloseOn(security, security.hours.dayAt(book.now)))
  // No limits means that any price is within. An order beyond them is not thrown out but stays in
  // the book as failed, and placeOrder returns it like any other.
  const isWithin = !limits || (order.price >= limits.lower && order.price <= limits.upper)
  if (isWithin || isMarketOrder(order)) enterMarket(book, order)
  else endOrder(book, order, 'failed', beyondLimits)
}

export function findOrder(book: Book, orderId: unknown): Order {
  const order = book.orders.findLast((one) => one.orderId === orderId)
  if (!order) throw refuseTrade('unknownOrder')
  return order
}

function findLive(book: Book, orderId: unknown): Order {
  const order = findOrder(book, orderId)
  if (order.end) throw refuseTrade('orderOver')
  return order
}

/** The grey market only lets orders go. */
export const canAmend = ({ end, security }: Order) => !end && !isGrey(security)

export function amendOrder(book: Book, orderId: unknown, terms: { price: number; quantity: number }) {
  const order = findLive(book, orderId)
  const { security } = order
  if (!canAmend(order)) throw refuseTrade('notChangeable')
  const price = isMarketOrder(order) ? order.price : terms.price
  const wish = { ...order, price, quantity: terms.quantity }
  // The expiry date does not change here, so a GTD order passes as GTC to skip the check of its
  // date.
  checkTerms(book, { ...wish, validity: order.validity === 'GTD' ? 'GTC' : order.validity })
  if (terms.quantity <= dealtQuantity(order)) throw refuseTrade('belowDealt')
  // The new quantity counts what is already dealt. An order with 400 dealt that is amended to 600
  // needs funds for 200; amended to 400 it is refused above, as nothing would stay open.
  checkFunds(book, { ...wish, quantity: terms.quantity - dealtQuantity(order) }, order)

  // An amended order goes to the end of the queue, but for one that only gets smaller.
  const keepsPlace = price === order.price && terms.quantity <= order.quantity
  Object.assign(order, { price, quantity: terms.quantity, updatedAt: book.now })
  book.news.order = true
  if (keepsPlace) return order
  // A set keeps the order of insertion, so taking it out and adding it again moves it to the end.
  book.live.delete(order)
  book.live.add(order)
  book.joined.add(security)
  if (!order.attachedTo) send(book, order)
  return order
}

/**
 * An order that is over is refused by findLive, where endOrder alone would silently do nothing.
 * Attached orders are cancelled with it.
 */
export const cancelOrder = (book: Book, orderId: unknown) =>
  endOrder(book, findLive(book, orderId), 'cancelled')
