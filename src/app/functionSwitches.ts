import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { $settingsStore } from '../core/settings'
import { PATIENCE, waitAtMost } from '../core/timing'
import type { FunctionSwitches } from '../core/user'
import { brokerApi } from '../net/brokerApi'
import { qdHttp } from '../net/clients'

/** From a failure to the next question. */
const AGAIN = 5_000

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
  try {
    const switches = await brokerApi.listFunctions()
    for (const name of $env.edition.functions ?? []) switches.function[name] = true
    $settingsStore.put('fucCfgData', switches, { user: ownerOf(appType) })
    if (appType === $bus.appType) follow(switches)
  } catch (error) {
    console.error('---------->功能配置error', error)
    if (appType === $bus.appType) setTimeout(askBroker, AGAIN)
  }
}

function follow(switches: FunctionSwitches) {
  $bus.fucCfgData = switches
  if ($env.isUat && switches.function.stock_quote_uat) qdHttp.changeBaseURL($env.hostTable.sit.qdHost)
}
