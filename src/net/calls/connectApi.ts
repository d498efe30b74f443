import { listOrNone, recordOrNone, text, valuesOrNone } from '../../core/checked'
import { qdHttp } from '../http/clients'

/** From where to where stocks are bought: `north` on the mainland, `south` in Hong Kong. */
export type ConnectDirection = 'north' | 'south'

interface FlowSeriesRequest {
  /** Of links and of indices. */
  codeList: string[]
  count: number
  ktype: 'day'
  offset: number
}

export interface FlowSeries {
  code: string
  /** Newest first. `time`: the digits YYYYMMDDHHmmssSSS. Links have an `amount`, indices a `price`. */
  klineList: { time: number; amount?: number; price?: number }[]
}

export interface ConnectQuota {
  /** What was bought today less what was sold. */
  netTurnover: number
  /** What is left of the quota, and the quota itself. */
  posAmt: number
  thresholdAmount: number
  priceBase: number
}

export interface ConnectRankRequest {
  /** The digits YYYYMMDD000000000; 0: the newest day there is. */
  day: number
  market: string
  direction: ConnectDirection
  offset: number
  count: number
}

/** What was bought of a stock through the links on a day, less what was sold. */
export interface ConnectFlowRecord {
  market: string
  code: string
  name: string
  /** Hundredths of a share, and of money. */
  volume: number
  amount: number
  /** Of the shares that trade freely, in hundredths of a percent. Text with its sign. */
  ratio: string
}

/** What was bought and sold of it, to be divided by 10 to the power of the answer's `priceBase`. */
export interface ConnectTurnoverRecord {
  market: string
  code: string
  name: string
  bid: number
  ask: number
  total: number
  netFlow: number
}

const service = qdHttp.createPrefix('/quotes-scm')

/** Stock Connect: how money flows between Hong Kong and the mainland's exchanges. */
export const connectApi = {
  /** Days as "YYYY-MM-DD", newest first. */
  tradeDate: service.get<
    { market: string; day: 0; count: number; type: 0 | 2 },
    { tradeDataList?: string[] }
  >('/api/v1/trade-date', { check: recordOrNone([], { tradeDataList: valuesOrNone(text) }) }),
  capflowKline: service.post<FlowSeriesRequest, { codeKlineList?: FlowSeries[] }>('/api/v1/capflow-kline', {
    check: recordOrNone([], {
      codeKlineList: listOrNone([], { klineList: listOrNone(['time', 'amount', 'price']) }),
    }),
  }),
  capflowRank: service.post<
    ConnectRankRequest & { sortKey: string | 1; sortType: 'asc' | 'desc' },
    { records?: ConnectFlowRecord[] }
  >('/api/v1/capflow-rank', { check: recordOrNone([], { records: listOrNone(['volume', 'amount']) }) }),
  tradedActive: service.post<ConnectRankRequest, { records?: ConnectTurnoverRecord[]; priceBase?: number }>(
    '/api/v1/traded-active',
    { check: recordOrNone(['priceBase'], { records: listOrNone(['bid', 'ask', 'total', 'netFlow']) }) },
  ),
}
