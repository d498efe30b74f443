import { either, listOrNone, mapOf, number, record, recordOrNone, text, type Check } from '../../core/checked'
import {
  accountsOfUser,
  clientsOfUser,
  type AccountStatusInfo,
  type QuoteRight,
  type QuoteRights,
  type UserClientInfo,
} from '../../core/settings/user'
import { brokerHttp } from '../http/clients'
import { uploadOfDocument } from '../http/httpClient'

/** The quote rights that are in force on this machine, and the best that the user has. */
export interface QuotationInfos {
  quotationInfos?: QuoteRights
  highestQuotationInfos?: QuoteRights
}

/** All that the servers know of the logged-in user. The session state has a field for each. */
export interface UserRecord extends QuotationInfos {
  uuid: string
  marloeNo: string
  userType: number
  nickname: string
  avatar?: string
  areaCode: string
  phoneNumber: string
  email?: string
  extendStatusBit: number
  userQuotaInfo?: string

  openedAccount: boolean
  clientId: string
  userClientInfolist?: UserClientInfo[]
  fundAccount: string
  accountStatusInfoList?: AccountStatusInfo[]
  authMode: string
  authStatus: boolean
  loginUserId: string
  tradePassword: boolean
  tradeUnlockTime: number
}

const right = record<Pick<QuoteRight, 'productCode'>, Pick<QuoteRight, 'actionCode'>>(
  { productCode: number },
  { actionCode: text },
)
const rights: Check<QuoteRights> = either(mapOf(right), () => ({}))
const quotationInfos = record<object, QuotationInfos>(
  {},
  { quotationInfos: rights, highestQuotationInfos: rights },
)

const person = recordOrNone<UserRecord>(
  ['userType', 'extendStatusBit', 'tradeUnlockTime'],
  { uuid: text, userClientInfolist: clientsOfUser, accountStatusInfoList: accountsOfUser },
  ['marloeNo', 'areaCode', 'phoneNumber', 'clientId', 'fundAccount', 'loginUserId'],
)
/** Without his id nobody is a user. */
export const userRecord: Check<UserRecord> = (value) => person(quotationInfos(value))

export interface ZvQuoteLevels {
  activateToken?: boolean
  usLevel: number
  usoLevel: number
  userLevel: number
}

/** Part of the trade workspace. `type`: 1 the panels, 2 the tabs, 3 the multi-quote page. */
export interface LayoutConfigEntry {
  /** As JSON. */
  configValue: string
  type: 1 | 2 | 3
}

/** A state of employment, as the US market-data statement asks for it. */
export interface JobStatus {
  jobStatus: number
  jobStatusName: string
  /** The statement then names the employer too. */
  isEmployed: boolean
}

export interface UsStockMarketStatement {
  jobStatus: number
  companyName?: string
  position?: string
}

/** The logged-in user: record, quote rights, settings held by the server. */
export const userApi = {
  /** `activateToken` takes the real-time quotes to this machine. */
  getCurrentUser: brokerHttp.getForm<{ activateToken?: boolean }, UserRecord>(
    '/api/user/get-current-user/v1',
    { check: userRecord },
  ),
  getUserQuotationInfoNew: brokerHttp.post<{ device: 1 }, QuotationInfos>(
    '/api/user/get-user-quotation-info-new/v3',
    { check: quotationInfos },
  ),
  zvUserInfo: brokerHttp.post<ZvQuoteLevels, UserRecord>('/api/user/zv-user-info/v1', { check: userRecord }),
  modifyUserConfig: brokerHttp.post<{ tradeUnlockTime: number }>('/api/user/modify-user-config/v1'),
  configPcHomeLayout: brokerHttp.post<LayoutConfigEntry[]>(
    '/api/user/config-pc-home-layout/v1',
    uploadOfDocument,
  ),
  pcHomeLayoutConfigList: brokerHttp.getForm<Pick<LayoutConfigEntry, 'type'>, LayoutConfigEntry[]>(
    '/api/user/pc-home-layout-config-list/v1',
    { check: listOrNone() },
  ),
  getOpenAccountJobStatus: brokerHttp.getForm<object, JobStatus[]>(
    '/api/user/get-open-account-job-status/v1',
    { check: listOrNone(['jobStatus']) },
  ),
  saveCustUsStockMarketStatement: brokerHttp.post<UsStockMarketStatement>(
    '/api/user/save-cust-us-stock-market-statement/v1',
  ),
  /** Accepts the risks of the grey market; `extendStatusBit` tells it from then on. */
  hiddenRiskAutograph: brokerHttp.postForm('/api/user/hidden-risk-autograph/v1'),
}
