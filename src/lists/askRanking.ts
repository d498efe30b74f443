import { quoteApi } from '../net/calls/quoteApi'
import type { NightRow, RankRow } from '../net/records/rankRow'
import { isDelayedFor } from './isDelayedFor'
import type { AskRows } from './usePolledRows'

/** The list with this code, such as `HK_ALL`, the members of an index or those of an industry. */
export const askRanking =
  (market: string, code: string): AskRows<RankRow | NightRow> =>
  async (query) => {
    const level = isDelayedFor(market) ? 0 : 4
    const { list } = await quoteApi.rankList({
      codelist: [{ market, code, level, pagedirection: 0, ...query }],
    })
    const { data, level: given } = list[0]!
    return {
      rows: data.nightList ?? data.list ?? [],
      from: data.from ?? query.from,
      total: data.total ?? 0,
      isDelayed: given === 0,
    }
  }
