import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { nameProgram } from '../core/windowTitle'
import { untilAnswered } from '../net/again'
import { tradeApi } from '../net/tradeApi'

/** Learns who the broker is. Windows carry the name of his application. */
export async function loadBrokerInfo() {
  const { title } = $env.edition
  if (title) nameProgram(title)
  const { appType } = $bus
  const info = await untilAnswered(
    () => tradeApi.getBrokerInfo(),
    () => $bus.appType === appType,
  )
  if (!info) return
  $bus.brokerInfo = info
  if (!title) nameProgram(info.appName)
}
