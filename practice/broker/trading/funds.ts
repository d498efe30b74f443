/** What an account can still buy for. */
import Decimal from 'decimal.js'
import type { Security } from '../../market/market'
import { marginRatio, shortSelling } from '../../market/permissions'
import type { Currency } from '../users'
import type { Book } from './book'
import { totalFee } from './fees'
import { cashFlowOf, dealsToday, type Holding } from './holding'
import { cents, convert, currencies, sum, ZERO } from './money'
import { chargedFee, dealtAmount, isLive, openQuantity, type Order } from './order'
import { amountOf, priceNow } from './prices'
import { isOpen } from './subscription'
import { venueOf } from './venues'

/** The most that the broker lends, in Hong Kong dollars. */
export const LOAN_LIMIT = new Decimal(2_000_000)

/** Accounts that may buy shares for borrowed money. */
export const hasLoan = ({ account }: Book) => account.accountType === 'M'

/** Cash accounts have a purse for each currency; in the others all money stands for everything. */
const isPooled = ({ account }: Book) => account.accountType === 'M' || account.accountType === 'S'

const liveOrders = ({ live }: Book, except?: Order) => [...live].filter((order) => order !== except)

/** Money held for the rest of a buy order. What closes a short position needs none. */
function reservedFor(order: Order): Decimal {
  const { security, side, price, quantity, shortSell } = order
  if (side === 'S' || shortSell || !isLive(order)) return ZERO
  const rest = amountOf(price, openQuantity(order), security)
  const fees = totalFee(security, side, quantity, dealtAmount(order).plus(rest)).minus(chargedFee(order))
  return cents(rest.plus(fees))
}

/** Money held for all buy orders in a currency. */
export const reservedIn = (book: Book, currency: Currency, except?: Order) =>
  sum(
    liveOrders(book, except)
      .filter(({ security }) => venueOf(security).currency === currency)
      .map(reservedFor),
  )

/** Money held for new shares. */
const heldForIssues = ({ subscriptions }: Book) =>
  sum(subscriptions.filter(isOpen).map(({ amount }) => amount))

/** Money held to pay for shares that come out of options. */
const heldForExercises = ({ exercises }: Book) =>
  sum(exercises.filter(isPending).map(({ option, quantity }) => exerciseCost(option, quantity)))

/** Money that waits for other things than orders. */
export const frozenIn = (book: Book, currency: Currency) =>
  currency === 'HKD' ? heldForIssues(book) : currency === 'USD' ? heldForExercises(book) : ZERO

export const isPending = ({ state }: Book['exercises'][0]) => state === 'waiting' || state === 'declared'

/** Calls cost their strike, puts bring it. */
export function exerciseCost({ contract }: Security, quantity: number): Decimal {
  if (contract?.kind !== 'call') return ZERO
  return amountOf(contract.strike, quantity * 100, contract.underlying)
}

export const valueOf = ({ security, quantity }: Pick<Holding, 'security' | 'quantity'>, time: number) =>
  amountOf(priceNow(security, time), quantity, security)

/** The share of a position's value that secures a loan. */
export const loanShareOf = (book: Book, security: Security) =>
  hasLoan(book) ? marginRatio(security) / 100 : 0

/** What the broker lends on the positions. */
export function availableLoan(book: Book, currency: Currency): Decimal {
  if (!hasLoan(book)) return ZERO
  const loans = positionsOf(book, 1).map((one) =>
    valueIn(one, book.now, currency).times(loanShareOf(book, one.security)),
  )
  return Decimal.min(sum(loans), convert(LOAN_LIMIT, 'HKD', currency))
}

const positionsOf = ({ holdings }: Book, sign: 1 | -1) =>
  [...holdings.values()].filter(({ quantity }) => quantity * sign > 0)

const valueIn = (holding: Holding, time: number, currency: Currency) =>
  convert(valueOf(holding, time), venueOf(holding.security).currency, currency)

/** Cash that nothing waits for. */
const freeCash = (book: Book, currency: Currency, except?: Order) =>
  book.cash[currency].minus(reservedIn(book, currency, except)).minus(frozenIn(book, currency))

/** All money and all loans together. Short positions tie up what it takes to end them, and a margin. */
function pool(book: Book, currency: Currency, except?: Order): Decimal {
  const cash = currencies.map((one) => convert(freeCash(book, one, except), one, currency))
  const debts = positionsOf(book, -1).map((one) =>
    valueIn(one, book.now, currency).times(1 + shortSelling(one.security).margin),
  )
  return sum([...cash, ...debts, availableLoan(book, currency)])
}

/** What buy orders may still cost. `except`: as if that order were not there. */
export function purchasePower(book: Book, currency: Currency, except?: Order): Decimal {
  const power = isPooled(book) ? pool(book, currency, except) : freeCash(book, currency, except)
  return Decimal.max(0, power).toDecimalPlaces(2, Decimal.ROUND_DOWN)
}

/** The same for the whole account, whatever it would be spent on. */
export const allPower = (book: Book, currency: Currency) =>
  isPooled(book)
    ? purchasePower(book, currency)
    : sum(currencies.map((one) => convert(purchasePower(book, one), one, currency)))

/** Money that can be taken out: what was sold today has yet to be paid. */
export function withdrawable(book: Book, currency: Currency): Decimal {
  const unpaid = [...book.holdings.values()]
    .filter(({ security }) => venueOf(security).currency === currency)
    .flatMap((holding) => dealsToday(holding, book.now))
    .filter(({ order }) => order.side === 'S')
    .map(cashFlowOf)
  return Decimal.max(0, purchasePowerOfCash(book, currency).minus(sum(unpaid)))
}

/** Without what the broker would lend. */
const purchasePowerOfCash = (book: Book, currency: Currency) =>
  Decimal.min(purchasePower(book, currency), freeCash(book, currency))
