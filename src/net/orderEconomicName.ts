import { useOptionalStore, type BrokerRecord } from '../core/store/optional'
import { queryBrokerReleaseList } from './brokerReleaseList'
import type { ApiError } from './httpClient'

/** Loads the brokers of the broker queue into the store, unless they are there. */
export async function loadOrderEconomicName() {
  const store = useOptionalStore()
  if (store.orderEconomicName) return
  const reply = await queryBrokerReleaseList({ version: 0 })
  if (reply?.broker_list) store.UPDATE_OPTIONAL_ORDERECONOMICNAME(byQueueCode(reply.broker_list))
}

/** The same for screens that do without the names. */
export const queryOrderEconomicName = () =>
  loadOrderEconomicName().catch(({ msg = '' }: ApiError) => console.log('getOrderEconomicPublic==>', msg))

/** A broker has several codes. */
function byQueueCode(brokers: BrokerRecord[]): Record<string, BrokerRecord> {
  return Object.fromEntries(
    brokers.flatMap((broker) => broker.broker_code.split(',').map((code) => [code, broker])),
  )
}
