import { listOrNone, recordOrNone } from '../../core/checked'
import type { FunctionSwitches } from '../../core/settings/user'
import { qdHttp } from '../http/clients'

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
  { check: recordOrNone([], { list: listOrNone(['type1', 'type2', 'type3']) }) },
)

const US_INDICES = 60103
const HK_INDICES = 60102
const MAINLAND_INDICES = 60101

/** Keeps a search to what the broker offers. */
export const offeredBy = (
  switches: FunctionSwitches['function'],
): Pick<StockSearch, 'mkts' | 'excludetype3' | 'excludeNotSHSC'> => ({
  mkts: [
    ...(switches.optional_hk ? ['hk'] : []),
    ...(switches.optional_us ? ['us'] : []),
    ...(switches.optional_zht ? ['sz', 'sh'] : []),
  ].join(),
  excludetype3: [
    US_INDICES,
    ...(switches.market_hk_index ? [] : [HK_INDICES]),
    ...(switches.market_cn_index ? [] : [MAINLAND_INDICES]),
  ].join(),
  excludeNotSHSC: 1,
})

/** Keeps a search to the stocks in which the broker takes orders. */
export const tradableBy = (
  switches: FunctionSwitches['function'],
): Pick<StockSearch, 'mkts' | 'excludeMkts' | 'excludeNotSHSC'> => ({
  mkts: [
    ...(switches.trade_account_hk ? ['hk'] : []),
    ...(switches.trade_account_us ? ['us'] : []),
    ...(switches.trade_account_cn ? ['sz', 'sh'] : []),
  ].join(),
  excludeMkts: 'cryptos,sg',
  excludeNotSHSC: 1,
})
