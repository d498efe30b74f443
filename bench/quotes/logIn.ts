import { $bus } from '../../src/core/session/bus'
import { storeFinishedToken } from '../../src/core/session/loginToken'

/** The client asks nothing for a user whose login is not stored. */
export function logIn() {
  Object.assign($bus, { uuid: '1', userQuotaInfo: 'bench', hkQuoteLevel: 3 })
  storeFinishedToken('bench')
}
