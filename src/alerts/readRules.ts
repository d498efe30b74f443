import type { OfStock, StockAlertRule, StockAlertRules } from '../net/records/alertRules'
import { fromServer } from './alertTypes'

/** The alerts on a stock in the order of the screens: those with a value first. */
export const readRules = ({ stockCode, stockMarket }: OfStock, answer: StockAlertRules): StockAlertRule[] =>
  [...(answer.stockNtfs ?? []), ...(answer.stockForms ?? [])].map((rule) => ({
    ...fromServer(rule),
    stockCode,
    stockMarket,
  }))
