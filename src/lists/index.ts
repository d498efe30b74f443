/**
 * Lists that the server sorts. Each takes the `market`, and most the `code` of the list, such as `HK_ALL`; besides,
 * `rightColumnSort`, `canChangeStore`, `isBeside` and `surportKeydownEvent` of `StockTable`.
 */
export * from './stockTables'
export { default as StockTableRoundBear } from './StockTableRoundBear.vue'
export { default as ConstituentStockTable } from './ConstituentStockTable.vue'
/** The first of a list beside those of others, on an overview. */
export { default as LeadingStocks } from './LeadingStocks.vue'

/** The same with columns of your own. */
export { default as StockTableBaseRound } from './StockTableBaseRound.vue'
export { sorted } from './stockTableColumn'
/** Where the user left a list. The next one takes it, unless its page has done so. */
export { takePlace } from './leftPlace'
export { isDelayedFor } from './isDelayedFor'
export { inlineWarrantColumns, warrantColumns } from './warrantColumns'

/** The tabs above them. */
export { default as QuoteTabs } from './tabs/QuoteTabs.vue'
export type { QuoteTab } from './tabs/quoteTab'
export type { ListMarket } from './tabs/sectors'
