import { listOrNone, mapOf, number, record } from '../checked'

/** A fund account of the user and its state. */
export interface AccountStatusInfo {
  fundAccount: string
  /** C cash, M margin, U US options, S US short selling. */
  accountType?: string | number
  /** The user has logged in to it before. */
  authStatus?: boolean
  [field: string]: unknown
}

/** One of the clients under which a user can log in. */
export interface UserClientInfo {
  clientId: string
  clientName: string
  email?: string
}

/** Accounts and clients are known by their ids, which are compared. */
export const accountsOfUser = listOrNone<AccountStatusInfo>([], {}, ['fundAccount'])
export const clientsOfUser = listOrNone<UserClientInfo>([], {}, ['clientId'])

export interface QuoteRight {
  productCode: number
  actionCode?: string
  /** The product's name in the language of the request. */
  shorterName?: string
}

/** Quote rights, an entry for each market in which the user has any. */
export interface QuoteRights {
  hk?: QuoteRight
  usa?: QuoteRight
  /** US options. */
  uso?: QuoteRight
  /** US Arca order book. */
  usaArca?: QuoteRight
  /** US indices. */
  usaThree?: QuoteRight
  /** US consolidated quotes. */
  usaNation?: QuoteRight
  /** Mainland China. */
  zht?: QuoteRight
}

/** The broker's function switches. */
export interface FunctionSwitches {
  function: Record<string, boolean>
  extendData: Record<string, unknown>
}

export const functionSwitches = record<FunctionSwitches>({
  function: mapOf((isOn) => !!(number(isOn) ?? isOn)),
  extendData: (data) => (data ?? {}) as FunctionSwitches['extendData'],
})

export interface BrokerInfo {
  appName: string
  [field: string]: unknown
}

/** A stock that trades on the grey market before its listing. */
export interface GreyStock {
  exchangeType: string
  stockCode: string
  stockName: string
}
