import type { Sent } from '../../src/core/price'
import type { QuoteRow } from '../../src/net/records/quoteRow'
import { chance } from '../market/chance'
import { INTEREST, lastDayAsOf, type Contract } from '../market/contract'
import { dateNumber, dateOf, type Day } from '../market/exchanges'
import { closeOn } from '../market/history'
import type { Security } from '../market/market'
import { isStandard } from '../market/options'
import { multiplierOf } from '../market/security'
import type { Reading } from './reading'

type Terms = NonNullable<Reading['contract']>

/** A field that only contracts have. */
const of =
  <Value>(read: (terms: Terms, security: Security, today: Day) => Value) =>
  (reading: Reading) =>
    reading.contract && read(reading.contract, reading.security, reading.quote.day)

/** Money, in the contract's own price units. */
const money = (read: (terms: Terms) => number | undefined) =>
  of((terms, { priceBase }) => {
    const value = read(terms)
    return value === undefined ? undefined : Math.round(value * 10 ** priceBase)
  })

/** Hundredths of a percent. */
const percent = (read: (terms: Terms) => number | undefined) =>
  of((terms) => {
    const share = read(terms)
    return share === undefined ? undefined : Math.round(share * 10_000)
  })

/** A field that only options have. */
const option = <Value>(read: (terms: Terms, security: Security) => Value) =>
  of((terms, security) => (security.market === 'usoption' ? read(terms, security) : undefined))

/** Share of the issue that is in the hands of the public at the end of a day. */
export const outstandingShare = ({ seed, contract }: Security, day: Day) =>
  chance(seed, 60) ** 2 * (0.9 + 0.1 * chance(seed, 1e6 + day)) * (contract ? interestIn(contract, day) : 1)

/** The nearer the call price, the more a bull or bear contract can gain, and the more people hold it. */
function interestIn({ underlying, callPrice }: Contract, day: Day): number {
  if (!callPrice) return 1
  const usualDays =
    Math.log(underlying.ladder.priceAt(closeOn(underlying, day)) / callPrice) / underlying.swing
  return 1 / (1 + (usualDays / 3) ** 2)
}

/** What warrants, bull and bear contracts and options have besides a price. */
export const contractFields = {
  underlingSec: ({ security: { contract }, text }) =>
    contract && {
      market: contract.underlying.market,
      symbol: contract.underlying.symbol,
      name: text(contract.underlying.name),
    },
  strikePrice: money(({ strike }) => strike),
  callPrice: money(({ callPrice }) => callPrice),
  strikeLower: money(({ floor }) => floor),
  strikeUpper: money(({ ceiling }) => ceiling),
  fromLower: percent(({ toFloor }) => toFloor),
  fromUpper: percent(({ toCeiling }) => toCeiling),
  breakevenPoint: money(({ breakEven }) => breakEven),
  convertPrice: money(({ priceOfShare }) => priceOfShare),
  conversionRatio: money(({ ratio }) => ratio),
  gearing: money(({ gearing }) => gearing),
  effgearing: money(({ effectiveGearing }) => effectiveGearing),
  premium: percent(({ premium }) => premium),
  moneyness: percent(({ moneyness }) => moneyness),
  diffRatio: percent(({ toCallPrice }) => toCallPrice),
  outstandingPct: of((_terms, security, today) =>
    Math.round(outstandingShare(security, today - 1) * 100_000),
  ),
  outstandingQty: of((_terms, security, today) =>
    Math.round(outstandingShare(security, today - 1) * security.issuedShares),
  ),
  lastTrdDate: of((_terms, security, today) => dateNumber(dateOf(lastDayAsOf(security, today)))),
  maturityDate: of(({ expiry }) => expiry),

  // Warrants give these two in their price units, options in hundredths of a percent and ten-thousandths.
  impliedVolatility: of(({ volatility }, { priceBase, market }) =>
    Math.round(volatility * (market === 'usoption' ? 10_000 : 100 * 10 ** priceBase)),
  ),
  delta: of(({ delta }, { priceBase, market }) =>
    Math.round(delta * (market === 'usoption' ? 10_000 : 10 ** priceBase)),
  ),
  gamma: option(({ gamma }) => Math.round(gamma * 10_000)),
  vega: option(({ vega }) => Math.round(vega * 10_000)),
  theta: option(({ theta }) => Math.round(theta * 10_000)),
  rho: option(({ rho }) => Math.round(rho * 10_000)),
  openInt: option((_terms, { seed }) => 10 + (seed % 20_000)),
  multiplier: option((_terms, security) => multiplierOf(security)),
  contractSize: option(() => 100),
  /** American. */
  exerciseStyle: option(() => 2),
  callPutFlag: option((_terms, { contract }) => (contract!.kind === 'call' ? 1 : 2)),
  expDate: option(({ expiry }) => expiry),
  remainingTime: option(({ remainingDays }) => remainingDays),
  maturityPeriodType: option((_terms, { contract }) => (isStandard(contract!.expiry) ? 2 : 1)),
  riskFreeInterestRate: option(() => INTEREST * 10_000),
  optionSymbol: option((_terms, { symbol }) => ({ symbol: symbol.match(/^[A-Z]+/)![0] })),
} satisfies { [Name in keyof QuoteRow]?: (reading: Reading) => Sent<QuoteRow>[Name] }
