import { number, oneOf, record, recordOrNone } from '../../core/checked'
import { $env } from '../../core/environment/env'
import { brokerHttp } from '../http/clients'
import { askAgain, sendOnce } from '../http/httpClient'
import type { AssetDetailRecord } from './assetRecords'
import { withToken } from './loginApi'
import { assetDetail } from './orderChecks'

export interface ZvTradeSettings {
  /** Orders need no trade password. */
  secreFree: boolean
  amendment: boolean
  orders: boolean
  costPrice: string
}

export interface PasswordChange {
  oldPassword: string
  password: string
}

/** Only a plain yes spares the user a question. */
const isYes = (value: unknown) => oneOf<boolean | number>(true, 1)(value) !== undefined

/** Fund accounts, and how trading is unlocked. Passwords travel encrypted. */
export const accountApi = {
  userAuthLogin: brokerHttp.post<{ userLoginId: string; password: string }>(
    '/api/account/user-auth-login/v1',
    sendOnce,
  ),
  switchFundAccount: brokerHttp.post<{ fundAccount: string; password: string }, { token: string }>(
    '/api/account/switch-fundAccount/v1',
    { ...sendOnce, check: withToken },
  ),
  queryAssetDetail: brokerHttp.post<{ currency: string; actionType?: string }, AssetDetailRecord>(
    '/api/query-asset-detail/v1',
    { ...askAgain, check: assetDetail },
  ),

  /** `status` 1: trading is unlocked. */
  getTradeStatus: brokerHttp.getForm<object, { status: number }>('/api/user/get-trade-status/v1', {
    check: record({ status: number }),
  }),
  tradeLogin: brokerHttp.post<{ password: string }>(
    $env.isQuelvar ? '/api/account/check-counter-trade-pwd/v1' : '/api/account/trade-login/v1',
    sendOnce,
  ),
  tradeLogout: brokerHttp.getForm('/api/user/trade-logout/v1'),
  zvNeedTradePwd: brokerHttp.post<object, ZvTradeSettings>('/api/user/zv-need-trade-pwd/v1', {
    check: recordOrNone([], { secreFree: isYes, amendment: isYes, orders: isYes }),
  }),
  zvNeedTradePwdUpdate: brokerHttp.post<{ secreFree: boolean }>('/api/user/zv-need-trade-pwd-update/v1'),
  verifyIdentifyId: brokerHttp.getForm<{ identifyId: string }>(
    '/api/account/verify-identify-id/v1',
    sendOnce,
  ),

  updateTradePassword: brokerHttp.put<PasswordChange>('/api/account/update-trade-password/v1', sendOnce),
  updateTradePasswordDirect: brokerHttp.put<PasswordChange & { account: string }>(
    '/api/account/update-trade-password-direct/v1',
    sendOnce,
  ),
  /** The server mails a new password. */
  forgetTradePassword: brokerHttp.postForm('/api/user/forget-trade-password/v1', sendOnce),

  // The six-digit trade password of editions with two factors.
  appTradeLogin2fa: brokerHttp.post<{ appTraderPwd: string }>(
    '/api/account/app-trade-login-2fa/v1',
    sendOnce,
  ),
  appSetTradePwd2fa: brokerHttp.post<{ appTraderPwd: string }>(
    '/api/account/app-set-trade-pwd-2fa/v1',
    sendOnce,
  ),
  appModifyTradePwd2fa: brokerHttp.post<{ traderPwd: string; newTraderPwd: string }>(
    '/api/account/app-modify-trade-pwd-2fa/v1',
    sendOnce,
  ),
  appForgetTradePwd2fa: brokerHttp.post<{ newTraderPwd: string; phoneCaptcha: string }>(
    '/api/account/app-forget-trade-pwd-2fa/v1',
    sendOnce,
  ),
}
