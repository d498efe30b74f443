import { quoteApi } from '../net/calls/quoteApi'
import type { WarrantFilter, WarrantRow } from '../net/records/warrantRow'
import { isDelayedFor } from './isDelayedFor'
import type { AskRows } from './usePolledRows'

/** Warrants, and bull and bear contracts. */
export const askWarrants =
  (market: string, params: WarrantFilter): AskRows<WarrantRow> =>
  async ({ from, count, sorttype, sortdirection }) => {
    const { warrants = [], ...answer } = await quoteApi.warrants({
      ...params,
      market,
      from,
      count,
      sort_type: sorttype,
      sort_direction: sortdirection,
      page_direction: 0,
    })
    return {
      rows: warrants.map((row) => ({ ...missing, ...row, market })),
      from: answer.from ?? from,
      total: answer.total ?? 0,
      isDelayed: isDelayedFor(market),
    }
  }

/** The server leaves out what is 0. */
const missing = {
  volume: 0,
  score: 0,
  latest_price: 0,
  price_change_rate: 0,
  price_change: 0,
  premium: 0,
  moneyness: 0,
  turnover: 0,
  outstanding_ratio: 0,
  leverage_ratio: 0,
  exchange_ratio: 0,
}
