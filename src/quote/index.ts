/** What a quote means: codes, words, marks and figures of a quote row, the same in every screen. */
export * from './codes'
export { currencyNames, currencyOf } from './currencies'
export { titleDetailTexts } from './titleDetailTexts'
export {
  detailType,
  levelTips,
  market,
  marketMouseMove,
  ownsRealTimeElsewhere,
  stockType,
  stockTypeLabel,
} from './labels'
export {
  isDelayed,
  isReference,
  quoteTime,
  securityStatus,
  sessionOf,
  tradingStatusWords,
  usSessionOf,
} from './states'
export { quoteColumns, type Quote } from './quoteColumns'

export { default as MarketBadge } from './MarketBadge.vue'
export { default as PriceLine } from './PriceLine.vue'
export { delayMark, greyMark } from './marks'

/** From a stock to other screens. */
export { useOpenStock } from './useOpenStock'
export { useTradeMenuItem } from './useTradeMenuItem'
/** The stock of a panel, and a search for another one. */
export { default as StockSearch } from './StockSearch.vue'
export { default as StockSelect } from './StockSelect.vue'
export { chosenStock, choiceTexts, isSearched, newChoice, typedCode, type StockChoice } from './stockChoice'
/** For other fields that find stocks. */
export { useStockSearch } from './useStockSearch'
/** The live quote of one stock, with its order book. */
export { useFullQuote } from './useFullQuote'
/** When a stock trades. */
export {
  hoursOfKind,
  isMainland,
  minutesIn,
  pauseIn,
  tradingHours,
  type TradingDay,
  type TradingHours,
} from './tradingHours'
