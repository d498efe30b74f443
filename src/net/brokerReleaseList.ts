import { qdHttp } from './clients'

/** A Hong Kong broker as the broker queue names it. */
export interface BrokerRelease {
  /** The broker's codes in the queue, separated by commas. */
  broker_code: string
  participant_id_settle?: string
  [name: string]: unknown
}

export const queryBrokerReleaseList = qdHttp.get<{ version: 0 }, { broker_list?: BrokerRelease[] } | null>(
  '/news-configserver/api/v1/query/broker_release_list',
)
