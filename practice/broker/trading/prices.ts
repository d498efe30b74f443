/** Prices are whole numbers in the market and money everywhere else. */
import Decimal from 'decimal.js'
import type { Security } from '../../market/market'
import { readExtendedBar, readQuote } from '../../market/quote'
import type { Side } from './order'
import { multiplierOf } from '../../market/security'

export const priceOf = (price: number, { priceBase }: Security) => new Decimal(price).div(10 ** priceBase)

export const amountOf = (price: number, quantity: number, security: Security) =>
  priceOf(price, security).times(quantity).times(multiplierOf(security))

/** The last price, whatever the session. */
export const priceNow = (security: Security, time: number) =>
  readExtendedBar(security, time)?.close ?? readQuote(security, time).price

/** The exchange admits it. */
export const isOnLadder = ({ ladder }: Security, price: number) =>
  price > 0 && ladder.priceAt(ladder.indexOf(price)) === price

/** Market orders trade no further than this from the price at which they were placed. */
export const REACH = 0.1

/** The price that the broker sets for a market order: it bounds what the customer may pay. */
export function protectivePrice(security: Security, side: Side, time: number): number {
  const { ladder } = security
  const price = priceNow(security, time) * (side === 'B' ? 1 + REACH : 1 - REACH)
  return ladder.priceAt(ladder.indexOf(price))
}
