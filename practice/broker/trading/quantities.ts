/** How much of a security an account can still trade. */
import type { Security } from '../../market/market'
import { shortSelling } from '../../market/permissions'
import type { Book } from './book'
import { totalFee } from './fees'
import { isPending, purchasePower } from './funds'
import { dealsToday, type Holding } from './holding'
import { cents } from './money'
import { isWorking, openQuantity, type Order } from './order'
import { amountOf } from './prices'
import { venueOf } from './venues'

/** How many can be paid for at a price, in whole lots. */
export function mostToBuy(book: Book, security: Security, price: number, except?: Order): number {
  const power = purchasePower(book, venueOf(security).currency, except)
  const isPaid = (lots: number) => {
    const quantity = lots * security.lot
    const amount = amountOf(price, quantity, security)
    return cents(amount.plus(totalFee(security, 'B', quantity, amount))).lte(power)
  }
  let [paid, tooMany] = [
    0,
    1 +
      power
        .div(amountOf(price, security.lot, security))
        .floor()
        .toNumber(),
  ]
  while (tooMany - paid > 1) {
    const middle = (paid + tooMany) >> 1
    if (isPaid(middle)) paid = middle
    else tooMany = middle
  }
  return paid * security.lot
}

const bought = (holding: Holding, time: number) =>
  dealsToday(holding, time).reduce((all, { order, quantity }) => all + (order.side === 'B' ? quantity : 0), 0)

const others = ({ live }: Book, except?: Order) => [...live].filter((order) => order !== except)

/** Shares held for sell orders and for puts that are exercised. */
export function frozenQuantity(book: Book, security: Security, except?: Order): number {
  const orders = others(book, except).filter(
    (order) => order.security === security && order.side === 'S' && isWorking(order),
  )
  const exercised = book.exercises
    .filter((one) => isPending(one) && one.option === security)
    .reduce((all, { quantity }) => all + quantity, 0)
  const delivered = book.exercises
    .filter((one) => isPending(one) && one.option.contract!.kind === 'put')
    .filter(({ option }) => option.contract!.underlying === security)
    .reduce((all, { quantity }) => all + quantity * 100, 0)
  return orders.reduce((all, order) => all + openQuantity(order), 0) + exercised + delivered
}

/** What can be sold of a position. Mainland shares can't be sold on the day they were bought. */
export function mostToSell(book: Book, security: Security, except?: Order): number {
  const holding = book.holdings.get(security)
  if (!holding || holding.quantity <= 0) return 0
  const isMainland = venueOf(security).currency === 'CNY'
  const locked = isMainland ? bought(holding, book.now) : 0
  return Math.max(0, holding.quantity - locked - frozenQuantity(book, security, except))
}

/** How many can be sold that the account does not have. */
export function mostToShort(book: Book, security: Security, price: number, except?: Order): number {
  const { canBorrow, available, margin } = shortSelling(security)
  const held = book.holdings.get(security)?.quantity ?? 0
  if (book.account.accountType !== 'S' || !canBorrow || held > 0) return 0
  const power = purchasePower(book, venueOf(security).currency, except)
  const paid = power
    .div(amountOf(price, 1, security).times(margin))
    .floor()
    .toNumber()
  const left = Math.min(available + held, paid) - frozenQuantity(book, security, except)
  return Math.max(0, Math.floor(left / security.lot) * security.lot)
}

/** How many can be bought back of a short position. */
export function mostToClose(book: Book, security: Security, except?: Order): number {
  const held = book.holdings.get(security)?.quantity ?? 0
  const closing = others(book, except)
    .filter((order) => order.security === security && order.side === 'B')
    .reduce((all, order) => all + openQuantity(order), 0)
  return Math.max(0, -held - closing)
}

/** The most that an order may still trade at a price. `except`: as if that order were not there. */
export function mostFor(
  book: Book,
  { security, side, shortSell }: Pick<Order, 'security' | 'side' | 'shortSell'>,
  price: number,
  except?: Order,
): number {
  if (side === 'B')
    return shortSell ? mostToClose(book, security, except) : mostToBuy(book, security, price, except)
  return shortSell ? mostToShort(book, security, price, except) : mostToSell(book, security, except)
}
