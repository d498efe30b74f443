import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { compareVersion } from '../../core/versions'
import { headerDigest } from './headerDigest'
import { HttpClient } from './httpClient'

/** Quote-data service. */
export const qdHttp = new HttpClient($env.qdHost, ({ headers }) => {
  if (compareVersion(String(headers['X-Ver']), '1.7.0') >= 0) headers['X-Token'] = headerDigest(headers)
  headers['X-QuotesToken'] = $bus.userQuotaInfo
})

/** Broker service. */
export const brokerHttp = new HttpClient($bus.jyBrokerHost, (attempt) => {
  const { headers } = attempt
  attempt.baseURL = $env.brokerHostsOf(headers['X-Type']).jyBrokerHost
  attempt.withCredentials = true
  headers['X-Net'] = $bus.publicIp
  headers['X-Dev-Name'] = 'PC'
  if ($env.isQuelvar) {
    headers['X-Zv-User-Token'] = $bus.zvUserToken
    headers['X-Zv-Trade-Token'] = `zvglobal.sess=${$bus.zvTradeToken}`
  }
}).createPrefix('/lumo-desk')

/** Trade and user service of the platform. */
export const jyHttp = new HttpClient($env.jyHost)
