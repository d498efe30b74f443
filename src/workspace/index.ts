/** The screen on which the user trades. */
export { default } from './TradeScreen.vue'
