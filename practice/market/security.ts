import type { Text } from '../../src/core/texts/texts'
import { seedOf } from './chance'
import type { Contract } from './contract'
import { readDay, type Day, type Exchange } from './exchanges'
import type { NewIssue } from './newIssues'
import type { PriceLadder } from './priceLadder'

export type StockMarket = 'hk' | 'us' | 'sh' | 'sz' | 'sg'
export type Market = StockMarket | 'usoption'

/** Where securities of a kind trade, and by which rules. */
export interface Venue {
  /** Detailed kind; its first digits are the coarser kinds. */
  type3: number
  /** Codes of the exchange and its board. */
  exchange: number
  board?: number
  hours: Exchange
  ladder: PriceLadder
  /** Prices are whole numbers: the price times 10 to this power. */
  priceBase: number
  /** Name of the ladder in Hong Kong's spread table. */
  stc?: number
  /** The most that a price may move in a day. */
  dailyLimit?: number
}

/** What can be quoted: a stock, a fund, an index, a sector. All that ever happens to it follows from this. */
export interface Security extends Venue {
  /** Market and symbol in one. */
  id: string
  market: Market
  symbol: string
  name: Text
  seed: number
  /** Seed of the company: its listings in several markets go the same way. */
  fate: number
  /** Symbol of the sector that it belongs to. */
  sector?: string
  /** Price around which it wanders. */
  price: number
  /** Usual change in a day. */
  swing: number
  /** How much of that comes from its market and sector. */
  follows: number
  /** Shares per trading unit. */
  lot: number
  /** Of an index or a sector: so many shares of its members go with one of its units. */
  sharesBehind: number
  issuedShares: number
  /** Share of them that trades freely. */
  free: number
  /** Usual turnover of a day, in money. */
  turnover: number
  /** Trading began then, and has ended after. */
  firstDay: Day
  lastDay: Day
  /** What goes off in a year, as a share of the price, and when. */
  dividend: { yield: number; phase: number }
  split?: { day: Day; into: number }
  /** The same company's A or H share. */
  twin?: Security
  /** The company's other listing where one of the two is a US depositary receipt for so many Hong Kong shares. */
  receipt?: { other: Security; shares: number }
  /** How it came to the exchange, or will come. */
  issue?: NewIssue
  /** Its price is not its own: it follows from that of another security. */
  contract?: Contract
}

/** Indices and sectors are calculated, not traded. */
export const isCalculated = ({ type3 }: Pick<Security, 'type3'>) => type3 > 60_000

/** Shares in one contract; a share is one itself. */
export const multiplierOf = ({ market }: Pick<Security, 'market'>) => (market === 'usoption' ? 100 : 1)

export const FIRST_DAY = readDay(20050103)

/** Detailed kind of the US depositary receipts for Hong Kong shares. */
export const RECEIPT = 10200

export function createSecurity(
  market: Market,
  symbol: string,
  name: Text,
  venue: Venue,
  part: Partial<Security>,
): Security {
  const id = market + symbol
  const seed = seedOf(id)
  return {
    id,
    market,
    symbol,
    name,
    seed,
    fate: seed,
    price: 1,
    swing: 0.011,
    follows: 0.95,
    lot: 1,
    sharesBehind: 1,
    issuedShares: 0,
    free: 1,
    turnover: 1e9,
    firstDay: FIRST_DAY,
    lastDay: Infinity,
    dividend: { yield: 0, phase: 0 },
    ...venue,
    ...part,
  }
}
