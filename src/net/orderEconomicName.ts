import { useOptionalStore, type BrokerRecord } from '../core/store/optional'
import { queryBrokerReleaseList } from './brokerReleaseList'
import type { ApiError } from './httpClient'

/** Loads the brokers of the broker queue into the store, unless they are there. */
export async function queryOrderEconomicName() {
  const store = useOptionalStore()
  if (store.orderEconomicName) return
  try {
    const reply = await queryBrokerReleaseList({ version: 0 })
    if (reply?.broker_list) store.UPDATE_OPTIONAL_ORDERECONOMICNAME(byQueueCode(reply.broker_list))
    else console.log('getOrderEconomicPublic==>')
  } catch (error) {
    console.log('getOrderEconomicPublic==>', (error as ApiError).msg ?? '')
  }
}

/** A broker has several codes. */
function byQueueCode(brokers: BrokerRecord[]): Record<string, BrokerRecord> {
  return Object.fromEntries(
    brokers.flatMap((broker) => broker.broker_code.split(',').map((code) => [code, broker])),
  )
}
