import type { Scaled } from '../../core/price'

export interface OfStock {
  market: string
  symbol: string
}

/** Echoed to the service for the page after the one that brought it. */
export type PageRef = number | string | null

/** Trading days, newest first. */
export interface AnalysisPage<Row> {
  list?: Row[]
  hasMore?: boolean
  priceBase: number
  nextPageRef?: PageRef
}

export interface PageQuery extends OfStock {
  /** 0: back in time. */
  direction: 0
  nextPageRef: PageRef
  size: number
}

/** A trading day. Shares of the whole are in hundredths of a percent. */
export interface AnalysisDay {
  /** YYYYMMDD */
  date: number | string
  open: Scaled
  close: Scaled
  pctchng: number
  netchng: Scaled
}

/** What a broker held, and by how much that has changed. */
export interface BrokerHoldingDay extends AnalysisDay {
  holdVolume: number
  holdRatio: number
  changeVolume: number
  changeRatio: number
}

export interface ShortSellingDay extends AnalysisDay {
  shortShares: number
  shortSharesPct: number
  /** All shares traded. */
  volume: number
}

/** What mainland investors held through Stock Connect. */
export interface ConnectHoldingDay extends AnalysisDay {
  scmHoldings: number
  holdRatio: number
  /** In shares. */
  netPurchaseAmount: number
}

/** Over the last 1, 5, 20 or 60 days. */
export interface ConnectChange {
  dateType: number
  changeVolume: number
  changeAmount: Scaled
  changeRatio: number
}

/** By net trading: of today, or of the last 1, 5, 20 or 60 days. By holding: who holds the most. */
export const BrokerRank = { today: 0, day: 1, days5: 2, days20: 3, days60: 4, holding: 5 } as const
export type BrokerRank = (typeof BrokerRank)[keyof typeof BrokerRank]

export interface RankedBroker {
  /** The broker's number as a participant in clearing. */
  brokerCode: string
  /** Net shares bought; below zero they were sold. */
  holdVolume?: number
  holdRatio?: number
}

export interface BrokerRanking {
  /** YYYYMMDDHHmm */
  latestTime?: number | string
  /** Buyers, or all by their holdings. */
  blist?: RankedBroker[]
  slist?: RankedBroker[]
  brokerCount?: number
  totalHoldRatio?: number
}
