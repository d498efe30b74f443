/** Many stocks at once, each in a tile. */
export { default } from './MultiQuote.vue'
