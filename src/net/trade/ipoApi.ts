import type { GreyStock } from '../../core/user'
import { brokerHttp } from '../clients'
import { sendOnce } from '../httpClient'

/** New listings and subscriptions to them. */
export const ipoApi = {
  /** `status`: 0 open for subscription, 1 waiting for the listing. */
  ipoList: brokerHttp.post<{ exchangeType: 'HK'; status: 0 | 1 }>('/api/ipo-list/v1'),
  ipoRecordList: brokerHttp.post('/api/iporecord-list/v1'),
  /** `actionType` 1 cancels. */
  modifyIpo: brokerHttp.post<{
    actionType: number
    applyQty: number
    exchangeType: string
    stockCode: string
  }>('/api/modify-ipo/v1', sendOnce),
  queryIpoGrey: brokerHttp.postForm<object, { greyIpoInfoDTOS?: GreyStock[] } | null>(
    '/api/query-ipo-grey/v1',
  ),
}
