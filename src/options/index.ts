/**
 * US options. So far those of the hosted edition, which trades nothing else: a panel to trade in, the positions with
 * their early exercise, and the pages that its host shows.
 */

/** Stands at the bottom of a page, out of sight until the user wants to trade an option: bus event `option-trade`. */
export { default as OptionTradePanel } from './OptionTradePanel.vue'
