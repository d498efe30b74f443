/** Lets time pass for an account: whatever the market does meanwhile happens to its orders, in order. */
import type { Text } from '../../../src/core/texts/texts'
import type { Session } from '../../market/exchanges'
import type { Security } from '../../market/market'
import { isGrey } from '../../market/permissions'
import { calledAt, type NumberedTrade } from '../../market/tape'
import { endOrder, type Book } from './book'
import { isMet, triggersOf } from './condition'
import { endCondition, meetCondition } from './conditions'
import { beginDay } from './dayBegins'
import { passExercises } from './exercises'
import { daysBetween, sessionsOf } from './hours'
import { tradesBetween } from './marketTrades'
import { auctionsOf, holdAuction, joinTrade } from './matching'
import { isWorking, waitsForAuction, type Order } from './order'
import { isOpen } from './subscription'
import { allot, listShares } from './subscriptions'

const called: Text = ['因收回而撤销', '因收回而撤銷', 'Cancelled: the contract was called']
const expired: Text = ['已过有效期', '已過有效期', 'Expired']

/** Something that happens at a known moment. At the same moment the lower `rank` comes first. */
interface Event {
  time: number
  /**
   * 0 for the start of a day and for listings, 1 for auctions, 2 for trades of the market, 3 for
   * expiries, calls, allotments and exercises. So an order can still be filled by a trade at the
   * very moment it expires.
   */
  rank: number
  happen(): void
}

/**
 * Replays the time after `book.now` up to and including `to`, one event at a time, from two
 * sources: the sorted `events` and a feed of trades for each security. A time that is not later
 * than `book.now` changes nothing.
 */
export function advance(book: Book, to: number) {
  if (to <= book.now) return
  const trades = new Map<Security, { list: NumberedTrade[]; next: number }>()
  let events: Event[] = []
  for (const { security } of [...book.live, ...waiting(book)]) book.joined.add(security)
  // Reads only the securities in `book.joined` again, from `book.now` on, and leaves the other
  // feeds where they stand. The events are rebuilt as a whole.
  const readAhead = () => {
    const orders = tradingOrders(book)
    for (const security of book.joined)
      trades.set(security, {
        list: tradesThatMatter(book, security, orders.get(security) ?? [], to),
        next: 0,
      })
    book.joined.clear()
    events = eventsUntil(book, to)
  }

  readAhead()
  for (;;) {
    const next = nextEvent(book, trades, events)
    if (!next) break
    // The clock moves first, so whatever happens, and any reading ahead after it, starts from the
    // moment of the event.
    book.now = next.time
    next.happen()
    if (book.joined.size) readAhead()
  }
  book.now = to
}

const waiting = ({ conditions }: Book) => conditions.filter(({ end }) => !end)

/** The orders that may trade at any moment. */
function tradingOrders({ live }: Book) {
  // Orders that wait for an auction are left out here, since `eventsUntil` gives them an event of
  // their own.
  const orders = new Map<Security, Order[]>()
  for (const order of live) {
    if (!isWorking(order) || waitsForAuction(order)) continue
    const others = orders.get(order.security)
    if (others) others.push(order)
    else orders.set(order.security, [order])
  }
  return orders
}

/** The trades to come that some of these orders or a condition would react to. */
function tradesThatMatter(book: Book, security: Security, orders: Order[], to: number): NumberedTrade[] {
  const { ladder } = security
  const triggers = waiting(book)
    .filter((condition) => condition.security === security)
    .flatMap(triggersOf)
    .map((trigger) => ({ ...trigger, price: ladder.indexOf(trigger.price) }))
  if (!orders.length && !triggers.length) return []
  // Prices are compared as steps of the ladder. With the highest buy at step 120 and the lowest
  // sell at 130, a trade at 125 is passed over unless a trigger wants it. Without orders the
  // bounds become -Infinity and Infinity, so only triggers count.
  const highestBuy = Math.max(...orders.map(({ side, price }) => (side === 'B' ? ladder.indexOf(price) : 0)))
  const lowestSell = Math.min(
    ...orders.map(({ side, price }) => (side === 'S' ? ladder.indexOf(price) : Infinity)),
  )
  const sessions = new Set<Session>(['regular', ...orders.flatMap(sessionsOf)])
  return tradesBetween(
    security,
    book.now,
    to,
    [...sessions],
    (prices) =>
      prices.low <= highestBuy ||
      prices.high >= lowestSell ||
      triggers.some((trigger) => isMet(trigger, prices)),
  )
}

function eventsUntil(book: Book, to: number): Event[] {
  const events: Event[] = []
  const add = (time: number, rank: number, happen: () => void) => {
    if (time > book.now && time <= to) events.push({ time, rank, happen })
  }
  for (const order of book.live) {
    add(order.endsAt, 3, () => endOrder(book, order, 'expired', expired))
    add(calledAt(order.security, to) ?? Infinity, 3, () => endOrder(book, order, 'cancelled', called))
    // Only the next auction is planned. The order may end before it comes, hence the look at
    // `order.end` when it happens.
    if (waitsForAuction(order))
      for (const auction of auctionsOf(order.security, book.now, to).slice(0, 1))
        add(auction.time, 1, () => !order.end && holdAuction(book, order, auction))
  }
  for (const condition of waiting(book))
    add(condition.endsAt, 3, () => endCondition(book, condition, 'expired'))
  for (const exercise of book.exercises)
    for (const time of [exercise.declaredAt, exercise.completedAt]) add(time, 3, () => passExercises(book))
  for (const subscription of book.subscriptions.filter(isOpen))
    add(subscription.issue.allotted, 3, () => allot(book, subscription))
  const securities = [...book.holdings.keys(), ...[...book.live].map(({ security }) => security)]
  for (const { issue } of new Set(securities.filter(isGrey)))
    if (issue) add(issue.listed, 0, () => listShares(book, issue))
  // Securities can share their hours, and the set lets a day begin once for each of these instead
  // of once for each security.
  for (const hours of new Set(securities.map(({ hours }) => hours)))
    for (const { day, begins } of daysBetween(hours, book.now, to))
      add(begins, 0, () => beginDay(book, hours, day))
  // Latest first, and at the same time the highest rank first, because `nextEvent` takes from the
  // end.
  return events.sort((a, b) => b.time - a.time || b.rank - a.rank)
}

/** Takes the next one out of its list. */
function nextEvent(
  book: Book,
  trades: Map<Security, { list: NumberedTrade[]; next: number }>,
  events: Event[],
): Event | undefined {
  // A trade wins only if it is strictly earlier in time, then rank. At the same moment an event of
  // rank 3 gives way to it (3 - 2 > 0), while one of rank 1 stays first.
  let first = events.at(-1)
  let from: { next: number } | undefined
  for (const [security, feed] of trades) {
    const trade = feed.list[feed.next]
    if (!trade || (first && (first.time - trade.time || first.rank - 2) <= 0)) continue
    first = { time: trade.time, rank: 2, happen: () => meetTrade(book, security, trade) }
    from = feed
  }
  // Only the source of the winner moves on; the rest are compared again next time.
  if (from) from.next++
  else events.pop()
  return first
}

/**
 * Orders meet the trade before the conditions do, so what a condition sets off comes too late for
 * this `joinTrade`.
 */
function meetTrade(book: Book, security: Security, trade: NumberedTrade) {
  joinTrade(book, security, trade)
  for (const condition of waiting(book))
    if (condition.security === security) meetCondition(book, condition, security.ladder.priceAt(trade.price))
}
