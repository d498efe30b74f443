/** Rights on a security: warrants, bull and bear contracts, options. Their price follows from its price. */
import { dateNumber, dateOf, type Day } from './exchanges'
import type { Security } from './security'

/** A bull or bear contract ends when its underlying touches the call price. */
export interface Call {
  day: Day
  /** Number of the price, on the ladder of the underlying, that counts for the holders: the worst of the day. */
  furthest: number
}

export interface Contract {
  underlying: Security
  /** Calls and bull contracts gain when the underlying rises, inline warrants when it stays between two limits. */
  kind: 'call' | 'put' | 'bull' | 'bear' | 'inline'
  /** In the price units of the underlying, as the two that follow. */
  strike: number
  /** Bull and bear contracts end when the underlying reaches it. */
  callPrice?: number
  /** Known from the start, as all that will happen is; the market's visitors learn of it when it happens. */
  called?: Call
  /** Of an inline warrant; its strike is the middle between them. */
  limits?: { floor: number; ceiling: number }
  /** So many contracts go with one share. */
  ratio: number
  expiry: Day
  /** Of the underlying in a year, as the market expects it. */
  volatility: number
  /** Number of the bank that has issued it; none for options. */
  issuer?: number
}

export const INTEREST = 0.03
const DAYS_A_YEAR = 250

const gainsWithRise = ({ kind }: Contract) => kind === 'call' || kind === 'bull'

/** What a contract is worth at a price of the underlying, in money, and how that reacts to changes. */
export function valueContract(contract: Contract, underlyingPrice: number, day: Day) {
  const { underlying, ratio, callPrice, volatility, expiry } = contract
  const unit = 10 ** underlying.priceBase
  const [price, strike] = [underlyingPrice / unit, contract.strike / unit]
  const years = Math.max(expiry - day, 0.5) / DAYS_A_YEAR
  const isCall = gainsWithRise(contract)
  if (contract.limits) {
    const { floor, ceiling } = contract.limits
    return valueInline({ price, floor: floor / unit, ceiling: ceiling / unit, years, volatility })
  }
  if (callPrice === undefined) {
    const option = valueOption({ price, strike, years, volatility, interest: INTEREST, isCall })
    return { ...option, value: option.value / ratio }
  }
  const sign = isCall ? 1 : -1
  const funding = 0.02 * strike * years
  const value = Math.max(sign * (price - strike) + funding, 0) / ratio
  return { value, delta: sign, gamma: 0, vega: 0, theta: 0, rho: 0 }
}

/** An inline warrant pays 1 if the underlying ends between the limits, else a quarter. */
function valueInline(terms: Record<'price' | 'floor' | 'ceiling' | 'years' | 'volatility', number>) {
  const { price, floor, ceiling, years, volatility } = terms
  const deviation = volatility * Math.sqrt(years)
  const drift = (INTEREST - volatility ** 2 / 2) * years
  const endsBelow = (limit: number, from: number) => normal((Math.log(limit / from) - drift) / deviation)
  const valueAt = (from: number) =>
    Math.exp(-INTEREST * years) * (0.25 + 0.75 * (endsBelow(ceiling, from) - endsBelow(floor, from)))
  const delta = (valueAt(price * 1.001) - valueAt(price)) / (price * 0.001)
  return { value: valueAt(price), delta, gamma: 0, vega: 0, theta: 0, rho: 0 }
}

interface OptionTerms {
  price: number
  strike: number
  /** Until it ends. */
  years: number
  volatility: number
  interest: number
  isCall: boolean
}

/** The value of an option by Black and Scholes, and its sensitivities. */
export function valueOption({ price, strike, years, volatility, interest, isCall }: OptionTerms) {
  const sign = isCall ? 1 : -1
  const deviation = volatility * Math.sqrt(years)
  const d1 = (Math.log(price / strike) + (interest + volatility ** 2 / 2) * years) / deviation
  const d2 = d1 - deviation
  const discounted = strike * Math.exp(-interest * years)
  const density = Math.exp((-d1 * d1) / 2) / Math.sqrt(2 * Math.PI)
  const decay = (price * density * volatility) / (2 * Math.sqrt(years))
  return {
    value: sign * (price * normal(sign * d1) - discounted * normal(sign * d2)),
    delta: sign * normal(sign * d1),
    gamma: density / (price * deviation),
    /** For one point of volatility, one day, one point of interest. */
    vega: (price * density * Math.sqrt(years)) / 100,
    theta: (-decay - sign * interest * discounted * normal(sign * d2)) / 365,
    rho: (sign * discounted * years * normal(sign * d2)) / 100,
  }
}

