import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { $settingsStore } from '../core/settings/settings'
import { PATIENCE, waitAtMost } from '../core/timing'
import type { FunctionSwitches } from '../core/settings/user'
import { untilAnswered } from '../net/http/again'
import { brokerApi } from '../net/calls/brokerApi'
import { qdHttp } from '../net/http/clients'

/** Under which the switches of a broker are kept, where he is not that of the build. */
const ownerOf = (appType: unknown) => (String(appType) === String($env.appType) ? undefined : String(appType))

/** Learns what the broker offers. What he offered last time holds until he answers; only without it this waits. */
export async function loadFunctionSwitches() {
  const last = $settingsStore.get('fucCfgData', ownerOf($bus.appType))
  if (last) follow(last)
  const answer = askBroker()
  if (!last) await waitAtMost(PATIENCE, answer)
}

async function askBroker() {
  const { appType } = $bus
  const switches = await untilAnswered(
    () => brokerApi.listFunctions(),
    () => $bus.appType === appType,
  )
  if (!switches) return
  for (const name of $env.edition.functions ?? []) switches.function[name] = true
  $settingsStore.put('fucCfgData', switches, { user: ownerOf(appType) })
  follow(switches)
}

function follow(switches: FunctionSwitches) {
  $bus.fucCfgData = switches
  if ($env.isUat && switches.function.stock_quote_uat) qdHttp.changeBaseURL($env.hostTable.sit.qdHost)
}
