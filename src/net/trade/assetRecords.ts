/** A number, which may come as text so that no digit is lost. */
export type Decimal = number | string

/** What a fund account owns. Amounts are in the currency that was asked for, where nothing else is said. */
export interface AssetDetailRecord {
  asset: Decimal
  cashBalance: Decimal
  purchasePower: Decimal
  /** Of margin accounts. */
  limitPurchasePower?: Decimal | null
  limitLoan?: Decimal | null
  creditAmount: Decimal
  frozenBalance: Decimal
  /** Held for buy orders that wait. */
  orderOnHoldBalance: Decimal
  cashDetailList: CashDetail[]
  holdInfoList?: PositionRecord[]
  /** By two currency codes, from and to, such as "USDHKD". */
  exchangeRateMap: Record<string, string>
}

/** In its own currency. */
export interface CashDetail {
  currency: string
  cashBalance: Decimal
  withDrawBalance: Decimal
  /** On its way into new listings. */
  onWayBalance: Decimal
}

/** A position, with amounts in its own currency. */
export interface PositionRecord {
  /** As for orders, and others such as "FUND" and "BOND". */
  market: string
  symbol: string
  /** The same as `symbol`: the key by which tables sort. */
  stockCode: string
  symbolName: string
  marketName: string
  currency: string
  /** Below 0 for a short position. */
  currentAmount: Decimal
  /** What may be sold. */
  enableAmount: Decimal
  frozenAmount: Decimal
  todayBuyAmount: Decimal
  /** At the close before. */
  preAmount: Decimal
  costPrice: Decimal
  averageCostPrice: Decimal
  /** Shares in a contract, else 1. */
  multiplier: Decimal
  latestPrice: Decimal
  marketValue: Decimal
  preMarketValue: Decimal
  /** What sales have earned, as far as `costPrice` does not count it. */
  clearProfit: Decimal
  holdingBalance: Decimal
  /** A fraction. */
  holdingBalancePercent: Decimal
  /** The day's profit is `todayProfitDB`, not to be calculated from prices. */
  todayProfitDBShow: boolean
  todayProfitDB: Decimal
  /** A fraction. */
  todayProfitPercent: Decimal
  /** Money that went into and came out of the position today. */
  todayDeltaIn: Decimal
  todayDeltaOut: Decimal
  /** Weights of the change in price and of `holdingBalance` in the day's profit. */
  todayProfitVar: Decimal
  holdProfitVar: Decimal
  /** The share of its value that secures a loan, as a fraction. */
  loanPercent?: Decimal | null
  greyFlag: 0 | 1
}
