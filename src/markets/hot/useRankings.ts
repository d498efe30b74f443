import { $bus } from '../../core/session/bus'
import type { ListMarket } from '../../lists'
import { quoteApi, type RankQuery } from '../../net/calls/quoteApi'
import { BEST_LEVEL } from '../../net/quotes/quoteFeeds'
import { useAnswer } from '../../net/asking/useAnswer'

type Wanted = Pick<RankQuery, 'code' | 'count' | 'sorttype' | 'sortdirection'>

const INTERVAL = 5000

/** The first rows of some ranked lists of a market, asked for again and again. They come together or not at all. */
export function useRankings(market: ListMarket, wanted: Wanted[]) {
  async function ask() {
    const level = market === 'hk' ? $bus.hkQuoteLevel : BEST_LEVEL
    const { list } = await quoteApi.rankList({
      codelist: wanted.map((query) => ({ ...query, from: 0, level, market, pagedirection: 0 })),
    })
    return wanted.map(({ code }) => {
      const entry = list.find(({ data }) => data.rankCode === code)
      if (!entry?.data.list) throw new Error(`no list ${code}`)
      const { data, level, showLevel = level } = entry
      // US quotes of the delayed level can be reference quotes, which are not late.
      const isDelayed = (market === 'us' ? showLevel : level) === 0
      return { ...data, list: entry.data.list, isDelayed }
    })
  }
  return useAnswer(() => market, ask, { every: INTERVAL })
}

export type Ranking = NonNullable<ReturnType<typeof useRankings>['answer']['value']>[number]
