import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { tradeApi } from '../net/tradeApi'

/** Titles of editions that do not take the one the broker gives. */
const ownTitles: Record<string, string> = { dremmon: 'Dremmon國際' }

/** Learns who the broker is. The window carries the name of his application. */
export async function loadBrokerInfo() {
  const ownTitle = ownTitles[$env.brokerCode]
  if (ownTitle) document.title = ownTitle
  try {
    $bus.brokerInfo = await tradeApi.getBrokerInfo()
    if (!ownTitle) document.title = $bus.brokerInfo.appName
  } catch (error) {
    console.error('---------->getBrokerInfo', error)
  }
}
