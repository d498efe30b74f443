/** Applications for new shares. Their money is held until the allotment, and what it has not bought is free again. */
import { chance, seedOf } from '../../market/chance'
import type { NewIssue } from '../../market/newIssues'
import type { Security } from '../../market/market'
import { endOrder, type Book } from './book'
import { tradeAtOnce } from './deliveries'
import { withdrawable } from './funds'
import { cents } from './money'
import { amountOf } from './prices'
import { refuseTrade } from './refusals'
import { isOpen, type Subscription } from './subscription'

/** Commission and levies, as a share of the amount. */
const FEES = 0.010085

/** So many lots can one customer apply for. */
export const MOST_LOTS = 1000

const costOf = (security: Security, price: number, quantity: number) =>
  cents(amountOf(price, quantity, security).times(1 + FEES))

/** What an application costs. */
export const subscriptionCost = ({ share, highest }: NewIssue, quantity: number) =>
  costOf(share, highest, quantity)

/** What comes back of it. */
export const refundOf = ({ issue, amount, allotted = 0, isCancelled }: Subscription) =>
  isCancelled ? amount : amount.minus(costOf(issue.share, issue.price, allotted))

export const findOpen = ({ subscriptions }: Book, issue: NewIssue) =>
  subscriptions.find((one) => one.issue === issue && isOpen(one))

const isOffered = ({ now }: Book, { opens, closes }: NewIssue) => opens <= now && now < closes

export const canCancel = (book: Book, subscription: Subscription) =>
  isOpen(subscription) && isOffered(book, subscription.issue)

/** Applies for so many shares in all: who does so again changes what he has asked for. */
export function subscribe(book: Book, issue: NewIssue, quantity: number) {
  if (!isOffered(book, issue)) throw refuseTrade('notOnOffer')
  const lots = quantity / issue.share.lot
  if (!Number.isInteger(lots) || lots < 1 || lots > MOST_LOTS) throw refuseTrade('badQuantity')
  const amount = subscriptionCost(issue, quantity)
  const before = findOpen(book, issue)
  if (amount.minus(before?.amount ?? 0).gt(withdrawable(book, 'HKD'))) throw refuseTrade('noMoney')
  if (before) Object.assign(before, { quantity, amount })
  else book.subscriptions.push({ issue, quantity, amount, placedAt: book.now })
  book.news.order = true
}

export function cancelSubscription(book: Book, issue: NewIssue) {
  const subscription = findOpen(book, issue)
  if (!subscription) throw refuseTrade('unknownOrder')
  if (!canCancel(book, subscription)) throw refuseTrade('notChangeable')
  subscription.isCancelled = true
  book.news.order = true
}

/** The first lot is won the most easily, and each further one with less luck. */
function lotsWon({ account }: Book, { issue: { share, oneLot }, quantity }: Subscription): number {
  const dice = seedOf(account.fundAccount + share.symbol)
  const lots = Array.from({ length: quantity / share.lot }, (_, lot) => lot)
  return lots.filter((lot) => chance(dice, lot) < oneLot / (1 + lot / 4)).length
}

/** The shares come, and their price goes. */
export function allot(book: Book, subscription: Subscription) {
  if (!isOpen(subscription)) return
  const { early, share, price } = subscription.issue
  const quantity = lotsWon(book, subscription) * share.lot
  subscription.allotted = quantity
  book.news.order = true
  if (!quantity) return
  const fee = costOf(share, price, quantity).minus(cents(amountOf(price, quantity, share)))
  tradeAtOnce(book, early, 'B', quantity, price, fee)
}

/** What was a share of the grey market is one of the exchange. */
export function listShares(book: Book, { early, share }: NewIssue) {
  for (const order of [...book.live]) if (order.security === early) endOrder(book, order, 'expired')
  const holding = book.holdings.get(early)
  if (!holding) return
  book.holdings.delete(early)
  book.holdings.set(share, { ...holding, security: share })
}
