/** What stands behind a stock: tabs for the column beside a chart. */
export { default as AnalysisTab } from './analysis/AnalysisTab.vue'
export { default as FinanceTab } from './finance/FinanceTab.vue'
export { default as ProfileTab } from './profile/ProfileTab.vue'
export { default as WarrantProfile } from './profile/WarrantProfile.vue'
