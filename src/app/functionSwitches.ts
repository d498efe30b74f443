import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { $settingsStore } from '../core/settings'
import type { FunctionSwitches } from '../core/user'
import { jyHttp, qdHttp } from '../net/clients'

const listFunctions = jyHttp.post<object, FunctionSwitches>('/broker/api/list-broker-function')

/** On in edition dremmon, whatever its broker says. */
const DREMMON_SWITCHES = [
  'order_time_day',
  'order_time_gtd',
  'order_time_fok',
  'order_time_fak',
  'ayers_condition_rises_to_trigger_price',
  'ayers_condition_falls_to_trigger_price',
  'condition_gtdorder',
  'condition_hkmkt',
]

/** Learns what the broker offers. Until he answers, what he offered last time holds. */
export async function loadFunctionSwitches() {
  $bus.fucCfgData = $settingsStore.get<FunctionSwitches>('fucCfgData') ?? $bus.fucCfgData
  try {
    const switches = await listFunctions()
    if ($env.brokerCode === 'dremmon') for (const name of DREMMON_SWITCHES) switches.function[name] = true
    $bus.fucCfgData = switches
    if ($env.isUat && switches.function.stock_quote_uat) qdHttp.changeBaseURL($env.hostTable.sit.qdHost)
    $settingsStore.put('fucCfgData', switches)
  } catch (error) {
    console.error('---------->功能配置error', error)
  }
}
