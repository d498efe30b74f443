import { listOrNone, recordOrNone } from '../../core/checked'
import { qdHttp } from '../http/clients'

export const MsgType = { system: 1, service: 2, priceAlert: 6 } as const

/** A message of the user's inbox. */
export interface InboxMessage {
  msgType: number
  title: string
  /** HTML. */
  content: string
  /** Seconds since 1970. */
  createTime: number
  /** What belongs to it and what a click does, as JSON. */
  pushPloy?: string
}

interface MessageQuery {
  msgtype: number
  /** Seconds since 1970. */
  time: number
  opt: 'before'
  count: number
}

const service = qdHttp.createPrefix('/message-center')

export const messageCenterApi = {
  /** Newest first. */
  fetchMsgCenterList: service.get<MessageQuery, { list?: InboxMessage[] }>('/api/v2/catalogs/getmsg', {
    check: recordOrNone([], { list: listOrNone(['msgType', 'createTime']) }),
  }),
}
