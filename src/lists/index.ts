/** Lists of stocks that the server sorts. The tables take the market and, where there are several, the list's code. */
export { default as StockTableBase } from './StockTableBase.vue'
export { StockTableCommon } from './stockTables'
export { column, sorted, type StockTableColumn } from './stockTableColumn'
