import { brokerHttp } from '../clients'
import { sendOnce } from '../httpClient'

/** Cash transfers and currency exchange. */
export const transferApi = {
  initCashTransferPage: brokerHttp.post('/api/cash-transfer/init-cash-transfer-page/v1'),
  cashTransferApply: brokerHttp.post('/api/cash-transfer/apply/v1', sendOnce),
  initCurrencyExchangePage: brokerHttp.post('/api/exchange-apply/init-currency-exchange-page/v1'),
  exchangeApply: brokerHttp.post('/api/exchange-apply/apply/v1', sendOnce),
}
