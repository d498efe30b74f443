import type { Scaled } from '../../core/price'

/** Whole numbers, to be divided by 10 to the power of the row's `priceBase`. */
export type ScaledField =
  | 'latestPrice'
  | 'prevClose'
  | 'netChng'
  | 'highPrice'
  | 'lowPrice'
  | 'turnover'
  | 'totalMarketValue'
  | 'netInflow'
  | 'mainInflow'
  | 'bail'
  | 'bid'
  | 'ask'
  | 'ahLastestPrice'
  | 'ahPreclose'
  | 'adrExchangePrice'
  | 'adrPriceSpread'
  | 'issuePrice'
  | 'ipoDayClose'

/** Hundredths of a percent. */
type PercentField =
  | 'pctChng'
  | 'accer5'
  | 'amplitude'
  | 'turnoverRate'
  | 'dividendYield'
  | 'pct_chg_5day'
  | 'pct_chg_10day'
  | 'pct_chg_30day'
  | 'pct_chg_60day'
  | 'pct_chg_120day'
  | 'pct_chg_250day'
  | 'pct_chg_1year'
  | 'ahPctchng'
  | 'ahPriceSpreadRate'
  | 'adrPctchng'
  | 'adrPriceSpreadRate'
  | 'accuPctchng'
  | 'ipoDayPctchng'
  | 'greyChgPct'
  | 'winningRate'

/** Ten-thousandths. */
type RatioField = 'peStatic' | 'pb' | 'volRatio'

/** Counts, codes and what else comes as it is meant. */
type PlainField =
  | 'priceBase'
  | 'level'
  | 'volume'
  | 'bidSize'
  | 'askSize'
  | 'quoteTime'
  | 'expiryDate'
  | 'marginRatio'
  | 'gearingRatio'
  | 'shortRate'
  | 'feeRate'
  | 'maxAvailable'
  | 'rise'
  | 'draw'
  | 'fall'
  | 'listDays'

export type NumberField = PercentField | RatioField | PlainField
export type RankField = ScaledField | NumberField

/** A row of a ranked list, where many fields have other names than in quotes. */
export interface RankRow extends Partial<Record<NumberField, number> & Record<ScaledField, Scaled>> {
  trdMarket: string
  secuCode: string
  /** Of an industry or a concept, in place of `secuCode`. */
  kqCode?: string
  chsNameAbbr: string
  currency?: string
  /** The member of an industry that has risen most. */
  leadStock?: Pick<RankRow, 'trdMarket' | 'secuCode' | 'chsNameAbbr' | 'pctChng'>
  /** Of a company that is listed in Hong Kong and on the mainland. */
  hNameAbbr?: string
  ahCode?: string
  adrCode?: string
  /** Of a new listing: digits that begin with year, month and day. */
  listDate?: number | string
}

/** The overnight list has a stock's row of the day, and that of the night after it. */
export interface NightRow {
  mid: RankRow
  night: RankRow
}

/** How the stocks of a list have moved today. All numbers are counts of stocks. */
export interface MarketBreadth {
  total?: number
  up?: number
  unchange?: number
  down?: number
  suspend?: number
  /** At the highest and the lowest price that the exchange admits. Of mainland stocks only. */
  limitUp?: number
  limitDown?: number
  /** By the change in percent, one to a band: ten bands below zero, the lowest first, then ten above. */
  detail?: number[]
}
