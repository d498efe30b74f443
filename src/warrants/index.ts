/** Hong Kong's warrants, and bull and bear contracts: the frame of the section, whose pages have routes of their own. */
export { default } from './WarrantSection.vue'

/** The filter beside a list of warrants, and what it holds. */
export { default as VSearch } from './filter/VSearch.vue'
export { useWarrantFilter } from './filter/useWarrantFilter'
