import { qdHttp } from './clients'

/** Lists are joined by commas. */
export interface StockSearch {
  /** What the user has typed: code, name or initials. */
  q: string
  mkts?: string
  excludeMkts?: string
  type1?: string
  excludetype3?: string
  /** 1: only those mainland stocks that Stock Connect trades. */
  excludeNotSHSC?: number
  dailyMargin?: number
  from?: number
  size?: number
}

export interface StockSearchItem {
  market: string
  symbol: string
  name: string
  type1: number
  type2: number
  type3: number
}

export const searchStocks = qdHttp.get<StockSearch, { list: StockSearchItem[] }>(
  '/quotes-search/api/v1/search',
)
