import type Decimal from 'decimal.js'
import type { Text } from '../../../src/core/texts/texts'
import type { Security } from '../../market/market'
import type { Currency, FundAccount } from '../users'
import type { CashMove } from './cash'
import type { Condition } from './condition'
import type { Exercise } from './exercise'
import { totalFee } from './fees'
import { addDeal, cashFlowOf, noHolding, type Holding } from './holding'
import { cents } from './money'
import { chargedFee, dealtAmount, dealtQuantity, type Deal, type Order } from './order'
import { amountOf } from './prices'
import type { Share } from './share'
import type { Subscription } from './subscription'
import { venueOf } from './venues'

/** All that the broker has written down about a fund account. */
export interface Book {
  account: FundAccount
  /** Everything up to this moment has happened. */
  now: number
  cash: Record<Currency, Decimal>
  holdings: Map<Security, Holding>
  /** Cash that no deal explains. */
  dividends: { security: Security; time: number; amount: Decimal }[]
  cashMoves: CashMove[]
  /** What is no business of an exchange: funds and bonds. */
  shares: Share[]
  /** Oldest first. */
  orders: Order[]
  live: Set<Order>
  conditions: Condition[]
  exercises: Exercise[]
  /** Oldest first. */
  subscriptions: Subscription[]
  lastId: number
  /** What the account has taken from the order books, by security, side and price. */
  taken: Map<string, { size: number; taken: number }>
  /** Where an order or a condition has begun to wait for trades. */
  joined: Set<Security>
  /** Something that the customer should hear of. */
  news: { deal: boolean; order: boolean }
}

export const nextId = (book: Book) => `${book.account.fundAccount}${String(++book.lastId).padStart(6, '0')}`

export function holdingOf({ holdings }: Book, security: Security): Holding {
  const holding = holdings.get(security) ?? noHolding(security)
  holdings.set(security, holding)
  return holding
}

export function payDividend(book: Book, security: Security, amount: Decimal) {
  const { currency } = venueOf(security)
  book.cash[currency] = book.cash[currency].plus(amount)
  book.dividends.push({ security, time: book.now, amount })
}

/** An order enters the market. */
export function addOrder(book: Book, order: Order) {
  book.orders.push(order)
  book.live.add(order)
  book.joined.add(order.security)
  book.news.order = true
}

interface Trade {
  time: number
  /** As the market writes prices. */
  price: number
  quantity: number
  /** Where it is not the usual one. */
  fee?: Decimal
}

/** An order trades. Fees have a minimum for the order, not for each of its deals. */
export function settle(book: Book, order: Order, { time, price, quantity, fee }: Trade) {
  const { security, side } = order
  const amount = cents(amountOf(price, quantity, security))
  const all = dealtQuantity(order) + quantity
  const fees = fee
    ? chargedFee(order).plus(fee)
    : totalFee(security, side, all, dealtAmount(order).plus(amount))
  const deal: Deal = { order, time, price, quantity, amount, fee: fees.minus(chargedFee(order)) }
  order.deals.push(deal)
  order.updatedAt = time
  addDeal(holdingOf(book, security), deal)
  const { currency } = venueOf(security)
  book.cash[currency] = book.cash[currency].plus(cashFlowOf(deal))
  book.news.deal = true
  if (all === order.quantity) endOrder(book, order, 'filled')
}

/** An order leaves the market, and the orders that were attached to it begin or end with it. */
export function endOrder(book: Book, order: Order, end: NonNullable<Order['end']>, reason?: Text) {
  if (order.end) return
  order.end = end
  order.reason = reason
  order.updatedAt = book.now
  book.live.delete(order)
  book.news.order = true
  for (const other of order.attached ?? [])
    if (end === 'filled') book.joined.add(other.security)
    else endOrder(book, other, 'cancelled')
}
