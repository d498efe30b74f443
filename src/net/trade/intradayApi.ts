import { $env } from '../../core/environment/env'
import { jyHttp } from '../http/clients'
import { sendTrade } from '../http/httpClient'

interface StopRatios {
  orderId: string
  isStopProfit: 0 | 1
  /** Fractions: 0.05 for 5 %. */
  stopLossRate: number
  stopWinRate: number
}

const service = jyHttp.createPrefix(`/stock-order-server${$env.isSG ? '-sg' : ''}`)

/** Positions that are to end within the day. */
export const intradayApi = {
  intradayModifyRateV1: service.post<StopRatios>('/api/intradayModifyRate/v1', sendTrade),
}
