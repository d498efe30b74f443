import { Decimal } from 'decimal.js'
import type { PriceStep } from '../core/priceStep'
import type { NumberLike } from '../core/numbers'
import type { Scaled } from '../core/price'
import { UsSession } from '../core/session/usSession'
import type { QuoteRow } from '../net/records/quoteRow'
import { usSessionOf } from '../quote'

type Quote = Partial<QuoteRow>

/** The exact money that a price of a quote stands for; nothing for a missing one, which may also come as 0. */
export function exactPrice(price: Scaled | undefined, priceBase: NumberLike): Decimal | undefined {
  const value = Number(price)
  return value && Number.isFinite(value) ? new Decimal(value).div(Decimal.pow(10, priceBase || 0)) : undefined
}

/** A price with the decimals of its market: 3, for US options 2, for US stocks 2, and 4 below 1. */
export function writePrice(price: Decimal.Value, market: string | undefined): string {
  const exact = new Decimal(price)
  if (market === 'us') return exact.toFixed(exact.lt(1) ? 4 : 2)
  return exact.toFixed(market === 'usoption' ? 2 : 3)
}

export type PriceKey = 'latestPrice' | 'bidPrice' | 'askPrice'

/** Where the market stands: its newest price, or what the best level of the order book bids or asks. */
export function marketPrice(quote: Quote | undefined, key: PriceKey): Decimal | undefined {
  if (key === 'latestPrice') return quote && newestPrice(quote)
  return exactPrice((quote?.pos?.posData?.[0] ?? quote)?.[key], quote?.priceBase)
}

/**
 * The same as it goes into an order; a US price that is 1.000 in thousandths counts as 1. Where a side is empty the
 * newest price stands for it.
 */
export function getPriceByKey(quote: Quote | undefined, key: PriceKey = 'askPrice'): string | undefined {
  const money = marketPrice(quote, key) ?? marketPrice(quote, 'latestPrice')
  return money && writePrice(money.toFixed(3) === '1.000' ? 1 : money, quote?.market)
}

/** The newest price: in US extended hours that of them. */
export function newestPrice({ latestPrice, sQuote, msInfo, priceBase }: Quote): Decimal | undefined {
  const isRegular = msInfo && usSessionOf(msInfo.status) === UsSession.INTRADAY
  return exactPrice(!isRegular && Number(sQuote?.latestPrice) ? sQuote?.latestPrice : latestPrice, priceBase)
}

/** The newest price, as an order has it. */
export function getDefaultPrice(quote: Quote | undefined): string | undefined {
  const money = quote && newestPrice(quote)
  if (!money) return undefined
  const text = money.toFixed(3)
  return quote?.market === 'us' && Number(text) < 1 ? money.toFixed(4) : text
}

/** The next price up or down, for a market of the quote service. One that would not be above 0 stays as it is. */
export function nextPrice(
  price: Decimal.Value,
  { minusStep, plusStep }: PriceStep,
  direction: 'minus' | 'plus',
  market: string | undefined,
): string {
  const next = direction === 'plus' ? new Decimal(price).plus(plusStep) : new Decimal(price).minus(minusStep)
  const text = writePrice(next, market)
  return Number(text) > 0 ? text : String(price)
}
