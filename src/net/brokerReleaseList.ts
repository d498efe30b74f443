import type { BrokerRecord } from '../core/store/optional'
import { qdHttp } from './clients'

/** The Hong Kong brokers whose codes appear in the broker queue. */
export const queryBrokerReleaseList = qdHttp.get<{ version?: 0 }, { broker_list?: BrokerRecord[] } | null>(
  '/news-configserver/api/v1/query/broker_release_list',
)
