import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { nameProgram } from '../core/windows/windowTitle'
import { untilAnswered } from '../net/http/again'
import { tradeApi } from '../net/trade/tradeApi'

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
