/*
 * Builds the table of broker requests for orders, deals, condition orders and the exercise of
 * options. Each entry joins a path, the types of question and answer, and options for sending,
 * into a function that is ready to call. Entries that place, amend or cancel something pass
 * `sendTrade`, since a repeated one could trade twice. Reads leave it out; many take `askAgain`
 * instead, and most name a check that reads the answer into the declared records. `tradeApi`
 * spreads this table together with others, so a key used in two of them would silently be taken
 * from the later one.
 */
import { listOrNone, record, recordOrNone } from '../../core/checked'
import { brokerHttp } from '../http/clients'
import { askAgain, sendTrade } from '../http/httpClient'
import { conditionOrders, deals, orderDetail, orders } from './orderChecks'
import type {
  ConditionOrderRecord,
  DealRecord,
  ExerciseRecord,
  OrderDetailRecord,
  OrderRecord,
  OrderValidity,
  TradeMarket,
  TradePeriod,
} from './orderRecords'

/** A price as it was typed: 0 where the order type has none. */
type Price = number | string

/**
 * Shared by stock orders and smart orders. The questions about fees and account changes pick their
 * fields from here as well, so a renamed or retyped field alters those requests too.
 */
export interface OrderFields {
  entrustPrice: Price
  /** Order type, such as "LMT". */
  entrustProp: string
  entrustQty: number
  entrustSide: 'B' | 'S'
  market?: TradeMarket
  symbol: string
  /**
   * Decides whether `orderExpiryDate` has a date to carry. The types don't tie the two together:
   * "GTD" with null compiles, and the date field can't be left out for the other validities.
   */
  orderValidity: OrderValidity
  /** For good-till-date orders: year-month-day. */
  orderExpiryDate: string | null
}

/**
 * `shortSell` has to be given with every stock order, also with a plain purchase; `tradePeriod`
 * may be left out.
 */
export interface StockOrderRequest extends OrderFields {
  shortSell: 'Y' | 'N'
  tradePeriod?: TradePeriod
}

/** An order that the broker places once the price meets a condition. */
export interface SmartOrderRequest extends OrderFields {
  /**
   * The price that sets the order off, apart from `entrustPrice`, which is the price of the order
   * then placed.
   */
  conditionPrice: Price
  conditionType: number
  /**
   * For the condition types that watch two prices; the others leave it out.
   */
  stopPrice?: Price
}

/** `dateFlag`: 6 with a range of dates (YYYYMMDD), 4 without. */
export interface OrderQuery {
  dateFlag: number
  /**
   * Both dates are required by the type, so a query with `dateFlag` 4 has to fill them in as well.
   */
  entrustBeginDate: string
  entrustEndDate: string
  status?: string
}

/**
 * The filter goes into `query`, beside the paging and not mixed with it. A market for past orders
 * therefore belongs inside `query`, while the `orderBy` of the exercise list stands next to it.
 */
export interface PageRequest<Query> {
  pageNum: number
  pageSize: number
  containsTotalCount?: boolean
  query: Query
}

/**
 * The checks of the paged requests read `total` as a number and `list` row by row. They don't name
 * `pageNum`, so callers can't count on getting it back.
 */
export interface Page<Row> {
  list: Row[]
  total: number
  pageNum?: number
}

/**
 * Holds for the price, market and symbol it was asked with; a change to one of them calls for a
 * new question.
 */
export interface MaxQuantities {
  purchasePower: number
  maxBuyQty: number
  maxSellQty: number
  shortCloseQty: number
  shortSellQty: number
  shortPurchasePower: number
  holdQty: number
}

/**
 * Belongs to one order at one new price. The check reads the four quantities as numbers;
 * `fundAccountType` is not on its list and may be text or a number, so compare it with care.
 */
export interface AmendmentLimits {
  entrustQty: number
  businessQty: number
  modifiedLowerQty: number
  modifiedUpperQty: number
  fundAccountType?: string | number
}

/** What the broker can't tell is null. */
export type AccountChange = Record<
  'netAsset' | 'initMarginValue' | 'maintainMarginValue' | 'enableBalance' | 'fetchBalance',
  number | null
>

/**
 * The ratios are read as numbers, so 0.4 stands for 40 percent. Code that calculates with them
 * needs a fallback for an absent one.
 */
export interface StockBasicInfo {
  symbol: string
  /** Margin financing and short selling, as fractions; 0 or absent: not possible. */
  mortgageRatio?: number
  shortSellHoldRatio?: number
  supportNightSession?: boolean
}

export interface ExerciseQuery {
  /**
   * Plain text here, although `ExerciseRecord` knows only W, P, D and C for the status, and C and
   * P for the side. The compiler won't catch a wrong letter.
   */
  status?: string
  optionSide?: string
  /** In capitals. */
  stockCode: string
}

export interface OrderKlineRequest {
  type: 0 | 1
  market: string
  symbol: string
  beginDate: number | string
  endDate: number | string
}

export interface TradeFill {
  tradeTime: string | number
  price: number
  volume: number
}

/** What belongs to the bars of a chart, by the time of the bar. Items of type 0 are trades. */
export interface OrderKline {
  /**
   * Two levels: an outer item for each bar, and in it the items that belong to that bar. Look at
   * `type` before reading `content`, which may be missing.
   */
  list: {
    latestTime: number | string
    list: { type: number; content?: { bought?: TradeFill[]; sold?: TradeFill[] } }[]
  }[]
}

