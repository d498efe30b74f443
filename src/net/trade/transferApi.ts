import { brokerHttp } from '../clients'
import { sendOnce } from '../httpClient'

interface TransferAccount {
  fundAccount: string
  accountType: string
  withdrawBalance: number | string
}

interface CashTransfer {
  amount: number | string
  moneyType: string
  inAccountType: string
  inAccountNo: string
  outAccountType: string
  outAccountNo: string
}

interface CurrencyExchange {
  amount: number | string
  sourceAmount: number | string
  sourceMoneyType: string
  targetMoneyType: string
}

/** Cash transfers and currency exchange. */
export const transferApi = {
  initCashTransferPage: brokerHttp.post<{ moneyType: string }, { list: TransferAccount[] }>(
    '/api/cash-transfer/init-cash-transfer-page/v1',
  ),
  cashTransferApply: brokerHttp.post<CashTransfer>('/api/cash-transfer/apply/v1', sendOnce),
  initCurrencyExchangePage: brokerHttp.post<{ sourceCurrency: string; targetCurrency: string }>(
    '/api/exchange-apply/init-currency-exchange-page/v1',
  ),
  exchangeApply: brokerHttp.post<CurrencyExchange>('/api/exchange-apply/apply/v1', sendOnce),
}
