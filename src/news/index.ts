/** News and announcements of one stock, newest first. Each takes the `stockId`. */
export { default as StockNews } from './StockNews.vue'
export { default as StockAnncmnt } from './StockAnncmnt.vue'
/** The page with all news of the day. */
export { default as NewsPage } from './page/NewsPage.vue'
