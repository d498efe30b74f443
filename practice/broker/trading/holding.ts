import Decimal from 'decimal.js'
import type { Security } from '../../market/market'
import { figuresDayAt, figuresDayBegins } from './hours'
import { cents, ZERO } from './money'
import type { Deal } from './order'
import { multiplierOf } from '../../market/security'

/** What an account has of a security: the sum of its deals. */
export interface Holding {
  security: Security
  /** Below 0 for a short position. */
  quantity: number
  /** Money in it with the fees; below 0 for a short position, which has brought money. */
  cost: Decimal
  /** The same without the fees. */
  paid: Decimal
  /** What has been earned with it since it was last nothing. */
  earned: Decimal
  /** Oldest first. */
  deals: Deal[]
}

export const noHolding = (security: Security): Holding => ({
  security,
  quantity: 0,
  cost: ZERO,
  paid: ZERO,
  earned: ZERO,
  deals: [],
})

/** What the deal does to the account's cash. */
export const cashFlowOf = ({ order: { side }, amount, fee }: Deal) =>
  (side === 'B' ? amount.neg() : amount).minus(fee)

const signedQuantity = ({ order: { side }, quantity }: Deal) => (side === 'B' ? quantity : -quantity)

export function addDeal(holding: Holding, deal: Deal) {
  const { quantity: before } = holding
  const change = signedQuantity(deal)
  const flow = cashFlowOf(deal)
  const paid = deal.order.side === 'B' ? deal.amount : deal.amount.neg()
  if (!before) holding.earned = ZERO

  // What goes beyond nothing opens a position on the other side.
  const closing = before * change < 0 ? Math.min(Math.abs(change), Math.abs(before)) : 0
  const share = new Decimal(closing).div(Math.abs(change))
  const closingFlow = cents(flow.times(share))
  const released = before ? cents(holding.cost.times(closing).div(Math.abs(before))) : ZERO
  const releasedPaid = before ? cents(holding.paid.times(closing).div(Math.abs(before))) : ZERO
  holding.earned = holding.earned.plus(closingFlow).minus(released)
  holding.cost = holding.cost.minus(released).minus(flow.minus(closingFlow))
  holding.paid = holding.paid.minus(releasedPaid).plus(paid.minus(cents(paid.times(share))))
  holding.quantity += change
  holding.deals.push(deal)
}

/**
 * Prices for one share or contract, as far as they can be told in four digits. What has been earned with the security
 * makes up for a part of its cost.
 */
export function costPricesOf({ security, quantity, cost, paid, earned }: Holding) {
  const each = (money: Decimal) =>
    quantity ? money.div(quantity).div(multiplierOf(security)).toDecimalPlaces(4) : ZERO
  return { costPrice: each(cost.minus(earned)), averagePrice: each(paid) }
}

/** The deals of the day whose figures count now. */
export function dealsToday({ deals, security }: Holding, time: number) {
  const begins = figuresDayBegins(security, figuresDayAt(security, time))
  return deals.slice(deals.findLastIndex((deal) => deal.time < begins) + 1)
}
