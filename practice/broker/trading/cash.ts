/** Money that moves without a deal: to another account, or into another currency. */
import Decimal from 'decimal.js'
import { exchanges, readDayOfTime } from '../../market/exchanges'
import type { Currency } from '../users'
import type { Book } from './book'
import { withdrawable } from './funds'
import { convert, sum } from './money'
import { refuseTrade } from './refusals'

export interface CashMove {
  time: number
  currency: Currency
  /** Below 0 for what has left the account. */
  amount: Decimal
  isExchange?: boolean
}

/** For one day, in Hong Kong dollars. */
const EXCHANGE_LIMIT = new Decimal(2_000_000)

/** What can still be exchanged today. */
export function leftToExchange({ cashMoves, now }: Book, currency: Currency): Decimal {
  const dayAt = (time: number) => readDayOfTime(exchanges.hk.stamp(time))
  const today = cashMoves.filter(
    ({ isExchange, amount, time }) => isExchange && amount.lt(0) && dayAt(time) === dayAt(now),
  )
  const used = sum(today.map((one) => convert(one.amount.neg(), one.currency, 'HKD')))
  return convert(Decimal.max(0, EXCHANGE_LIMIT.minus(used)), 'HKD', currency).toDecimalPlaces(
    2,
    Decimal.ROUND_DOWN,
  )
}

function move(book: Book, currency: Currency, amount: Decimal, isExchange = false) {
  book.cash[currency] = book.cash[currency].plus(amount)
  book.cashMoves.push({ time: book.now, currency, amount, isExchange })
  book.news.order = true
}

function checkCash(book: Book, currency: Currency, amount: Decimal) {
  if (amount.lte(0) || amount.decimalPlaces() > 2) throw refuseTrade('badAmount')
  if (amount.gt(withdrawable(book, currency))) throw refuseTrade('noMoney')
}

export function takeOut(book: Book, currency: Currency, amount: Decimal) {
  checkCash(book, currency, amount)
  move(book, currency, amount.neg())
}

export const payIn = (book: Book, currency: Currency, amount: Decimal) => move(book, currency, amount)

/** One of the two currencies is that of Hong Kong. */
export function exchange(book: Book, from: Currency, to: Currency, amount: Decimal) {
  if (from === to || ![from, to].includes('HKD')) throw refuseTrade('noExchange')
  checkCash(book, from, amount)
  if (amount.gt(leftToExchange(book, from))) throw refuseTrade('overExchangeLimit')
  move(book, from, amount.neg(), true)
  move(book, to, convert(amount, from, to).toDecimalPlaces(2, Decimal.ROUND_DOWN), true)
}
