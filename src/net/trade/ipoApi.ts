import { brokerHttp } from '../clients'
import { sendOnce } from '../httpClient'

/** New listings and subscriptions to them. */
export const ipoApi = {
  ipoList: brokerHttp.post('/api/ipo-list/v1'),
  ipoRecordList: brokerHttp.post('/api/iporecord-list/v1'),
  modifyIpo: brokerHttp.post('/api/modify-ipo/v1', sendOnce),
  queryIpoGrey: brokerHttp.postForm('/api/query-ipo-grey/v1'),
}
