import type { QuoteRow } from '../../src/net/quoteRow'
import { chance } from '../market/chance'
import { dateNumber, dateOf } from '../market/exchanges'
import type { Security } from '../market/market'
import type { Reading } from './reading'

type Terms = NonNullable<Reading['contract']>

/** A field that only contracts have. */
const of =
  <Value>(read: (terms: Terms, security: Security, reading: Reading) => Value) =>
  (reading: Reading) =>
    reading.contract && read(reading.contract, reading.security, reading)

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

const lastDate = ({ lastDay }: Security) => dateNumber(dateOf(lastDay))

/** Share of the issue that is in the hands of the public. */
export const outstandingShare = ({ seed }: Security) => chance(seed, 60) ** 2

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
  breakevenPoint: money(({ breakEven }) => breakEven),
  convertPrice: money(({ priceOfShare }) => priceOfShare),
  conversionRatio: money(({ ratio }) => ratio),
  gearing: money(({ gearing }) => gearing),
  effgearing: money(({ effectiveGearing }) => effectiveGearing),
  premium: percent(({ premium }) => premium),
  moneyness: percent(({ moneyness }) => moneyness),
  diffRatio: percent(({ toCallPrice }) => toCallPrice),
  outstandingPct: of((_terms, security) => Math.round(outstandingShare(security) * 100_000)),
  outstandingQty: of((_terms, security) => Math.round(outstandingShare(security) * security.issuedShares)),
  lastTrdDate: of((_terms, security) => lastDate(security)),
  maturityDate: of(({ expiry }) => expiry),
} satisfies { [Name in keyof QuoteRow]?: (reading: Reading) => QuoteRow[Name] }
