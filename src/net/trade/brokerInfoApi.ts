import { brokerHttp } from '../clients'

/** Takes its parameters in the address. */
const appSystemInfo = brokerHttp.post('/api/config/get-app-system-info/v2')

/** What the broker publishes: contacts, agreements, notices, news; and what users send back. */
export const brokerInfoApi = {
  getBrokerInfo: brokerHttp.post('/api/config/get-broker-info/v1'),
  /** Contacts. */
  getAppSystemInfo: (params: { serviceId: string }) => appSystemInfo({}, { params }),
  selectProtocolInfo: brokerHttp.get('/api/config/select-protocol-info/v1'),
  getNoteMsg: brokerHttp.get('/api/message-notify/get-note-msg/v1'),
  newsCategoryList: brokerHttp.postForm('/api/app-news-categoryList'),
  newsInfoList: brokerHttp.post('/api/app-news-newsInfoList'),
  newsInfoQuery: brokerHttp.post('/api/app-news-newsInfo-query'),
  addFeedback: brokerHttp.post('/api/config/add-feedback/v1'),
  getCredApp: brokerHttp.getForm('/api/account/get-cred-app/v1'),
  getFileCredApp: brokerHttp.post('/api/account/get-file-cred-app/v2'),
  getSystemServerTime: brokerHttp.getForm('/api/account/get-system-server-time/v1'),
}
