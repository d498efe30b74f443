import { orderEntryTexts as t } from './orderEntryTexts'

/** Sides of an order, and the ticket as a whole. */
export const ENTRUST_TYPE = { BUY: 0, SELL: 1, ORDER: 2 } as const

export type EntrustType = (typeof ENTRUST_TYPE)['BUY' | 'SELL']

export const ENTRUST_SIDE_LIST = [
  { value: ENTRUST_TYPE.BUY, label: t.buy },
  { value: ENTRUST_TYPE.SELL, label: t.sell },
]

/** The same for short sales. */
export const SHORT_SIDE_LIST = [
  { value: ENTRUST_TYPE.BUY, label: t.closeShort },
  { value: ENTRUST_TYPE.SELL, label: t.sellShort },
]

/** Shanghai and Shenzhen are those of Stock Connect. */
export const EXCHANGE_TYPE = { HK: 0, US: 5, SH: 6, SZ: 7, USOP: 51 } as const

export type ExchangeType = (typeof EXCHANGE_TYPE)[keyof typeof EXCHANGE_TYPE]

export const PRICE_GEAR = { own: 1, market: 2, bid: 3, ask: 4 } as const

/** What the price of an order follows. `key` labels the price field meanwhile. */
export const PRICE_GEARS = [
  { value: PRICE_GEAR.own, label: t.ownPrice, key: t.price },
  { value: PRICE_GEAR.market, label: t.followMarket, key: t.latest },
  { value: PRICE_GEAR.bid, label: t.followBid, key: t.bid },
  { value: PRICE_GEAR.ask, label: t.followAsk, key: t.ask },
]

/** What an order can't do without, in the order in which it is asked for. `cn`: the word for it. */
export const REQUIRED_FIELDS_WITH_PRICE = [
  { name: 'stockCode', cn: t.stockCode },
  { name: 'entrustPrice', cn: t.price },
  { name: 'entrustAmount', cn: t.quantity },
] as const

/** The same for orders without a price. */
export const REQUIRED_FIELDS = [REQUIRED_FIELDS_WITH_PRICE[0], REQUIRED_FIELDS_WITH_PRICE[2]] as const

/** Whether a US order may trade before and after the regular session. */
export const SESSION_LIST = [
  { value: 'AB', label: t.allowed },
  { value: 'N', label: t.notAllowed },
] as const

export const SHARE_OPTIONS = [
  { value: 1, label: t.wholePosition },
  { value: 1 / 2, label: '1/2' },
  { value: 1 / 3, label: '1/3' },
  { value: 1 / 4, label: '1/4' },
]
