import { qdHttp } from './clients'

/** Hot stocks and anomalies. */
export const signalList = qdHttp.post('/quotes-smart/api/v2/signal/list')
