export { createSelfStockMenuItem } from './createSelfStockMenuItem'
export { addRecentStocks, loadRecentStocks } from './recentStocks'
export { removeAfterAsking } from './removeAfterAsking'
export { addSelfStock, getSelfStock, removeSelfStock } from './selfStock'
