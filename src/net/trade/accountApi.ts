import { $env } from '../../core/env'
import { brokerHttp } from '../clients'

/** Fund accounts, and how trading is unlocked. */
export const accountApi = {
  userAuthLogin: brokerHttp.post('/api/account/user-auth-login/v1'),
  switchFundAccount: brokerHttp.post('/api/account/switch-fundAccount/v1'),
  getTradeStatus: brokerHttp.getForm('/api/user/get-trade-status/v1'),
  tradeLogin: brokerHttp.post(
    $env.isQuelvar ? '/api/account/check-counter-trade-pwd/v1' : '/api/account/trade-login/v1',
  ),
  tradeLogout: brokerHttp.getForm('/api/user/trade-logout/v1'),
  zvNeedTradePwd: brokerHttp.post('/api/user/zv-need-trade-pwd/v1'),
  zvNeedTradePwdUpdate: brokerHttp.post('/api/user/zv-need-trade-pwd-update/v1'),
  updateTradePassword: brokerHttp.put('/api/account/update-trade-password/v1'),
  updateTradePasswordDirect: brokerHttp.put('/api/account/update-trade-password-direct/v1'),
  forgetTradePassword: brokerHttp.postForm('/api/user/forget-trade-password/v1'),
  verifyIdentifyId: brokerHttp.getForm('/api/account/verify-identify-id/v1'),
  appTradeLogin2fa: brokerHttp.post('/api/account/app-trade-login-2fa/v1'),
  appSetTradePwd2fa: brokerHttp.post('/api/account/app-set-trade-pwd-2fa/v1'),
  appModifyTradePwd2fa: brokerHttp.post('/api/account/app-modify-trade-pwd-2fa/v1'),
  appForgetTradePwd2fa: brokerHttp.post('/api/account/app-forget-trade-pwd-2fa/v1'),
  queryAssetDetail: brokerHttp.post('/api/query-asset-detail/v1'),
}
