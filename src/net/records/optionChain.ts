import type { Scaled } from '../../core/price'

/** `maturityPeriodType`: which options end that day. */
export const ExpirySeries = { both: 0, weekly: 1, standard: 2 } as const

/** A day on which options of a stock end. */
export interface OptionExpiryDate {
  /** The digits YYYYMMDD. */
  maturityDate: number
  maturityPeriodType: number
  /** Days left. */
  remainingTime: number
}

/** So many options of a stock there are. */
export interface OptionStatistics {
  total: number
  call: number
  put: number
}

type PriceField =
  | 'latestPrice'
  | 'netchng'
  | 'midPrice'
  | 'askPrice'
  | 'bidPrice'
  | 'amount'
  | 'highPrice'
  | 'lowPrice'
  | 'preClose'
  | 'inValue'
  | 'timeValue'
  | 'breakEvenPointMid'

/** Hundredths of a percent. */
type PercentField = 'pctchng' | 'impliedVolatility' | 'premium'

/** Ten-thousandths. */
type SensitivityField = 'delta' | 'gamma' | 'vega' | 'theta' | 'rho'

type CountField = 'askVolume' | 'bidVolume' | 'volume' | 'openInt' | 'contractSize' | 'multiplier'

/** The quote of an option as chains have it: not all fields have the names of other quotes. */
export interface OptionQuote
  extends
    Partial<Record<PriceField, Scaled>>,
    Partial<Record<PercentField | SensitivityField | CountField, number>> {
  code: string
  priceBase: number
  /** The contract was adjusted after a corporate action, and delivers something else than usual. */
  CAFlag?: boolean
}

export interface OptionChainQuery {
  market: string
  code: string
  /** Price of the underlying, around which the strikes are to lie. */
  nextPageBegin: number
  /** Of strikes. */
  count: number
  direction: 2
  callPutType: number
  moneyType: number
}

export interface OptionChainReply {
  /** Of the strikes alone: each quote has its own. */
  priceBase: number
  rowList?: { strikePrice: Scaled; callData?: OptionQuote; putData?: OptionQuote }[]
}