/**
 * Used for both sides of a bar. A price sent as "12.50" becomes 12.5, while `tradeTime` is not
 * listed here and so keeps both types.
 */
const fills = listOrNone<TradeFill>(['price', 'volume'])

/** Orders, deals and the exercise of options. */
export const orderApi = {
  stockOrderCreate: brokerHttp.post<StockOrderRequest>('/api/order/stock-order-create/v1', sendTrade),
  stockOrderReplace: brokerHttp.post<{ entrustPrice: Price; entrustQty: number; orderId: string }>(
    '/api/order/stock-order-replace/v1',
    sendTrade,
  ),
  stockOrderCancel: brokerHttp.post<{ orderId: string }>('/api/order/stock-order-cancel/v1', sendTrade),
  stockOrderBatchCancel: brokerHttp.post<{ orderIds: string[] }>(
    '/api/order/stock-order-batchCancel/v1',
    sendTrade,
  ),
  /** Newest first. Markets are joined by commas; without one: all. */
  stockOrderTodayList: brokerHttp.post<{ market?: string }, OrderRecord[]>(
    '/api/order/stock-order-today-list/v1',
    { ...askAgain, check: orders },
  ),
  stockOrderTodayBusiness: brokerHttp.post<{ market?: string }, DealRecord[]>(
    '/api/order/stock-order-today-business/v1',
    { ...askAgain, check: deals },
  ),
  queryHisOrder: brokerHttp.post<PageRequest<OrderQuery & { market?: string }>, Page<OrderRecord>>(
    '/api/order/query-his-order',
    { ...askAgain, check: recordOrNone(['total'], { list: orders }) },
  ),
  queryOrderDetail: brokerHttp.post<{ orderId: string }, OrderDetailRecord>(
    '/api/order/query-order-detail/v1',
    { ...askAgain, check: orderDetail },
  ),
  /** The user's trades of a stock. `type`: 0 on the time-sharing chart, 1 on daily bars. */
  queryOrderKline: brokerHttp.post<OrderKlineRequest, OrderKline>('/api/order/query-order-kline/v1', {
    check: record({
      list: listOrNone([], {
        list: listOrNone(['type'], { content: recordOrNone([], { bought: fills, sold: fills }) }),
      }),
    }),
  }),

  stockOrderMaxQty: brokerHttp.post<
    { entrustPrice: Price; market: TradeMarket; symbol: string },
    MaxQuantities
  >('/api/order/stock-order-max-qty/v1', askAgain),
  stockOrderReplaceMax: brokerHttp.post<{ entrustPrice: Price; orderId: string }, AmendmentLimits>(
    '/api/order/stock-order-replace-max/v1',
    {
      ...askAgain,
      check: recordOrNone(['entrustQty', 'businessQty', 'modifiedLowerQty', 'modifiedUpperQty']),
    },
  ),
  /** For how many days an order may stand. */
  stockOrderQueryGtdDate: brokerHttp.post<object, { orderExpiryDate: number }>(
    '/api/order/stock-order-queryGtdDate/v1',
  ),
  queryTradeFee: brokerHttp.post<
    Pick<OrderFields, 'entrustPrice' | 'entrustProp' | 'entrustQty' | 'entrustSide' | 'market' | 'symbol'>,
    { queryTradeFeeVOList?: { name: string; fee: number | null }[] | null }
  >('/api/order/query-trade-fee/v1', {
    check: recordOrNone([], { queryTradeFeeVOList: listOrNone(['fee']) }),
  }),
  queryTradeAccountChange: brokerHttp.post<
    Pick<OrderFields, 'entrustProp' | 'market' | 'symbol'>,
    AccountChange | null
  >('/api/order/query-trade-account-change/v1'),
  stockListBasicInfo: brokerHttp.post<{ market: string; codes: string[] }, { list: StockBasicInfo[] }>(
    '/api/stock-listBasicInfo/v1',
    { check: record({ list: listOrNone(['mortgageRatio', 'shortSellHoldRatio']) }) },
  ),

  smartOrderCreate: brokerHttp.post<SmartOrderRequest>('/api/order/smart-order-create/v1', sendTrade),
  smartOrderCancel: brokerHttp.post<{ orderId: string }>('/api/order/smart-order-cancel/v1', sendTrade),
  smartOrderList: brokerHttp.post<PageRequest<OrderQuery>, Page<ConditionOrderRecord>>(
    '/api/order/smart-order-list/v1',
    { ...askAgain, check: recordOrNone(['total'], { list: conditionOrders }) },
  ),

  fetchOptionCodeWhiteList: brokerHttp.post<{ market: 'US'; stockCode: string }, { stockCode: string }[]>(
    '/api/order/option-code-white-list/v1',
    { check: listOrNone([], {}, ['stockCode']) },
  ),
  optionExerciseApply: brokerHttp.post<{ market: string; symbol: string; qty: number }>(
    '/api/order/option-exercise-apply/v1',
    sendTrade,
  ),
  optionExerciseCancel: brokerHttp.post<{ orderId: string }>(
    '/api/order/option-exercise-cancel/v1',
    sendTrade,
  ),
  optionExerciseApplyPage: brokerHttp.post<
    PageRequest<ExerciseQuery> & { orderBy: string },
    Page<ExerciseRecord>
  >('/api/order/option-exercise-apply-page/v1', {
    check: recordOrNone(['total'], {
      list: listOrNone(['qty', 'exercisePrice', 'frozenAmount', 'frozenBalance'], {}, ['orderId']),
    }),
  }),
}
