/** Many stocks at once, each in a tile. */
export { default } from './MultiQuote.vue'

/** One page about a stock, and the pages that there are for it. */
export { default as QuotePage } from './QuotePage.vue'
export { moreOption, QUOTATION_MAP, tabList, type PageKind } from './catalogue'
