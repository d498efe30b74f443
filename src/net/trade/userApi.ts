import { brokerHttp } from '../clients'

/** The logged-in user: record, quote rights, settings held by the server. */
export const userApi = {
  getCurrentUser: brokerHttp.getForm('/api/user/get-current-user/v1'),
  getUserQuotationInfoNew: brokerHttp.post('/api/user/get-user-quotation-info-new/v3'),
  zvUserInfo: brokerHttp.post('/api/user/zv-user-info/v1'),
  modifyUserConfig: brokerHttp.post('/api/user/modify-user-config/v1'),
  configPcHomeLayout: brokerHttp.post('/api/user/config-pc-home-layout/v1'),
  pcHomeLayoutConfigList: brokerHttp.getForm('/api/user/pc-home-layout-config-list/v1'),
  getOpenAccountJobStatus: brokerHttp.getForm('/api/user/get-open-account-job-status/v1'),
  saveCustUsStockMarketStatement: brokerHttp.post('/api/user/save-cust-us-stock-market-statement/v1'),
  hiddenRiskAutograph: brokerHttp.postForm('/api/user/hidden-risk-autograph/v1'),
}
