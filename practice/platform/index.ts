import { below, type Service } from '../service'
import { functionSwitches } from './functionSwitches'

/** The platform's service for all brokers. */
export const platform = (): Service =>
  below('/broker/api', {
    'POST /list-broker-function': () => ({ function: functionSwitches, extendData: {} }),
    // The only address at which a service on this machine sees its clients.
    'POST /get-public-network': () => ({ ip: '127.0.0.1' }),
  })
