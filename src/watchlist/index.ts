export { default as OptionalStockBar } from './bar/OptionalStockBar.vue'
