/*
 * Answers requests about options: the expiries of an underlying, the number of its contracts, the
 * chain for one expiry and a calculator. The calculator works from its parameters alone, while the
 * others look up the underlying and go by the day in its own hours. For a chain, strikes become
 * option codes, and each listed code is read through a Reading and shaped by optionQuote. Pushes
 * use the same function, so both carry the same fields.
 */
import { valueOption } from '../market/contract'
import { dateNumber, dateOf, readDay } from '../market/exchanges'
import type { Security } from '../market/market'
import { expiriesAfter, isStandard, optionCode, strikesOf } from '../market/options'
import { isCalculated, multiplierOf } from '../market/security'
import type { Call, Service } from '../service'
import type { QuoteDesk, View } from './desk'
import { quoteFields } from './quoteFields'
import { Reading } from './reading'

/** The quote of an option as chains show it, where some fields have other names. */
function optionQuote(reading: Reading) {
  const { security, quote, book, contract } = reading
  // Either may be undefined when a side of the book is empty. The mid price then takes the last
  // price for it: a last price of 200 and an ask of 210 without a bid give 205, although bidPrice
  // shows 0.
  const [bid, ask] = [book.bids[0], book.asks[0]]
  // The contract's values are in whole money and quote prices in units, so they must be converted
  // before one is taken from the other. With a priceBase of 3, 1.25 becomes 1250.
  const inUnits = (money: number) => Math.round(money * 10 ** security.priceBase)
  return {
    code: security.symbol,
    priceBase: security.priceBase,
    latestPrice: quote.price,
    preClose: quote.preClose,
    netchng: quoteFields.netchng(reading),
    pctchng: quoteFields.pctchng(reading),
    highPrice: quote.bar?.high ?? 0,
    lowPrice: quote.bar?.low ?? 0,
    volume: quote.bar?.volume ?? 0,
    amount: quote.bar?.amount ?? 0,
    bidPrice: bid?.price ?? 0,
    bidVolume: bid?.size ?? 0,
    askPrice: ask?.price ?? 0,
    askVolume: ask?.size ?? 0,
    midPrice: Math.round(((bid?.price ?? quote.price) + (ask?.price ?? quote.price)) / 2),
    inValue: inUnits(contract!.intrinsicValue),
    timeValue: quote.price - inUnits(contract!.intrinsicValue),
    breakEvenPointMid: inUnits(contract!.breakEven),
    openInt: quoteFields.openInt(reading),
    impliedVolatility: quoteFields.impliedVolatility(reading),
    premium: quoteFields.premium(reading),
    delta: quoteFields.delta(reading),
    gamma: quoteFields.gamma(reading),
    vega: quoteFields.vega(reading),
    theta: quoteFields.theta(reading),
    rho: quoteFields.rho(reading),
    multiplier: multiplierOf(security),
    contractSize: 100,
    CAFlag: false,
  }
}

/** Clients add this for the option's own part of a push. */
const ownFields = [
  'openInt',
  'impliedVolatility',
  'premium',
  'delta',
  'gamma',
  'vega',
  'theta',
  'rho',
] as const

/** The same as a push carries it: what only options have stands apart. */
export function pushedOptionQuote(reading: Reading) {
  // The fields named above stay at the top level as well and are repeated under option.
  const quote = optionQuote(reading)
  return { ...quote, option: Object.fromEntries(ownFields.map((name) => [name, quote[name]])) }
}

interface ChainQuery {
  market: string
  code: string
  /** Price of the underlying, around which the rows lie. */
  nextPageBegin: string
  count: string
  /** 1 calls only, 2 puts only. */
  callPutType: string
  /** 1 in the money only, 2 out of the money only. */
  moneyType: string
  maturityDate: string
  /** 1 weekly, 2 monthly. */
  maturityPeriodType: string
}

/**
 * Strikes go out in thousandths whatever the priceBase of the underlying: 212.5 becomes 212500.
 */
const STRIKE_BASE = 3

