import type { SelfData } from '../core/store/selfStock'
import { qdHttp } from './clients'
import { sendOnce } from './httpClient'

const service = qdHttp.createPrefix('/quotes-selfstock')

/**
 * An upload that is given up may still reach the server, and then undoes what was saved after it. So the client
 * waits for as long as one can be on its way, and sends none twice.
 */
const upload = { ...sendOnce, timeout: 120_000 }

/** The watch list of the user. The server keeps it as one document. */
export const selfStockApi = {
  getGroup: service.get<{ version: 0 }, SelfData>('/api/v2/getgroup'),
  /** Answers with the new version. */
  setGroup: service.post<SelfData, { version: number }>('/api/v2/setgroup', upload),
}

/** The user has no watch list yet. */
export const NO_SELF_STOCK = 806907
