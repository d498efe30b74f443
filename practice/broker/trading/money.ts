import Decimal from 'decimal.js'
import type { Currency } from '../users'

/** What one unit is worth in Hong Kong dollars. The practice bank never changes its mind. */
const inHongKongDollars: Record<Currency, string> = { HKD: '1', USD: '7.8', CNY: '1.08' }

export const currencies = Object.keys(inHongKongDollars) as Currency[]

export const ZERO = new Decimal(0)

export const cents = (amount: Decimal) => amount.toDecimalPlaces(2, Decimal.ROUND_HALF_UP)

export const sum = (amounts: Iterable<Decimal>) => [...amounts].reduce((all, one) => all.plus(one), ZERO)

/** As the broker tells it: six digits. */
export const rateOf = (from: Currency, to: Currency) =>
  new Decimal(inHongKongDollars[from]).div(inHongKongDollars[to]).toDecimalPlaces(6)

export const convert = (amount: Decimal, from: Currency, to: Currency) =>
  from === to ? amount : amount.times(rateOf(from, to))
