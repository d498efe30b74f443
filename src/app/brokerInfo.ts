import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { nameProgram } from '../core/windowTitle'
import { tradeApi } from '../net/tradeApi'

/** Learns who the broker is. Windows carry the name of his application. */
export async function loadBrokerInfo() {
  const { title } = $env.edition
  if (title) nameProgram(title)
  try {
    $bus.brokerInfo = await tradeApi.getBrokerInfo()
    if (!title) nameProgram($bus.brokerInfo.appName)
  } catch (error) {
    console.error('---------->getBrokerInfo', error)
  }
}
