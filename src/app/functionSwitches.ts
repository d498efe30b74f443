import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { $settingsStore } from '../core/settings'
import { PATIENCE, waitAtMost } from '../core/timing'
import type { FunctionSwitches } from '../core/user'
import { brokerApi } from '../net/brokerApi'
import { qdHttp } from '../net/clients'

/** From a failure to the next question. */
const AGAIN = 5_000

/** Learns what the broker offers. What he offered last time holds until he answers; only without it this waits. */
export async function loadFunctionSwitches() {
  const last = $settingsStore.get('fucCfgData')
  if (last) follow(last)
  const answer = askBroker()
  if (!last) await waitAtMost(PATIENCE, answer)
}

async function askBroker() {
  try {
    const switches = await brokerApi.listFunctions()
    for (const name of $env.edition.functions ?? []) switches.function[name] = true
    follow(switches)
    $settingsStore.put('fucCfgData', switches)
  } catch (error) {
    console.error('---------->功能配置error', error)
    setTimeout(askBroker, AGAIN)
  }
}

function follow(switches: FunctionSwitches) {
  $bus.fucCfgData = switches
  if ($env.isUat && switches.function.stock_quote_uat) qdHttp.changeBaseURL($env.hostTable.sit.qdHost)
}
