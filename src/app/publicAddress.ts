import { $bus } from '../core/session/bus'
import { wait } from '../core/timing'
import { untilAnswered } from '../net/http/again'
import { brokerApi } from '../net/calls/brokerApi'

const TEN_MINUTES = 600_000

/** Keeps up with the address under which the servers see this machine. */
export async function followPublicAddress() {
  for (;;) {
    $bus.publicIp = (await untilAnswered(() => brokerApi.getPublicNetwork())).ip
    await wait(TEN_MINUTES)
  }
}
