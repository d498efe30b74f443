import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { parseStockIdStr } from '../core/session/stockId'
import { isMainland } from '../quote'

/** The parts of the company-data dialog. Its menu, the hot keys and the tabs name them by these ids. */
export const Section = {
  profile: '1-1',
  majorHolders: '4-1',
  holdings: '4-2',
  holdingChanges: '4-3',
  income: '2-1',
  balance: '2-2',
  cashflow: '2-3',
  dividends: '3-1',
  buybacks: '3-2',
  splits: '3-3',
} as const
export type Section = (typeof Section)[keyof typeof Section]

/** A part of a stock's data. */
export interface SectionOf {
  section: Section
  stockId: string
}

/** Pages within another site have no such dialog. */
export const hasSections = () => !$env.isQuelvar
/** In the main window; the small windows have no such dialog. */
export const openSection = (about: SectionOf) => $bus.$emit('showF10Dialog', about)

export const marketOf = (stockId: string) => parseStockIdStr(stockId).market
/** Companies of the mainland have records of their own, under other addresses. */
export const isMainlandStock = (stockId: string) => isMainland(marketOf(stockId))
