import type { SelfData } from '../../core/session/selfStock'
import { qdHttp } from '../http/clients'
import { uploadOfDocument } from '../http/httpClient'

const service = qdHttp.createPrefix('/quotes-selfstock')

/** The watch list of the user. The server keeps it as one document. */
export const selfStockApi = {
  getGroup: service.get<{ version: 0 }, SelfData>('/api/v2/getgroup'),
  /** Answers with the new version. */
  setGroup: service.post<SelfData, { version: number }>('/api/v2/setgroup', uploadOfDocument),
}

/** The user has no watch list yet. */
export const NO_SELF_STOCK = 806907
