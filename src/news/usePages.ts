import { MINUTE } from '../core/timing'
import type { NewsRecord } from '../net/calls/newsApi'
import { usePages as usePagesOf } from '../net/asking/usePages'

export const PAGE_SIZE = 20

/** What names a record in any of the services. The time may be that of the answer. */
export const keyOf = ({ release_time: _time, ...record }: NewsRecord) => JSON.stringify(record)

/** News that grow by a page whenever the user comes to their end, and each minute by what is new. */
export const usePages = (load: (held: NewsRecord[]) => Promise<NewsRecord[] | undefined>) =>
  usePagesOf(load, { keyOf, pageSize: PAGE_SIZE, every: MINUTE })
