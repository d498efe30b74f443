/*
 * Lists the contracts of a market as rows of whole numbers. Listings are first narrowed by what
 * their contract says, then wrapped in Readings, which price the terms, then filtered again by the
 * finished row, sorted and cut to a page. Since the ranges are checked against the row, a client
 * must send them in the row's own scale, apart from the time to expiry. A second call names the
 * issuers.
 */
import { WarrantType } from '../../src/net/records/warrantRow'
import { issuers } from '../market/warrants'
import { languageOf, Refusal, textIn, type Service } from '../service'
import { outstandingShare } from './contractFields'
import type { QuoteDesk } from './desk'
import { Reading } from './reading'

/** Prices, ratios and amounts are in ten-thousandths here, percentages in hundredths. */
const scaled = (value: number | undefined) => (value === undefined ? undefined : Math.round(value * 10_000))

/**
 * The security must have a contract. A price of 1250 at a priceBase of 3 is 1.25 and goes out as
 * 12500. A rate of 0.05 goes out as 500, which is 5 percent in hundredths, while outstanding_ratio
 * and implied_volatility are made percent first: a volatility of 0.4 becomes 400000.
 */
function warrantRow(reading: Reading) {
  const { security, quote, text } = reading
  const terms = reading.contract!
  const unit = 10 ** security.priceBase
  return {
    code: security.symbol,
    name: text(security.name),
    latest_price: scaled(quote.price / unit),
    price_change: scaled((quote.price - quote.preClose) / unit),
    price_change_rate: scaled(quote.price / quote.preClose - 1),
    volume: quote.bar?.volume ?? 0,
    turnover: scaled((quote.bar?.amount ?? 0) / unit),
    score: 40 + (security.seed % 60),
    strike_price: scaled(terms.strike),
    expire_date: terms.expiry,
    premium: scaled(terms.premium),
    outstanding_ratio: scaled(outstandingShare(security, quote.day - 1) * 100),
    moneyness: scaled(terms.moneyness),
    implied_volatility: scaled(terms.volatility * 100),
    effective_leverage: scaled(terms.effectiveGearing),
    leverage_ratio: scaled(terms.gearing),
    exchange_ratio: scaled(terms.ratio),
    call_price: scaled(terms.callPrice),
    to_call_price: scaled(terms.toCallPrice),
    price_floor: scaled(terms.floor),
    price_ceiling: scaled(terms.ceiling),
    to_price_floor: scaled(terms.toFloor),
    to_price_ceiling: scaled(terms.toCeiling),
  }
}

/**
 * Taken from the row itself, so that the sort fields below are checked against names that exist.
 */
type WarrantRow = ReturnType<typeof warrantRow>

/** The codes by which clients say what to sort by. */
const sortFields: Record<number, keyof WarrantRow | undefined> = {
  0: 'latest_price',
  1: 'price_change_rate',
  2: 'price_change',
  3: 'volume',
  4: 'turnover',
  5: 'expire_date',
  6: 'premium',
  7: 'outstanding_ratio',
  8: 'leverage_ratio',
  9: 'exchange_ratio',
  10: 'strike_price',
  11: 'moneyness',
  12: 'implied_volatility',
  13: 'effective_leverage',
  14: 'call_price',
  15: 'to_call_price',
  16: 'price_ceiling',
  17: 'price_floor',
  18: 'to_price_ceiling',
  19: 'to_price_floor',
  21: 'score',
  26: 'name',
  27: 'code',
}

interface Range {
  low: number
  /** 0: no upper end. */
  up: number
}

type RangeField =
  | 'strike_price'
  | 'exchange_ratio'
  | 'call_price'
  | 'implied_volatility'
  | 'leverage_ratio'
  | 'premium'
  | 'outstanding_ratio'

/**
 * A filter acts only if it stands here: one added to RangeField alone would be accepted and have
 * no effect.
 */
const rangeFields: RangeField[] = [
  'strike_price',
  'exchange_ratio',
  'call_price',
  'implied_volatility',
  'leverage_ratio',
  'premium',
  'outstanding_ratio',
]

/** A number of 0 asks for all; inline warrants come only by their type. */
type Filter = { type?: number; issuer?: number; moneyness?: number; to_expire_date?: Range } & Partial<
  Record<RangeField, Range>
>

/**
 * The lower end belongs to the range and the upper does not: 10000 to 20000 takes 10000 and leaves
 * out 20000. A row without the value fails whatever range is given, even one without an upper end.
 */
const holds = (range: Range | undefined, value: number | undefined) =>
  !range || (value !== undefined && value >= range.low && (!range.up || value < range.up))

interface WarrantQuery {
  market: 'hk' | 'sg'
  /** Symbol of an underlying. */
  security_code?: string
  filter?: Filter
  from?: number
  count?: number
  sort_type?: number
  /** 1 from the largest, 0 from the smallest. */
  sort_direction?: number
}

/** Warrants, and bull and bear contracts, by their terms. */
export const warrantList = ({ market, viewOf }: QuoteDesk): Service => ({
  'GET /api/v1/warrantissuer': ({ headers }) => ({
    list: issuers.map(({ id, name }) => ({ id, name: textIn(name, languageOf(headers)) })),
  }),

  'POST /api/v2/warrants': (call) => {
    const query = call.params as unknown as WarrantQuery
    const { filter = {}, from = 0, count = 50, sort_type = 1, sort_direction = 1 } = query
    const field = sortFields[sort_type]
    // Checked before the rows are built. A number with no field, such as 20, is refused; 0 is a
    // real choice, the latest price.
    if (!field) throw new Refusal(404003, `The practice market does not sort warrants by ${sort_type} yet.`)

    const view = viewOf(query, call)
    const rows = [...market.listings.values()]
      .filter(({ market: code, contract }) => {
        // Securities without a contract go here, which is what the contract! further down and in
        // warrantRow rely on.
        if (code !== query.market || !contract) return false
        const { underlying, kind, issuer } = contract
        // These need no prices, so they come before the Readings. Of the later steps, expiry is
        // measured in units of 30.5 days, so that 61 days count as 2, and a moneyness of 1 keeps
        // rows at 0 or above, another number those below.
        return (
          (!query.security_code || underlying.symbol === query.security_code) &&
          (filter.type ? WarrantType[kind] === filter.type : kind !== 'inline') &&
          (!filter.issuer || issuer === filter.issuer)
        )
      })
      .map((security) => new Reading(security, view))
      .filter(({ contract }) => holds(filter.to_expire_date, contract!.remainingDays / 30.5))
      .map(warrantRow)
      .filter((row) => !filter.moneyness || row.moneyness! >= 0 === (filter.moneyness === 1))
      .filter((row) => rangeFields.every((name) => holds(filter[name], row[name])))

    const sign = sort_direction === 1 ? -1 : 1
    rows.sort((a, b) => {
      // A missing value counts as -Infinity: it comes last from the largest and first from the
      // smallest.
      const [one, other] = [a[field] ?? -Infinity, b[field] ?? -Infinity]
      return one < other ? -sign : one > other ? sign : 0
    })
    // The total is that of the filtered rows, before the page is cut, so a client can tell how
    // many pages there are.
    return { total: rows.length, from, warrants: rows.slice(from, from + count) }
  },
})
