import type { BrokerInfo } from '../../core/user'
import { brokerHttp } from '../clients'
import type { CredentialRequest } from '../objectStore'

/** Takes its parameters in the address. */
const appSystemInfo = brokerHttp.post('/api/config/get-app-system-info/v2')

interface Notice {
  msgId: number | string
  content: string
  /** As JSON. */
  pushPloy: string
}

/** What the broker publishes: contacts, agreements, notices, news; and what users send back. */
export const brokerInfoApi = {
  getBrokerInfo: brokerHttp.post<object, BrokerInfo>('/api/config/get-broker-info/v1'),
  getAppSystemInfo: (params: { serviceId: string }) => appSystemInfo({}, { params }),
  selectProtocolInfo: brokerHttp.get<{ serviceCode: string }, { protocolUrl: string }>(
    '/api/config/select-protocol-info/v1',
  ),
  getNoteMsg: brokerHttp.get<{ pageUrl: string }, { list?: Notice[] }>('/api/message-notify/get-note-msg/v1'),
  /** Milliseconds. */
  getSystemServerTime: brokerHttp.getForm<object, number | string>('/api/account/get-system-server-time/v1'),

  newsCategoryList: brokerHttp.postForm<
    object,
    { list?: { id: number | string; categoryNameMultiLang: string }[] }
  >('/api/app-news-categoryList'),
  newsInfoList: brokerHttp.post('/api/app-news-newsInfoList'),
  newsInfoQuery: brokerHttp.post<{ id: number | string }>('/api/app-news-newsInfo-query'),

  addFeedback: brokerHttp.post<{ filePath: string; phoneNumber: string; content: string; email: string }>(
    '/api/config/add-feedback/v1',
  ),
  /** To store the pictures of a feedback. */
  getCredApp: brokerHttp.getForm<
    { appIndentifier: 'PRO' | 'DEV' },
    { tmpSecretId: string; tmpSecretKey: string; sessionToken: string }
  >('/api/account/get-cred-app/v1'),
  /** To read one object of the broker's buckets. */
  getFileCredApp: brokerHttp.post<CredentialRequest, string>('/api/account/get-file-cred-app/v2'),
}
