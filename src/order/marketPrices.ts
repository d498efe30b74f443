import { Decimal } from 'decimal.js'
import { getPriceStep } from '../core/priceStep'
import type { QuoteRow } from '../net/quoteRow'
import { EXCHANGE_TYPE, exactPrice, getPriceByKey, PRICE_GEAR, writePrice } from '../trade'

export type PriceKey = 'latestPrice' | 'bidPrice' | 'askPrice'

/** The latest price, or what the best level of the order book bids or asks. Nothing where there is none. */
export function marketPrice(quote: Partial<QuoteRow> | undefined, key: PriceKey): Decimal | undefined {
  const level = key === 'latestPrice' ? undefined : quote?.pos?.posData?.[0]
  return exactPrice(level ? level[key as 'bidPrice'] : quote?.[key], quote?.priceBase)
}

const GEAR_KEY: Record<number, PriceKey | undefined> = {
  [PRICE_GEAR.market]: 'latestPrice',
  [PRICE_GEAR.bid]: 'bidPrice',
  [PRICE_GEAR.ask]: 'askPrice',
}

/** The price of an order that follows the market by a gear; the latest one where its side is empty. */
export function followedPrice(gear: number, quote: Partial<QuoteRow> | undefined): string {
  const key = GEAR_KEY[gear] ?? 'latestPrice'
  const money = marketPrice(quote, key)
  return money ? writePrice(money, quote?.market) : (getPriceByKey(quote, 'latestPrice') ?? '')
}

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
