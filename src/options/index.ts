/**
 * US options.
 *
 * `chain/` is what every chain stands on: `ChainTable` shows strikes with their contracts, `useOptionQuotes` keeps the
 * quotes of those in view live, and `readChain` makes rows of an answer. A contract is known by its code, never by its
 * place. `page/` is the screen with all expiries of a stock, `panel/` one expiry below a chart.
 *
 * `ChainTable` puts together `useChainLines` (the strikes in view), `useChainColumns` (both sides scrolled as one),
 * `useContractChoice` (pointer and keys) and the look, in `chainTable.css`.
 *
 * The hosted edition trades nothing else: a panel to trade in, the positions with their early exercise (`exercise/`),
 * and the pages that its host shows.
 */

export { default as OptionChainPanel } from './panel/OptionChainPanel.vue'
/** Stands at the bottom of a page, out of sight until the user wants to trade an option: bus event `option-trade`. */
export { default as OptionTradePanel } from './OptionTradePanel.vue'
