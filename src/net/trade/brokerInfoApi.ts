import {
  either,
  listOrNone,
  number,
  record,
  recordOrNone,
  text,
  valuesOrNone,
  type Check,
} from '../../core/checked'
import type { BrokerInfo } from '../../core/settings/user'
import { brokerHttp } from '../http/clients'
import type { CredentialRequest } from '../records/objectStore'

/** How customers reach the broker. */
export interface Contacts {
  officialSite?: string
  csTel?: string
  csTelArr?: string[]
  csEmail?: string
  /** Address of a picture, such as a code that opens a chat. */
  customerImage?: string
}

/** Takes its parameters in the address. */
const appSystemInfo = brokerHttp.post('/api/config/get-app-system-info/v2')

/** One line for the main window. */
export interface NoticeMessage {
  msgId: number | string
  content: string
  /** What a click does, as JSON. */
  pushPloy?: string
}

/** An article of the broker, in three languages. */
export interface BrokerNews {
  id: number | string
  titleCn?: string
  titleTc?: string
  titleEn?: string
  /** HTML. */
  contentCn?: string
  contentTc?: string
  contentEn?: string
  createdTime: string
  source?: string
  bannerUrl?: string
  pdfFilesList?: { name: string; url: string }[]
  /** Market and symbol. */
  relatedStocksList?: { exchange: string; code: string }[]
}

export interface BrokerNewsQuery {
  pageNum: number
  pageSize: number
  /** `cursorId`: the last article that is there already. */
  query: { categoryId: number | string; cursorId: string | null }
}

/** An article in a list of the broker's, in the user's language. */
export interface BrokerNewsRow {
  id: number | string
  titleName?: string
  bannerUrl?: string
  createdTime: string | number
  source?: string
}

export interface Feedback {
  /** Addresses of pictures. */
  filePath: string[]
  phoneNumber: string
  content: string
  email: string
}

/** What the broker publishes: contacts, agreements, notices, news; and what users send back. */
export const brokerInfoApi = {
  getBrokerInfo: brokerHttp.post<object, BrokerInfo>('/api/config/get-broker-info/v1', {
    check: record<BrokerInfo>({ appName: text }),
  }),
  /** "RedUr": the broker's `Contacts`. */
  getAppSystemInfo: <Answer>(params: { serviceId: string }) =>
    appSystemInfo({}, { params }) as Promise<Answer>,
  selectProtocolInfo: brokerHttp.get<{ serviceCode: string }, { protocolUrl: string }>(
    '/api/config/select-protocol-info/v1',
  ),
  getNoteMsg: brokerHttp.get<{ pageUrl: string }, { list: NoticeMessage[] }>(
    '/api/message-notify/get-note-msg/v1',
    { check: recordOrNone([], { list: valuesOrNone(record({ content: text }) as Check<NoticeMessage>) }) },
  ),
  /** Milliseconds. */
  getSystemServerTime: brokerHttp.getForm<object, number | string>('/api/account/get-system-server-time/v1'),

  newsCategoryList: brokerHttp.postForm<
    object,
    { list?: { id: number | string; categoryNameMultiLang: string }[] }
  >('/api/app-news-categoryList', { check: recordOrNone([], { list: listOrNone() }) }),
  newsInfoList: brokerHttp.post<BrokerNewsQuery, { list: BrokerNewsRow[] }>('/api/app-news-newsInfoList', {
    check: recordOrNone([], { list: valuesOrNone(record({ id: text, createdTime: either(number, text) })) }),
  }),
  newsInfoQuery: brokerHttp.post<{ id: number | string }, BrokerNews>('/api/app-news-newsInfo-query', {
    // The article can be read without them.
    check: recordOrNone([], {
      relatedStocksList: either(listOrNone([], { exchange: text, code: text }), () => []),
    }),
  }),

  addFeedback: brokerHttp.post<Feedback>('/api/config/add-feedback/v1'),
  /** To store the pictures of a feedback. */
  getCredApp: brokerHttp.getForm<
    { appIndentifier: 'PRO' | 'DEV' },
    { tmpSecretId: string; tmpSecretKey: string; sessionToken: string }
  >('/api/account/get-cred-app/v1'),
  /** To read one object of the broker's buckets. */
  getFileCredApp: brokerHttp.post<CredentialRequest, string>('/api/account/get-file-cred-app/v2'),
}
