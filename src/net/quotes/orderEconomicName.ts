import { useOptionalStore, type BrokerRecord } from '../../core/session/optional'
import { $t } from '../../core/texts/texts'
import { queryBrokerReleaseList } from '../calls/brokerReleaseList'
import { useAnswer } from '../asking/useAnswer'

/** Loads the brokers into the store, unless they are there. */
export async function loadOrderEconomicName() {
  const store = useOptionalStore()
  if (store.brokers) return
  const reply = await queryBrokerReleaseList({ version: 0 })
  if (reply?.broker_list?.length) store.SET_BROKERS(reply.broker_list)
}

/** The same for a screen that does without the names until they come. */
export const useOrderEconomicName = () => void useAnswer(() => 'brokers', loadOrderEconomicName)

/** What a broker is called in little room. */
export const shortNameOf = (broker: BrokerRecord) =>
  $t([broker.simplified_abb_name, broker.traditional_abb_name, broker.english_abb_name])
