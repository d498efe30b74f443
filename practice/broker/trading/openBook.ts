/*
 * Builds an account's book by replaying an invented past up to `now`. Orders, corporate actions
 * and share allotments become events in one list, sorted by time, and each changes the book as it
 * stands at that moment. The cash is set only afterwards, so the past explains the holdings but
 * not the purses.
 */
import Decimal from 'decimal.js'
import type { Day } from '../../market/exchanges'
import type { PracticeMarket, Security } from '../../market/market'
import type { FundAccount } from '../users'
import { endOrder, holdingOf, nextId, settle, type Book } from './book'
import { actionDays, applyAction } from './corporateActions'
import { ZERO } from './money'
import { pasts } from './past'
import type { PastOrder } from './past/pastOrder'
import type { Subscription } from './subscription'
import { allot, listShares } from './subscriptions'

/** An account as practice finds it: with all that it did before. */
export function openBook(market: PracticeMarket, account: FundAccount, now: number): Book {
  const book: Book = {
    account,
    now: 0,
    cash: { HKD: ZERO, USD: ZERO, CNY: ZERO },
    holdings: new Map(),
    dividends: [],
    cashMoves: [],
    shares: [],
    orders: [],
    live: new Set(),
    conditions: [],
    exercises: [],
    subscriptions: [],
    lastId: 0,
    taken: new Map(),
    joined: new Set(),
    news: { deal: false, order: false },
  }
  const past = pasts[account.past ?? 'usual']
  live(book, past.orders(market, account, now), past.subscriptions?.(market, account, now) ?? [], now)
  // So much had been paid in that this is left.
  const { HKD, USD, CNY } = account.cash
  // Replaces whatever the replay did to the purses, and does so before `lately`, which thus finds
  // the account's stated cash.
  book.cash = { HKD: new Decimal(HKD), USD: new Decimal(USD), CNY: new Decimal(CNY) }
  book.now = now
  past.lately?.(book, market)
  // Without this, `createTrading` would announce the old deals as fresh news.
  book.news = { deal: false, order: false }
  return book
}

/** After so long the customer cancelled what had not been filled. */
const PATIENCE = 60_000

/** Goes through the past orders and applications, and through the dividends and splits between them. */
function live(book: Book, orders: PastOrder[], subscriptions: Subscription[], now: number) {
  const events: { time: number; happen(): void }[] = orders.map((past) => ({
    time: past.order.placedAt,
    happen: () => fill(book, past),
  }))
  const firstDays = new Map<Security, Day>()
  for (const { order } of orders) {
    const { security, placedAt } = order
    const day = security.hours.dayAt(placedAt)
    // Keeps the earliest day of each security, because `orders` need not be sorted by time.
    // Actions are looked up from that day on.
    if (day < (firstDays.get(security) ?? Infinity)) firstDays.set(security, day)
  }
  for (const [security, first] of firstDays)
    for (const day of actionDays(security, first, security.hours.dayAt(now)))
      events.push({
        time: security.hours.stretches(day)[0].opens,
        // The holding is looked up when the event happens, so it contains the deals replayed
        // before that day.
        happen: () => applyAction(holdingOf(book, security), day),
      })
  book.subscriptions.push(...subscriptions)
  for (const subscription of subscriptions) {
    const { issue } = subscription
    events.push({ time: issue.allotted, happen: () => allot(book, subscription) })
    events.push({ time: issue.listed, happen: () => listShares(book, issue) })
  }
  // The sort is stable: at equal times orders come first, then corporate actions, then allotments.
  for (const { time, happen } of events.sort((a, b) => a.time - b.time)) {
    if (time > now) break
    book.now = time
    happen()
  }
}

function fill(book: Book, { order, fills, stillWaits }: PastOrder) {
  order.orderId = nextId(book)
  book.orders.push(order)
  // A waiting order goes live as it is; its `fills` are not settled.
  if (stillWaits) return void book.live.add(order)
  for (const trade of fills) {
    book.now = trade.time
    settle(book, order, trade)
  }
  // Orders that their fills have not ended are cancelled: placed at 10:00:00, gone at 10:01:00.
  if (!order.end) {
    book.now = order.placedAt + PATIENCE
    endOrder(book, order, 'cancelled')
  }
}
