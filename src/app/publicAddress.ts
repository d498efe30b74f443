import { $bus } from '../core/bus'
import { brokerApi } from '../net/brokerApi'

const TEN_MINUTES = 600_000

/** The address under which the servers see this machine. `label` tells in the console who asked in vain. */
export async function loadPublicAddress(label = '---------->IP error') {
  try {
    $bus.publicIp = (await brokerApi.getPublicNetwork()).ip
  } catch (error) {
    console.error(label, error)
  }
}

export function followPublicAddress() {
  setInterval(() => loadPublicAddress('---->getPublicNetwork'), TEN_MINUTES)
}
