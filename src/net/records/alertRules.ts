/** How often an alert speaks: once and no more, once a day, or each time. */
export const AlertFrequency = { once: 1, daily: 2, always: 3 } as const

export const AlertStatus = { on: 1, off: 2 } as const

export interface OfStock {
  stockCode: string
  stockMarket: string
}

interface RuleState {
  notifyType: number
  status: number
}

/** The user is told when a figure of the stock reaches a value: shares, money or percent. */
export interface ValueRule extends RuleState {
  ntfType: number
  ntfValue: number
}

/** The user is told of an event or a pattern. */
export interface FormRule extends RuleState {
  formShowType: number
}

/** Of one kind or the other: `ntfType` or `formShowType` tells which. */
export interface StockAlertRule extends OfStock, RuleState {
  id: string
  ntfType?: number
  ntfValue?: number
  formShowType?: number
}

/** What the user wants to be told of a stock. */
export interface StockAlertRules {
  stockNtfs?: StockAlertRule[]
  stockForms?: StockAlertRule[]
}

export type AlertMarket = 'all' | 'hk' | 'us' | 'hs'

/** So many stocks have alerts, in all markets and in each; and the stocks of the market asked for. */
export interface MarketAlertRules {
  num: number
  hkNum: number
  usNum: number
  hsNum: number
  stocklist?: (OfStock & StockAlertRules)[]
}
