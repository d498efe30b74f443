/** The column with everything about one stock: header, figures, order book, trades and its company's data. */
export { default as StockDetail } from './StockDetail.vue'
