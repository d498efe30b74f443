/*
 * Sets the stop-loss and stop-profit rates of one order in the account's book, provided that
 * trading is unlocked.
 */
import type { Broker } from '../../broker/broker'
import { setStopRatios } from '../../broker/trading/stopRatios'
import type { Service } from '../../service'
import { unlocked } from './desk'

/** Positions that are to end within the day. */
export const intraday = (broker: Broker): Service => ({
  'POST /api/intradayModifyRate/v1': unlocked(broker, ({ act }, { params }) => {
    // Unless isStopProfit is 1, the rate is 0 whatever stopWinRate says, so a rate sent along with
    // it has no effect.
    const win = Number(params.isStopProfit) === 1 ? Number(params.stopWinRate) : 0
    act((book) => setStopRatios(book, params.orderId, { loss: Number(params.stopLossRate), win }))
  }),
})
