/**
 * The live panels of one stock. Each takes the quote row that its owner follows (`useFullQuote`) and tells the
 * owner when the user folds it.
 */
export { default as Order } from './orderBook/Order.vue'
export { isGrey } from './orderBook/orderBook'
/** Which brokers wait at each price. */
export { default as orderEconomic } from './brokerQueue/OrderEconomic.vue'
/** Name, price and state of a stock, with the quickest ways to act on it. */
export { default as titleDetail } from './header/TitleDetail.vue'
/** The main figures of a stock, by its kind. */
export { default as indicator } from './fields/Indicator.vue'
/** The newest trades, with what the day's trades add up to. */
export { default as tradeDetail } from './trades/TradeDetail.vue'
/** The whole order book of one exchange, or what leads to it. */
export { default as depthPlate } from './depth/DepthPlate.vue'
export { default as depthPlateNoAuth } from './depth/DepthPlateNoAuth.vue'
/** Stands where the user's quotes do not reach, and leads to better ones. */
export { default as Delay } from './Delay.vue'
