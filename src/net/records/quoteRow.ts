import type { Scaled } from '../../core/price'

/** Whole numbers, to be divided by 10 to the power of the row's `priceBase`. */
type ScaledField =
  | 'latestPrice'
  | 'netchng'
  | 'preClose'
  | 'open'
  | 'high'
  | 'low'
  | 'avg'
  | 'bidPrice'
  | 'askPrice'
  | 'week52High'
  | 'week52Low'
  | 'historyHigh'
  | 'historyLow'
  | 'upperLimit'
  | 'lowerLimit'
  | 'dividend'
  | 'eps'
  | 'epsTTM'
  | 'convertPrice'
  | 'strikePrice'
  | 'callPrice'
  | 'strikeUpper'
  | 'strikeLower'
  | 'breakevenPoint'
  | 'gearing'
  | 'effgearing'
  | 'conversionRatio'
  | 'amount'
  | 'mktCap'
  | 'floatCap'
  | 'postAmount'

/** Hundredths of a percent. */
type PercentField =
  | 'pctchng'
  | 'turnoverRate'
  | 'amp'
  | 'divYield'
  | 'premium'
  | 'moneyness'
  | 'diffRatio'
  | 'fromUpper'
  | 'fromLower'
  | 'riskFreeInterestRate'

/** Ten-thousandths. `qtyUnit` is the step between two prices. */
type RatioField =
  'qtyUnit' | 'pe' | 'peTTM' | 'pb' | 'volumeRatio' | 'delta' | 'gamma' | 'vega' | 'rho' | 'theta'

type CountField =
  | 'volume'
  | 'postVolume'
  | 'bidSize'
  | 'askSize'
  | 'trdUnit'
  | 'issuedShare'
  | 'floatShare'
  | 'issueShares'
  | 'outstandingQty'
  | 'outstandingPct'
  | 'openInt'
  | 'multiplier'
  | 'contractSize'
  | 'remainingTime'
  | 'totalAsset'
  | 'up'
  | 'unchange'
  | 'down'
  | 'maxAvailable'
  | 'shortRate'
  | 'feeRate'
  | 'marginRatio'
  | 'impliedVolatility'

type CodeField =
  | 'priceBase'
  | 'type1'
  | 'type2'
  | 'type3'
  | 'exchange'
  | 'currency'
  | 'trdStatus'
  | 'greyFlag'
  | 'level'
  | 'showLevel'
  | 'listSector'
  | 'scmType'
  | 'otcTradingType'
  | 'qtType'
  | 'stc'
  | 'aStockFlag'
  | 'exerciseStyle'
  | 'callPutFlag'
  | 'maturityPeriodType'

/** `latestTime` has the digits YYYYMMDDHHmmssSSS, dates have YYYYMMDD. */
type TimeField = 'latestTime' | 'lastTrdDate' | 'maturityDate' | 'expDate'

type NumberField = PercentField | RatioField | CountField | CodeField | TimeField

type Figures = Partial<Record<NumberField, number> & Record<ScaledField, Scaled>>

export interface StockName {
  market: string
  symbol: string
  name?: string
}

/**
 * The quote of one stock as the screens hold it. An answer of the server carries the fields that were
 * asked for, a push only those that have changed: lay either over the row held with `layQuote`.
 */
export interface QuoteRow extends Figures {
  market: string
  symbol: string
  /** How the newest part of the row came. */
  _fetch_type?: 'http' | 'socket'
  name?: string
  pos?: OrderBook
  brokerData?: BrokerQueue
  msInfo?: MarketState
  /** US stocks: the quote before or after the regular session. */
  sQuote?: Figures & { symbol?: string }
  /** Fields of the stock itself where the row is of something that stands for it. */
  stock?: Partial<QuoteRow>
  optionSymbol?: { symbol: string }
  underlingSec?: StockName
  adr?: StockName
  ah?: StockName
  jyShortShell?: boolean
}

/** What a line about a stock needs: its name, price and change, and how far they can be relied on. */
export const HEADLINE_FIELDS: (keyof QuoteRow)[] = [
  'pctchng',
  'name',
  'latestPrice',
  'netchng',
  'level',
  'symbol',
  'market',
  'priceBase',
  'latestTime',
  'trdStatus',
  'msInfo',
  'greyFlag',
  'showLevel',
  'preClose',
  'type1',
  'type2',
  'type3',
  'trdUnit',
]

export interface OrderBook {
  /** Best prices first. */
  posData?: OrderBookLevel[]
  /** Surplus of bids over asks, in hundredths of a percent. */
  cittThan?: number
}

export type OrderBookLevel = Record<'bidSize' | 'bidOrderCount' | 'askSize' | 'askOrderCount', number> &
  Record<'bidPrice' | 'askPrice', Scaled>

/** Hong Kong brokers by their numbers in queue order; "s1" or "s-1" begins the next price level. */
export interface BrokerQueue {
  askBroker: { Id: string }[]
  bidBroker: { Id: string }[]
}

export interface MarketState {
  status: number
  desc?: string
  /** In simplified Chinese, traditional Chinese and English. */
  statusDesc?: { name: string }[]
}

const INDEX = 6

/** It has a value, but no shares and no order book. */
export const isIndex = ({ type1 }: Partial<QuoteRow>) => type1 === INDEX

/**
 * Lays a newer row over the one held. An extended-hours quote ends with its session; a push without one tells of no
 * change. The base of its prices is no figure of the market, and stays.
 */
export function layQuote(held: QuoteRow | undefined, newer: QuoteRow): QuoteRow {
  const isSameSession = !newer.msInfo || newer.msInfo.status === held?.msInfo?.status
  const last = newer._fetch_type === 'socket' && isSameSession ? held?.sQuote : undefined
  const priceBase = newer.stock?.priceBase ?? newer.priceBase ?? held?.priceBase
  return { ...held, ...newer, ...newer.stock, priceBase, sQuote: newer.sQuote ?? last }
}
