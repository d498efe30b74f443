import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { tradeApi } from '../net/tradeApi'

/** Learns who the broker is. The window carries the name of his application. */
export async function loadBrokerInfo() {
  const { title } = $env.edition
  if (title) document.title = title
  try {
    $bus.brokerInfo = await tradeApi.getBrokerInfo()
    if (!title) document.title = $bus.brokerInfo.appName
  } catch (error) {
    console.error('---------->getBrokerInfo', error)
  }
}
