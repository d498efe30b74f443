import type { BrokerRecord } from '../../core/session/optional'
import { qdHttp } from '../http/clients'

/** The Hong Kong brokers whose codes appear in the broker queue. */
export const queryBrokerReleaseList = qdHttp.get<{ version?: 0 }, { broker_list?: BrokerRecord[] } | null>(
  '/news-configserver/api/v1/query/broker_release_list',
)
