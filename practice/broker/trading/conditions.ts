/*
 * Keeps conditions from their placing to their end, and turns one into a real order once a price
 * meets it. A new condition is tested at once against the current price, so it may come back
 * already ended. Whether the account can pay is not checked on placing: that happens in placeOrder
 * when the condition is met, and a refusal there ends it as failed.
 */
import type { Text } from '../../../src/core/texts/texts'
import { Refusal } from '../../service'
import { nextId, type Book } from './book'
import { checkTerms, checkValidity } from './checks'
import { conditionTypes, isMet, isOneOf, triggersOf, type Condition } from './condition'
import { endOf, placeOrder } from './desk'
import type { Wish } from './order'
import { isOnLadder, priceNow } from './prices'
import { refuseTrade } from './refusals'

type ConditionWish = Wish & Pick<Condition, 'conditionType' | 'conditionPrice' | 'stopPrice'>

const allTypes: readonly number[] = Object.values(conditionTypes).flat()

export function placeCondition(book: Book, wish: ConditionWish): Condition {
  const { security, conditionType, conditionPrice, stopPrice, ...order } = wish
  if (!allTypes.includes(conditionType)) throw refuseTrade('notOffered')
  const isTwoWay = isOneOf(conditionTypes.twoWay, wish)
  // It is the condition that may stand for long. The order that follows is one of its day.
  checkTerms(book, { ...wish, validity: 'DAY' })
  checkValidity(book, wish)
  // A two-way condition closes a holding, so it only sells, and it needs a price of its own to
  // take the profit at.
  if (isTwoWay && (wish.side !== 'S' || wish.type === 'MKT')) throw refuseTrade('notOffered')
  if (!isOnLadder(security, conditionPrice)) throw refuseTrade('badTrigger')
  // The loss side must lie below the profit side. With a condition price of 90, a stop price of 89
  // and an order price of 110, a fall to 90 sells at 89 and a rise to 110 sells at 110.
  if (isTwoWay && !(isOnLadder(security, stopPrice ?? 0) && conditionPrice < wish.price))
    throw refuseTrade('badTrigger')

  const { now } = book
  const condition: Condition = {
    orderId: nextId(book),
    ...{ security, conditionType, conditionPrice, stopPrice, order },
    ...{ placedAt: now, updatedAt: now, endsAt: endOf(wish, now) },
  }
  book.conditions.push(condition)
  book.joined.add(security)
  book.news.order = true
  meetCondition(book, condition, priceNow(security, now))
  return condition
}

/** The price is here: does it meet the condition? */
export function meetCondition(book: Book, condition: Condition, price: number) {
  const trigger =
    !condition.end && triggersOf(condition).find((one) => isMet(one, { high: price, low: price }))
  if (!trigger) return
  const { security, order } = condition
  try {
    const wish = { ...order, security, price: trigger.orderPrice, validity: 'DAY', expiryDate: null } as const
    condition.placed = placeOrder(book, { ...wish, shortSell: false })
    endCondition(book, condition, 'triggered')
  } catch (error) {
    // Only a refusal is an outcome for the customer; other errors go on to the caller and leave
    // the condition open.
    if (!(error instanceof Refusal)) throw error
    endCondition(book, condition, 'failed', error.msg as Text)
  }
}

export function endCondition(book: Book, condition: Condition, end: Condition['end'], reason?: Text) {
  // The first end stands; later calls change nothing.
  if (condition.end) return
  Object.assign(condition, { end, reason, updatedAt: book.now })
  book.news.order = true
}

export function cancelCondition(book: Book, orderId: unknown) {
  const condition = book.conditions.find((one) => one.orderId === orderId)
  if (!condition) throw refuseTrade('unknownOrder')
  if (condition.end) throw refuseTrade('orderOver')
  endCondition(book, condition, 'cancelled')
}
