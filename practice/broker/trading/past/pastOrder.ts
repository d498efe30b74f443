import type { Day } from '../../../market/exchanges'
import type { Security } from '../../../market/market'
import { tradesBack } from '../../../market/tape'
import { dayOrderEnds } from '../hours'
import type { Order, Side } from '../order'

/** An order from before the practice services began. Without a fill it was cancelled, or still waits. */
export interface PastOrder {
  order: Order
  fills: { time: number; price: number; quantity: number }[]
  stillWaits?: boolean
}

interface PastTerms {
  security: Security
  side: Side
  /** In lots. */
  lots: number
  day: Day
  /** Its last fill is the last trade before. */
  time: number
  /** How many trades it took. */
  parts?: number
  shortSell?: boolean
}

/** Filled with trades that the market really had. Nothing when there were none. */
export function filledOrder({
  security,
  side,
  lots,
  day,
  time,
  parts = 1,
  shortSell = false,
}: PastTerms): PastOrder | undefined {
  const { ladder, lot } = security
  const trades = tradesBack(security, day, time, Math.min(parts, lots), { sessions: ['regular'] }).reverse()
  const [first] = trades
  if (!first) return undefined
  const part = Math.floor(lots / trades.length)
  const fills = trades.map((trade, i) => ({
    time: trade.time,
    price: ladder.priceAt(trade.price),
    quantity: (i ? part : lots - part * (trades.length - 1)) * lot,
  }))
  const prices = fills.map(({ price }) => price)
  const price = side === 'S' ? Math.min(...prices) : Math.max(...prices)
  const placedAt = first.time - 1000
  return { fills, order: limitOrder({ security, side, price, lots, shortSell, placedAt }) }
}

type LimitTerms = Pick<PastTerms, 'security' | 'side' | 'lots' | 'shortSell'> &
  Pick<Order, 'price' | 'placedAt'>

export function limitOrder({ security, lots, placedAt, shortSell = false, ...terms }: LimitTerms): Order {
  const { market, lot } = security
  return {
    ...{ orderId: '', security, shortSell, placedAt, ...terms },
    type: market === 'hk' ? 'ELMT' : 'LMT',
    quantity: lots * lot,
    ...{ validity: 'DAY', expiryDate: null },
    period: market === 'us' ? 'N' : undefined,
    ...{ updatedAt: placedAt, endsAt: dayOrderEnds({ security }, placedAt), deals: [] },
  }
}
