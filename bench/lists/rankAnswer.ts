/*
 * Answers a ranking query with made-up stocks, computed from the rank and the sort type alone,
 * without a stored list. The same query thus names the same stocks each time, while most of their
 * numbers move with the clock.
 */
import type { RankQuery, RankResult } from '../../src/net/calls/quoteApi'
import type { RankField, RankRow } from '../../src/net/records/rankRow'

const TOTAL = 6000

const fields = (
  'latestPrice prevClose pctChng netChng accer5 volume turnover mainInflow netInflow turnoverRate ' +
  'totalMarketValue amplitude peStatic pb dividendYield volRatio ' +
  'pct_chg_5day pct_chg_10day pct_chg_30day pct_chg_60day pct_chg_120day pct_chg_250day pct_chg_1year'
).split(' ') as RankField[]

/** A market in which every stock has another place in each order, and other numbers each time. */
export function rankAnswer({ codelist: [query] }: { codelist: RankQuery[] }): RankResult {
  const { code, from, count, sorttype } = query!
  // Cuts the slice at the end of the market: from 5,980 with a count of 50 leaves 20 rows, and a
  // start beyond 6,000 leaves none.
  const length = Math.max(0, Math.min(count, TOTAL - from))
  const list = Array.from({ length }, (_, i): RankRow => {
    // 997 shares no factor with 6,000, so no stock turns up at two ranks. With sort type 1, rank 0
    // is stock 101 and rank 1 is stock 1,098.
    const stock = ((from + i) * 997 + sorttype * 101) % TOTAL
    // Values lie between 10,000 and 19,972. They do not follow the order of the rows, which comes
    // from the stock's formula alone.
    const numbers = fields.map((field, place) => [field, 10_000 + ((stock * place + Date.now()) % 9973)])
    const secuCode = `S${stock}`
    return {
      trdMarket: 'us',
      secuCode,
      chsNameAbbr: `Stock ${stock}`,
      priceBase: 3,
      ...Object.fromEntries(numbers),
    }
  })
  return { list: [{ level: 4, data: { rankCode: code, from, total: TOTAL, list } }] }
}
