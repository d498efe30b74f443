import { record, text } from '../../core/checked'
import { functionSwitches, type FunctionSwitches } from '../../core/settings/user'
import { jyHttp } from '../http/clients'

const service = jyHttp.createPrefix('/broker')

/** What the platform knows of a broker, and of who asks. */
export const brokerApi = {
  /** The address under which the servers see this machine. */
  getPublicNetwork: service.post<object, { ip: string }>('/api/get-public-network', {
    check: record({ ip: text }),
  }),
  /** What the broker offers. */
  listFunctions: service.post<object, FunctionSwitches>('/api/list-broker-function', {
    check: functionSwitches,
  }),
}
