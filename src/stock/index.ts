/** Everything about one stock. */
export { default } from './StockPage.vue'