export const options = ({ market, find, viewOf }: QuoteDesk): Service => {
  const underlyingOf = ({ params: { market, code } }: Call) => find({ market, symbol: code })
  const todayOf = ({ hours }: Security) => hours.dayAt(market.now())
  // Below this turnover the list of expiries is empty and the totals are 0; neither call refuses
  // the request.
  const hasOptions = ({ turnover }: Security) => turnover > 1e8

  return {
    'GET /api/v1/optiondate': (call) => {
      const underlying = underlyingOf(call)
      const today = todayOf(underlying)
      const isIndex = isCalculated(underlying)
      const list = hasOptions(underlying) ? expiriesAfter(today) : []
      return {
        list: list.map((day) => ({
          maturityDate: dateNumber(dateOf(day)),
          // On such a Friday the weekly options of an index end too: 0 stands for both.
          maturityPeriodType: isStandard(day) ? (isIndex ? 0 : 2) : 1,
          remainingTime: Math.round((dateOf(day).getTime() - dateOf(today).getTime()) / 86_400_000),
        })),
      }
    },

    'GET /api/v1/optionaggregate': (call) => {
      const underlying = underlyingOf(call)
      const today = todayOf(underlying)
      const isIndex = isCalculated(underlying)
      // A standard day counts twice for an index, once for the monthly and once for the weekly
      // options. Three expiries with one such day make 4, and with 20 strikes that is 80 calls and
      // 80 puts, 160 in total.
      const expiries = expiriesAfter(today).flatMap((day) => (isIndex && isStandard(day) ? [day, day] : day))
      const strikes = hasOptions(underlying) ? strikesOf(underlying, today).length * expiries.length : 0
      return { options: { total: strikes * 2, call: strikes, put: strikes } }
    },

    'GET /api/v2/optionchain': (call) => {
      const query = call.params as unknown as ChainQuery
      const underlying = underlyingOf(call)
      const view = viewOf({ market: 'usoption' }, call)
      // A side or money that is left out becomes NaN and filters nothing, so both calls and puts
      // of all strikes qualify.
      const [count, side, money] = [query.count, query.callPutType, query.moneyType].map(Number)
      // In whole money, like the strikes. Without a starting price from the client, the current
      // one is divided down: 212500 at a priceBase of 3 is 212.5.
      const price =
        Number(query.nextPageBegin) || new Reading(underlying, view).quote.price / 10 ** underlying.priceBase
      const expiry = readDay(Number(query.maturityDate))
      // The date alone cannot tell the two kinds apart on a day when weekly and monthly options of
      // an index both end, so the code needs this too.
      const isWeekly = Number(query.maturityPeriodType) === 1
      const quoteAt = (isCall: boolean, strike: number) =>
        quoteOf(optionCode(underlying, expiry, isCall, strike, isWeekly), view)

      // Calls are in the money up to the price, puts above it. When both sides are asked for, the
      // rows are judged as calls.
      const isInMoney = (strike: number) => (side === 2 ? strike > price : strike <= price)
      // Sorted twice: first by distance, so that the cut keeps the strikes nearest to the price,
      // then by strike for the rows. At a price of 100, a count of 3 out of 90, 95, 100, 105 and
      // 110 leaves 95, 100 and 105.
      const strikes = strikesOf(underlying, todayOf(underlying))
        .filter((strike) => !money || isInMoney(strike) === (money === 1))
        .sort((a, b) => Math.abs(a - price) - Math.abs(b - price))
        .slice(0, count)
        .sort((a, b) => a - b)
      return {
        priceBase: STRIKE_BASE,
        rowList: strikes.map((strike) => ({
          strikePrice: Math.round(strike * 10 ** STRIKE_BASE),
          callData: side === 2 ? undefined : quoteAt(true, strike),
          putData: side === 1 ? undefined : quoteAt(false, strike),
        })),
      }
    },

    /** Prices in ten-thousandths, rates in percent. */
    'GET /api/v1/optioncalculator': ({ params }) => {
      const number = (name: string) => Number(params[name])
      // A term of 0 days, or none, counts as one day, so years is 1/365 and not 0.
      const { value, ...greeks } = valueOption({
        price: number('spot_price') / 10_000,
        strike: number('strike_price') / 10_000,
        years: (number('to_expire_days') || 1) / 365,
        volatility: number('implied_volatility') / 100,
        interest: number('risk_free_interest_rate') / 100,
        isCall: String(params.call_flag) === 'true',
      })
      // Only the value goes back into ten-thousandths; the greeks go out as they were worked out.
      return { theoretical_price: Math.round(value * 10_000), ...greeks }
    },
  }

  function quoteOf(code: string, view: View) {
    // An option that is not listed gives undefined, and its row stays in the chain with that side
    // empty.
    const option = market.find('usoption', code)
    return option && optionQuote(new Reading(option, view))
  }
}
