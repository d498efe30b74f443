import { brokerHttp } from '../clients'
import { sendOnce } from '../httpClient'

/** Orders, deals and the exercise of options. */
export const orderApi = {
  stockOrderCreate: brokerHttp.post('/api/order/stock-order-create/v1', sendOnce),
  stockOrderReplace: brokerHttp.post('/api/order/stock-order-replace/v1', sendOnce),
  stockOrderCancel: brokerHttp.post('/api/order/stock-order-cancel/v1', sendOnce),
  stockOrderBatchCancel: brokerHttp.post('/api/order/stock-order-batchCancel/v1', sendOnce),
  stockOrderTodayList: brokerHttp.post('/api/order/stock-order-today-list/v1'),
  stockOrderTodayBusiness: brokerHttp.post('/api/order/stock-order-today-business/v1'),
  queryHisOrder: brokerHttp.post('/api/order/query-his-order'),
  queryOrderDetail: brokerHttp.post('/api/order/query-order-detail/v1'),
  queryOrderKline: brokerHttp.post('/api/order/query-order-kline/v1'),
  stockOrderMaxQty: brokerHttp.post('/api/order/stock-order-max-qty/v1'),
  stockOrderReplaceMax: brokerHttp.post('/api/order/stock-order-replace-max/v1'),
  stockOrderQueryGtdDate: brokerHttp.post('/api/order/stock-order-queryGtdDate/v1'),
  queryTradeFee: brokerHttp.post('/api/order/query-trade-fee/v1'),
  queryTradeAccountChange: brokerHttp.post('/api/order/query-trade-account-change/v1'),
  stockListBasicInfo: brokerHttp.post('/api/stock-listBasicInfo/v1'),
  smartOrderCreate: brokerHttp.post('/api/order/smart-order-create/v1', sendOnce),
  smartOrderCancel: brokerHttp.post('/api/order/smart-order-cancel/v1', sendOnce),
  smartOrderList: brokerHttp.post('/api/order/smart-order-list/v1'),
  fetchOptionCodeWhiteList: brokerHttp.post('/api/order/option-code-white-list/v1'),
  optionExerciseApply: brokerHttp.post('/api/order/option-exercise-apply/v1', sendOnce),
  optionExerciseCancel: brokerHttp.post('/api/order/option-exercise-cancel/v1', sendOnce),
  optionExerciseApplyPage: brokerHttp.post('/api/order/option-exercise-apply-page/v1'),
}
