import { $bus } from '../core/bus'
import { record, text } from '../core/checked'
import { jyHttp } from '../net/clients'

const getPublicNetwork = jyHttp.post<object, { ip: string }>('/broker/api/get-public-network', {
  check: record({ ip: text }),
})
const TEN_MINUTES = 600_000

/** The address under which the servers see this machine. `label` tells in the console who asked in vain. */
export async function loadPublicAddress(label = '---------->IP error') {
  try {
    $bus.publicIp = (await getPublicNetwork()).ip
  } catch (error) {
    console.error(label, error)
  }
}

export function followPublicAddress() {
  setInterval(() => loadPublicAddress('---->getPublicNetwork'), TEN_MINUTES)
}
