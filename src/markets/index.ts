/** The lists of one market. */
export { default } from './MarketPage.vue'
