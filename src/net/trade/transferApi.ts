import { listOrNone, record, recordOrNone, text, type Check } from '../../core/checked'
import { brokerHttp } from '../http/clients'
import { sendTrade } from '../http/httpClient'

export interface TransferAccount {
  fundAccount: string
  accountType: string
  withdrawBalance: number | string
}

export interface CashTransfer {
  amount: number | string
  moneyType: number
  inAccountType: string
  inAccountNo: string
  outAccountType: string
  outAccountNo: string
}

/** Currencies go by numbers: 0 CNH, 1 USD, 2 HKD. Amounts are in the source currency. */
export interface ExchangeTerms {
  sourceCurrency: string
  targetCurrency: string
  /** So much of the one buys so much of the other. */
  sourceAmount: number | string
  targetAmount: number | string
  withdrawBalance: number | string
  withdrawBalanceList?: { moneyType: number; withdrawBalance: number | string }[]
  minApplyAmount: number | string
  /** What is left of today's quota. */
  canApplyAmount: number | string
  /** From here on somebody at the broker has to agree. */
  approveAmount: number | string
  /** 1: there is something wrong with the account, or the user. */
  accountStatus: number
  userStatus: number
  canApplyExchangeFlag: boolean
  canApplyExchangeDateFlag: boolean
  canTradeInHK: boolean
  canTradeInUS: boolean
}

/** Currencies come as numbers too. */
const exchangeTerms = record({ sourceCurrency: text, targetCurrency: text }) as Check<ExchangeTerms>

export interface CurrencyExchange {
  amount: number | string
  sourceAmount: number | string
  sourceMoneyType: string
  targetMoneyType: string
}

/** Cash transfers and currency exchange. */
export const transferApi = {
  initCashTransferPage: brokerHttp.post<{ moneyType: number }, { list?: TransferAccount[] } | null>(
    '/api/cash-transfer/init-cash-transfer-page/v1',
    { check: recordOrNone<{ list?: TransferAccount[] }>([], { list: listOrNone([], {}, ['fundAccount']) }) },
  ),
  cashTransferApply: brokerHttp.post<CashTransfer>('/api/cash-transfer/apply/v1', sendTrade),
  initCurrencyExchangePage: brokerHttp.post<
    { sourceCurrency: string; targetCurrency: string },
    ExchangeTerms
  >('/api/exchange-apply/init-currency-exchange-page/v1', { check: exchangeTerms }),
  exchangeApply: brokerHttp.post<CurrencyExchange>('/api/exchange-apply/apply/v1', sendTrade),
}
