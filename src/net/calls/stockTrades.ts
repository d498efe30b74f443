import type { Scaled } from '../../core/price'
import type { Tick } from '../push/quotePush'

/** Where a page of trades ends. It goes back with the request for the next one. */
export interface PageContext {
  seq: number
  from: number
  session: number
}

export interface TickRequest {
  id: { market: string; symbol: string }
  /** All 0 for the newest trades. */
  pageCtx: PageContext
  count: number
  /** Of a US stock: 0 all, 1 regular hours, 2 before, 3 after them. Others have 1. */
  session: number
  sortDirection?: 0
  level: number
}

export interface TickPage {
  priceBase?: number
  /** Newest first. */
  list?: Tick[]
  nextPageCtx?: PageContext
}

export interface OptionTickRequest {
  market: 'usoption'
  symbol: string
  /** Number and time of the last trade that is there already; absent: the newest trades. */
  start?: number
  tradeTime?: number
  count: number
  sortDirection?: 0
  level: number
}

export interface StatisticRequest {
  market: string
  symbol: string
  /** 0 price, 1 bought, 2 sold, 3 neutral, 4 volume, 5 share of the volume. */
  sortType: number
  /** 1 from the smallest, 0 from the largest. */
  sortMode: 0 | 1
  /** 0 all trades, 1 active buys, 2 active sells, 3 both, 4 neutral ones. */
  bidOrAskType?: number
  /** Part of the day; which number means which part differs by market. */
  marketTimeType?: number
  /** YYYYMMDD; absent: today. */
  tradeDay?: number
}

/** Trades of a day by price and by who began them. Volumes are shares. */
export interface TradeStatistic {
  market: string
  priceBase: number
  avgTradePrice: Scaled
  totalTradeCount: number
  totalTradeVol: number
  /** Volume of active buys, active sells and neutral trades. */
  totalBidCount: number
  totalAskCount: number
  totalBothCount: number
  priceData?: TradeStatisticRow[]
}

export interface TradeStatisticRow {
  tradePrice: Scaled
  bidSize: number
  askSize: number
  bothSize: number
  volume: number
  /** Share of the volume, in hundredths of a percent. */
  rate: number
}

/** Where the day's money went, by the size of the orders. Amounts are to be divided by 10 to the power of `price_base`. */
export interface CapitalDistribution {
  price_base: number
  in: number
  out: number
  netin: number
  bin: number
  min: number
  sin: number
  bout: number
  mout: number
  sout: number
}

/** The net inflow of a day up to each minute, newest first, in the units of the distribution. */
export interface CapitalTrend {
  list?: { netin: number; time: number }[]
}
