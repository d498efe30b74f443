/**
 * Trading without screens. The ticket, the tables of orders, deals, positions and assets, and the panels of the
 * workspace stand on it.
 */

/** Codes, and what they are called. What a broker offers of them stands in his function switches. */
export * from './codes'
export * from './orderTypes'
export { tradeSwitches, type TradeFunctionSwitches } from './functionSwitches'
export { orderEntryTexts } from './orderEntryTexts'

/** Markets and stocks under the names of orders, quotes and the ticket. */
export {
  EXCHANGE_TYPE_TO_MARKET,
  isSellOnly,
  MARKET_TO_EXCHANGE_TYPE,
  stockIdOf,
  stockOf,
  tradeMarketOf,
} from './markets'

/** Prices as they go into orders. `getPriceStep` of core tells from `useSpreadTable` how far the next ones are. */
export {
  exactPrice,
  getDefaultPrice,
  getPriceByKey,
  marketPrice,
  newestPrice,
  nextPrice,
  writePrice,
  type PriceKey,
} from './prices'
export { useSpreadTable } from './spreadTable'

/**
 * Lists that load again whenever the user or a push changes something. Of each: `answer`, undefined until there is
 * one; `isLoading`; `failure`, to be shown while there is no answer; `isOld`: it lacks what has changed; `reload`.
 */
export {
  ALL_MARKETS,
  STOCK_CONNECT,
  useConditionOrders,
  useOrderHistory,
  useTodayDeals,
  useTodayOrders,
  type OrderFilter,
} from './useOrders'
export { useAssets, usePositions, type DisplayCurrency } from './useAssets'

/** Trading is locked until the user enters a password: `$bus.tradeLocked`. */
export { getZvTradeSetting, lockTrade, unLock, useTradeStatus } from './tradeLock'
/** The way for each order, cancel and amendment; then tell the window what was done. */
export { carryOut, CONDITION_UNKNOWN } from './carryOut'
export { onTradeChange, reloadOrders, tellOrderAmended, tellOrderCancelled } from './tradeEvents'

export { canFastTrade, NOT_TRADABLE, openFastTradeWindow, openOptionFastTrade } from './openFastTradeWindow'
export { openOptionTrade, optionTradeItem, optionTradeItems, turnToOption } from './optionTrade'
export { lacksOptionAccount, NO_OPTIONS, tradesOptions } from './optionAccount'
