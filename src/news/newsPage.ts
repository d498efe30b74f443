import type { NewsRecord } from '../net/newsApi'

export const PAGE_SIZE = 20

/** What names a record in any of the services. The time may be that of the answer. */
export const keyOf = ({ release_time: _time, ...record }: NewsRecord) => JSON.stringify(record)
