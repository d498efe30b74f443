/** What the user wants to be told of stocks: prices, figures, events and patterns. The server watches for them. */
export { default as RemindPriceDialog } from './RemindPriceDialog.vue'
