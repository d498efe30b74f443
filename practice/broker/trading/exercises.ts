/*
 * Takes applications to exercise options and carries them through their states. An application
 * waits until its declaration time and can be cancelled only until then; at completion it becomes
 * deals at fixed prices. passExercises moves on whatever is due by book.now, so the book's clock
 * has to be set before it is called.
 */
import { exchanges } from '../../market/exchanges'
import type { Security } from '../../market/market'
import { nextId, type Book } from './book'
import { tradeAtOnce } from './deliveries'
import type { Exercise } from './exercise'
import { exerciseCost, purchasePower } from './funds'
import { figuresDayAt, figuresDayBegins } from './hours'
import { mostToSell } from './quantities'
import { refuseTrade } from './refusals'

/** Applications go out an hour after Hong Kong's close; the shares come before New York's next day. */
const AFTER_CLOSE = 3_600_000

export function applyForExercise(book: Book, option: Security, quantity: number): Exercise {
  const { now } = book
  if (!Number.isInteger(quantity) || quantity <= 0 || quantity > mostToSell(book, option))
    throw refuseTrade('noExercise')
  if (exerciseCost(option, quantity).gt(purchasePower(book, 'USD'))) throw refuseTrade('noMoney')
  const { underlying, kind } = option.contract!
  // One contract stands for 100 shares, and a put delivers them, so they must be there to sell.
  if (kind === 'put' && quantity * 100 > mostToSell(book, underlying)) throw refuseTrade('noShares')

  let day = exchanges.hk.dayAt(now)
  const declared = () => exchanges.hk.stretches(day).at(-1)!.closes + AFTER_CLOSE
  // Once today's moment has come, the application goes out with the next day's, so the declaration
  // always lies in the future.
  while (declared() <= now) day++
  const declaredAt = declared()
  const completedAt = figuresDayBegins(underlying, figuresDayAt(underlying, declaredAt) + 1)
  const exercise: Exercise = {
    orderId: nextId(book),
    ...{ option, quantity, declaredAt, completedAt },
    placedAt: now,
    state: 'waiting',
  }
  book.exercises.push(exercise)
  book.news.order = true
  return exercise
}

export function cancelExercise(book: Book, orderId: unknown) {
  const exercise = book.exercises.find((one) => one.orderId === orderId)
  if (!exercise) throw refuseTrade('unknownOrder')
  if (exercise.state !== 'waiting') throw refuseTrade('orderOver')
  exercise.state = 'cancelled'
  book.news.order = true
}

/** Does what is due by now. */
export function passExercises(book: Book) {
  for (const exercise of book.exercises) {
    const { option, quantity } = exercise
    // No else here: if the clock has jumped past both times, one pass declares and completes it.
    if (exercise.state === 'waiting' && exercise.declaredAt <= book.now) exercise.state = 'declared'
    if (exercise.state !== 'declared' || exercise.completedAt > book.now) continue
    exercise.state = 'completed'
    const { underlying, strike, kind } = option.contract!
    // The option leaves the account at a price of 0; the value lies in the second deal. Exercising
    // 2 calls buys 200 shares at the strike, 2 puts sell 200.
    tradeAtOnce(book, option, 'S', quantity, 0)
    tradeAtOnce(book, underlying, kind === 'call' ? 'B' : 'S', quantity * 100, strike)
  }
}
