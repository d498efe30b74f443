import { chance, pickIndex, seedOf } from '../market/chance'
import { familiarCodes } from '../market/codes'
import { readDay, type Day } from '../market/exchanges'
import type { PracticeMarket, Security } from '../market/market'
import { tradesBack } from '../market/tape'
import type { FundAccount } from './users'

/** A trade of the market that filled an order, or a part of it. */
export interface Fill {
  time: number
  price: number
  quantity: number
}

export interface Order {
  orderId: string
  security: Security
  side: 'B' | 'S'
  /** The limit. */
  price: number
  quantity: number
  day: Day
  placedAt: number
  /** Oldest first. */
  fills: Fill[]
}

/** What every account has traded in since its first day, and still holds some of. */
const heldStocks = (['hk', 'us', 'sh', 'sz'] as const).flatMap((market) =>
  familiarCodes[market].slice(0, 3).map((symbol) => ({ market, symbol })),
)
const FIRST_DAY = readDay(20250102)
/** Of all days, for each stock. */
const BUSY_DAYS = 0.1
/** Money in an order, more or less. */
const USUAL_AMOUNT = 30_000

/** The orders of all accounts. */
export function createOrders(market: PracticeMarket) {
  const byAccount = new Map<string, Order[]>()
  return {
    /** Oldest first. */
    of({ fundAccount }: FundAccount): Order[] {
      const known = byAccount.get(fundAccount)
      if (known) return known
      const orders = heldStocks
        .flatMap(({ market: code, symbol }) =>
          pastOrders(market.find(code, symbol)!, market.now(), seedOf(fundAccount + symbol)),
        )
        .sort((a, b) => a.placedAt - b.placedAt)
        .map((order, i) => ({ ...order, orderId: `${fundAccount}${String(i + 1).padStart(6, '0')}` }))
      byAccount.set(fundAccount, orders)
      return orders
    },
  }
}

/** What an account has done in a stock until now: always with trades that the market really had. */
function pastOrders(security: Security, now: number, seed: number): Omit<Order, 'orderId'>[] {
  const { hours, ladder, lot, priceBase } = security
  const orders: Omit<Order, 'orderId'>[] = []
  let held = 0
  for (let day = FIRST_DAY; day <= hours.dayAt(now); day++) {
    if (chance(seed, day) >= BUSY_DAYS) continue
    const dice = seedOf(`${seed} ${day}`)
    const [{ opens, closes }] = hours.stretches(day).filter(({ session }) => session === 'regular')
    const time = opens + (0.1 + 0.9 * chance(dice, 0)) * (closes - opens)
    if (time > now) continue
    const trades = tradesBack(security, day, time, 1 + pickIndex(dice, 1, 3), { sessions: ['regular'] })
    if (!trades.length) continue

    const prices = trades.reverse().map(({ price }) => ladder.priceAt(price) / 10 ** priceBase)
    const lotsHeld = held / lot
    const isSale = lotsHeld >= 2 * trades.length && chance(dice, 2) < 0.5
    const lots = isSale
      ? Math.floor(lotsHeld / 2)
      : Math.max(trades.length, Math.round(USUAL_AMOUNT / prices[0] / lot))
    const part = Math.floor(lots / trades.length)
    const fills = trades.map(({ time }, i) => ({
      time,
      price: prices[i],
      quantity: (i ? part : lots - part * (trades.length - 1)) * lot,
    }))
    held += (isSale ? -lots : lots) * lot
    orders.push({
      security,
      side: isSale ? 'S' : 'B',
      price: isSale ? Math.min(...prices) : Math.max(...prices),
      quantity: lots * lot,
      day,
      placedAt: fills[0].time - 1000,
      fills,
    })
  }
  return orders
}
