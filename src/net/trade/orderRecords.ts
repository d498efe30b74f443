/** Markets as orders name them: "SGT" and "HGT" for Shenzhen and Shanghai, "OP" for US options. */
export type TradeMarket = 'HK' | 'US' | 'HGT' | 'SGT' | 'OP'

/** "NT" the US night session, "AB" also before and after hours, "N" neither, "G" the grey market. */
export type TradePeriod = 'NT' | 'AB' | 'N' | 'G'

export type OrderValidity = 'DAY' | 'GTC' | 'GTD' | 'FOK' | 'FAK'

type Flag = 0 | 1

/** What all records of orders have in common. Times are texts as the broker shows them. */
export interface AnyOrderRecord {
  orderId: string
  market: TradeMarket
  symbol: string
  symbolName: string
  /** See the groups of codes in the tables of orders; `statusName` is the same for people. */
  status: number
  statusName: string
  entrustSide: 'B' | 'S'
  /** 0 for market orders. */
  entrustPrice: number
  entrustQty: number
  /** Order type, such as "LMT". */
  entrustProp: string
  entrustPropName: string
  tradePeriod?: TradePeriod
  createTime: string
  orderValidity: OrderValidity
  /** Of good-till-date orders: year-month-day. */
  orderExpiryDate: string | null
  businessQty: number
  businessAvgPrice: number
  modifyFlag: Flag
}

/** An order in the lists of today and of the past. */
export interface OrderRecord extends AnyOrderRecord {
  updateTime: string
  marketName: string
  /** The fund account. */
  accountCode: string
  /** Why it failed or ended early; mostly empty. */
  rejectReason: string
  cancelFlag: Flag
  /** 1: other orders are attached to this one. */
  quickFlag: Flag
  /** Orders that wait for this one to be filled. */
  additionalTodayEntrustList?: AttachedOrderRecord[]
}

/** An order that is attached to another one. It is amended and cancelled by its own `orderId`. */
export interface AttachedOrderRecord extends OrderRecord {
  /** The same as `orderId`; some brokers send this one alone. */
  additionalOrderId: string
  additionalFlag: 1
}

/** An order that waits for a price. Its `status`: 2 waiting, 3 triggered, 0 filled, 6 to 8 and -1 ended. */
export interface ConditionOrderRecord extends Omit<AnyOrderRecord, 'businessQty' | 'businessAvgPrice'> {
  updateTime: string
  cancelFlag: Flag
  rejectReason: string
  conditionType: number
  conditionTypeDesc: string
  conditionPrice: number
  /** Of the two-way types. */
  stopPrice?: number
  /** Money: price times quantity. */
  entrustAmount: number
  /** 0 Hong Kong, 5 US, 6 Shanghai, 7 Shenzhen. */
  exchangeType: number
}

/** One order in full. */
export interface OrderDetailRecord extends AnyOrderRecord {
  currency: string
  entrustBalance: number
  shortSell: 'Y' | 'N'
  /** Numbers of the brokers on both sides, where the exchange tells them. */
  buyBrokerCode?: string
  sellBrokerCode?: string
  lastUpdateTime: string
  failReason: string
  businessAmount: number
  entrustFee: string
}

/** What an order has traded today. */
export interface DealRecord {
  market: TradeMarket
  symbol: string
  symbolName: string
  /** Not every broker tells it. */
  currency?: string
  entrustSide: 'B' | 'S'
  businessAvgPrice: number
  businessQty: number
  businessBalance: number
  /** With the fees: what was paid or received. */
  businessNetBalance: number
  tradePeriod?: TradePeriod
}

/** An application to exercise options. `status`: W waiting, P declared, D completed, C cancelled. */
export interface ExerciseRecord {
  orderId: string
  tradeDate: string
  status: 'W' | 'P' | 'D' | 'C'
  optionSide: 'C' | 'P'
  /** Of the option. */
  symbol: string
  qty: number
  /** Of the underlying. */
  stockCode: string
  exercisePrice: number
  expireDate: string
  frozenAmount: number
  frozenBalance: number
}