/** The share of a bell curve below a value. */
function normal(x: number): number {
  const t = 1 / (1 + 0.2316419 * Math.abs(x))
  const tail =
    (Math.exp((-x * x) / 2) / Math.sqrt(2 * Math.PI)) *
    t *
    (0.31938153 + t * (-0.356563782 + t * (1.781477937 + t * (-1.821255978 + t * 1.330274429))))
  return x > 0 ? 1 - tail : tail
}

/** The price on the contract's own ladder that goes with a price on that of the underlying. */
export function followPrice(
  security: Security,
  contract: Contract,
  underlyingIndex: number,
  day: Day,
): number {
  const { value } = valueContract(contract, contract.underlying.ladder.priceAt(underlyingIndex), day)
  return security.ladder.indexOf(value * 10 ** security.priceBase)
}

/** The last day on which it can be traded, as far as one can tell on a day: nobody knows that it will be called. */
export const lastDayAsOf = ({ contract, lastDay }: Security, day: Day) =>
  contract?.called && contract.called.day >= day ? contract.expiry - 1 : lastDay

/** What the holder of a contract gets for it at the end, in money. */
export function payoutOf(contract: Contract, underlyingPrice: number) {
  const { underlying, limits, strike, ratio } = contract
  if (limits) return underlyingPrice >= limits.floor && underlyingPrice <= limits.ceiling ? 1 : 0.25
  const gain = gainsWithRise(contract) ? underlyingPrice - strike : strike - underlyingPrice
  return Math.max(gain, 0) / 10 ** underlying.priceBase / ratio
}

/** How a contract compares with its underlying at the prices of both: money, and shares of the price. */
export function compareContract(security: Security, price: number, underlyingPrice: number, day: Day) {
  const contract = security.contract!
  const { underlying, ratio, expiry, volatility } = contract
  const own = price / 10 ** security.priceBase
  const inMoney = (one: number) => one / 10 ** underlying.priceBase
  const [other, strike] = [inMoney(underlyingPrice), inMoney(contract.strike)]
  const callPrice = contract.callPrice && inMoney(contract.callPrice)
  const sign = gainsWithRise(contract) ? 1 : -1
  const { delta, ...sensitivities } = valueContract(contract, underlyingPrice, day)
  const gearing = own ? other / (own * ratio) : 0
  const breakEven = strike + sign * own * ratio
  return {
    ...sensitivities,
    delta,
    strike,
    gearing,
    effectiveGearing: gearing * Math.abs(delta),
    breakEven,
    /** How far the underlying has yet to go until the buyer is even. */
    premium: (sign * (breakEven - other)) / other,
    /** Above 0 in the money. */
    moneyness: (sign * (other - strike)) / other,
    /** How far the underlying is from ending the contract. */
    toCallPrice: callPrice && (sign * (other - callPrice)) / other,
    callPrice,
    ...(contract.limits && limitsAt(other, inMoney(contract.limits.floor), inMoney(contract.limits.ceiling))),
    ratio,
    /** Of the contracts that go with one share. */
    priceOfShare: own * ratio,
    volatility: callPrice ? 0 : volatility,
    expiry: dateNumber(dateOf(expiry)),
    remainingDays: Math.round((dateOf(expiry).getTime() - dateOf(day).getTime()) / 86_400_000),
    intrinsicValue: Math.max(sign * (other - strike), 0) / ratio,
  }
}

/** How far the underlying is from the limits of an inline warrant. */
const limitsAt = (price: number, floor: number, ceiling: number) => ({
  floor,
  ceiling,
  toFloor: (price - floor) / price,
  toCeiling: (ceiling - price) / price,
})
