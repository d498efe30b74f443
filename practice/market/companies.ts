/** Invented companies, from the giants of a market to its many small ones. */
import type { Text } from '../../src/core/texts/texts'
import { bell, chance, pickIndex, seedOf } from './chance'
import { dividendYield } from './company'
import { exchanges, readDay } from './exchanges'
import { ladders } from './priceLadder'
import { createSecurity, FIRST_DAY, type StockMarket, type Security, type Venue } from './security'

/** New listings and halts of trading lie around this day. */
export const RECENT = readDay(20260105)

/**
 * Shared parts of the four mainland venues below. The growth boards carry no board number here,
 * because Shanghai and Shenzhen each add their own.
 */
const cn = { type3: 10101, ladder: ladders.cents, priceBase: 2 }
const mainBoard = { hours: exchanges.cn, board: 1, dailyLimit: 0.1 }
const growthBoard = { hours: exchanges.cnGrowth, dailyLimit: 0.2 }

/**
 * The check with satisfies keeps each key known by name, so that stockVenues.hkMain can be read
 * without a test for undefined.
 */
export const stockVenues = {
  hkMain: {
    type3: 10104,
    exchange: 201,
    board: 1,
    hours: exchanges.hk,
    ladder: ladders.hkShares,
    priceBase: 3,
    stc: 1,
  },
  hkGem: {
    type3: 10104,
    exchange: 201,
    board: 3,
    hours: exchanges.hk,
    ladder: ladders.hkShares,
    priceBase: 3,
    stc: 1,
  },
  hkGrey: {
    ...{ type3: 10104, exchange: 201, hours: exchanges.hkGrey },
    ...{ ladder: ladders.hkShares, priceBase: 3, stc: 1 },
  },
  us: { type3: 10105, exchange: 301, hours: exchanges.us, ladder: ladders.cents, priceBase: 2 },
  shMain: { ...cn, ...mainBoard, exchange: 101 },
  shStar: { ...cn, ...growthBoard, exchange: 101, board: 12 },
  szMain: { ...cn, ...mainBoard, exchange: 102 },
  szChiNext: { ...cn, ...growthBoard, exchange: 102, board: 3 },
  sgMain: { type3: 10110, exchange: 401, board: 1, hours: exchanges.sg, ladder: ladders.sg, priceBase: 3 },
  sgCatalist: {
    type3: 10110,
    exchange: 401,
    board: 5,
    hours: exchanges.sg,
    ladder: ladders.sg,
    priceBase: 3,
  },
} satisfies Record<string, Venue>

/**
 * Both ends must be above zero, since sizes between them are found by a power of their ratio. The
 * second may be the greater: turnover in the US rises from 0.004 to 0.008.
 */
type Range = readonly [largest: number, smallest: number]

/** Capital, price and daily turnover (a share of the capital) of a market's largest and smallest company. */
const sizes: Record<StockMarket, Record<'capital' | 'price' | 'turnover', Range>> = {
  hk: { capital: [2e12, 1e8], price: [90, 0.3], turnover: [0.003, 0.0015] },
  us: { capital: [3e12, 1e8], price: [220, 4], turnover: [0.004, 0.008] },
  sh: { capital: [1.5e12, 2e9], price: [60, 6], turnover: [0.002, 0.02] },
  sz: { capital: [1e12, 1.5e9], price: [60, 6], turnover: [0.003, 0.025] },
  sg: { capital: [1e11, 1e7], price: [25, 0.08], turnover: [0.002, 0.0008] },
}

export interface Company {
  name: Text
  /** Symbol of its sector. */
  sector: string
  /** Among the companies of its market: from 0 for the largest to 1 for the smallest. */
  rank: number
}

/**
 * All luck comes from market and symbol, so a stock is the same whenever it is created. Each trait
 * throws its own number; renumbering one changes existing stocks.
 */
export function createStock(
  market: StockMarket,
  symbol: string,
  venue: Venue,
  { name, sector, rank }: Company,
): Security {
  const seed = seedOf(market + symbol)
  const luck = (which: number) => chance(seed, which)
  // Few companies are large.
  const graded = ([largest, smallest]: Range) => largest * (smallest / largest) ** Math.sqrt(rank)

  // In money, not yet in price units. A Hong Kong company of rank 0.25 starts from 90 * (0.3 / 90)
  // ** 0.5, about 5.2, and one deviation of the bell doubles or halves that.
  const price = graded(sizes[market].price) * Math.exp(0.7 * bell(seed, 1))
  const capital = graded(sizes[market].capital) * Math.exp(0.2 * bell(seed, 2))
  // Settled before the price is rounded, because a cheap US stock gets another priceBase.
  const ownVenue = market === 'us' ? usVenue(venue, price, luck(3)) : venue
  // Squaring makes young listings more frequent: luck of 0.5 gives a quarter of the longest age.
  // The 500 days keep these listings well after FIRST_DAY.
  const age = Math.floor((RECENT - FIRST_DAY - 500) * luck(9) ** 2)

  // Only the price turns into whole units here, 5.2 becoming 5200 at a priceBase of 3; capital and
  // turnover stay in money.
  return createSecurity(market, symbol, name, ownVenue, {
    sector,
    price: Math.round(price * 10 ** ownVenue.priceBase),
    lot: lotOf(market, price),
    swing: 0.011 + 0.02 * Math.sqrt(rank) * (0.5 + luck(4)),
    follows: 0.45 + 0.25 * luck(5),
    issuedShares: Math.round(capital / price / 1000) * 1000,
    free: 0.25 + 0.7 * luck(6),
    turnover: capital * graded(sizes[market].turnover) * Math.exp(0.5 * bell(seed, 7)),
    firstDay: luck(8) < 0.5 ? FIRST_DAY : RECENT - age,
    lastDay: rank > 0.1 && luck(10) < 0.006 ? RECENT - pickIndex(seed, 11, 200) : Infinity,
    dividend: { yield: dividendYield(seed), phase: pickIndex(seed, 14, 250) },
    split:
      luck(15) < 0.06
        ? { day: FIRST_DAY + pickIndex(seed, 16, RECENT - FIRST_DAY), into: 2 + pickIndex(seed, 17, 4) }
        : undefined,
  })
}

/** Cheap US stocks move in smaller steps. */
function usVenue(venue: Venue, price: number, luck: number): Venue {
  // From 301, about 4% of the stocks go to 304, 36% to 302, and the rest stay.
  const exchange = venue.exchange + (luck < 0.04 ? 3 : luck < 0.4 ? 1 : 0)
  // Ladder and priceBase have to change together, as the ladder's prices are counted in units of
  // that base.
  const steps = price < 8 ? { ladder: ladders.usPennyStocks, priceBase: 4 } : {}
  return { ...venue, ...steps, exchange }
}

/** Hong Kong companies choose their trading unit themselves. */
function lotOf(market: StockMarket, price: number): number {
  if (market === 'us') return 1
  if (market !== 'hk') return 100
  // The smallest lot worth more than 4000: at 5.2 that is 1000 shares, as 500 come to 2600. At 0.4
  // or less none is enough, which leaves 20,000.
  return [100, 200, 500, 1000, 2000, 5000, 10_000].find((lot) => lot * price > 4000) ?? 20_000
}
