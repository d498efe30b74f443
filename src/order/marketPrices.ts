import { Decimal } from 'decimal.js'
import { getPriceStep } from '../core/priceStep'
import type { QuoteRow } from '../net/records/quoteRow'
import { EXCHANGE_TYPE, getPriceByKey, marketPrice, PRICE_GEAR, type PriceKey } from '../trade'

const GEAR_KEY: Record<number, PriceKey | undefined> = {
  [PRICE_GEAR.bid]: 'bidPrice',
  [PRICE_GEAR.ask]: 'askPrice',
}

/** The price of an order that follows the market by a gear. */
export const followedPrice = (gear: number, quote: Partial<QuoteRow> | undefined) =>
  getPriceByKey(quote, GEAR_KEY[gear] ?? 'latestPrice') ?? ''

/**
 * Options trade so seldom that their last price says little: an order begins between bid and ask, at a price that
 * their market takes, as the steps from there on lead from one such price to the next.
 */
export function middlePrice(quote: Partial<QuoteRow> | undefined): string {
  const [bid, ask] = [marketPrice(quote, 'bidPrice'), marketPrice(quote, 'askPrice')]
  if (!bid || !ask) return '0'
  const middle = bid.plus(ask).div(2)
  const step = getPriceStep(EXCHANGE_TYPE.USOP, undefined, undefined, middle.toNumber())!.plusStep
  return middle.toNearest(step, Decimal.ROUND_HALF_UP).toFixed(2)
}
