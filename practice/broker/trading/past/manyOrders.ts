/*
 * Makes a past for an account with very long lists: up to 500 positions in four markets and 1000
 * Hong Kong orders of today. Everything follows from an item's index and `now`, with no chance
 * involved. The orders are only described here; `openBook` settles, cancels or leaves them
 * waiting.
 */
import type { PracticeMarket, Security } from '../../../market/market'
import type { StockMarket } from '../../../market/security'
import type { FundAccount } from '../../users'
import { priceNow } from '../prices'
import { filledOrder, limitOrder, type PastOrder } from './pastOrder'

const POSITIONS: [StockMarket, number][] = [
  ['hk', 250],
  ['us', 150],
  ['sh', 60],
  ['sz', 40],
]
const ORDERS = 1000
/** Every third order of today still waits: too far from the price to be filled soon. Every sixth has been filled. */
const WAITING = 3
const FILLED = 6
const DISTANCE = 0.15
const HOUR = 3_600_000

/** Positions in the largest stocks, bought within half a year, and orders for them since this morning. */
export function manyOrders(market: PracticeMarket, _account: FundAccount, now: number): PastOrder[] {
  const listed = [...market.listings.values()].filter(
    ({ type3, lastDay }) => type3 < 20_000 && lastDay === Infinity,
  )
  const stocks = POSITIONS.flatMap(([code, count]) =>
    listed
      .filter((stock) => stock.market === code && stock.firstDay < stock.hours.dayAt(now) - 200)
      .slice(0, count),
  )
  const bought = stocks.flatMap(
    (security, i) => filledOrder({ security, side: 'B', ...whenBought(security, i, now) }) ?? [],
  )
  const inHongKong = stocks.filter((stock) => stock.market === 'hk')
  // Goes round the Hong Kong stocks: with 250 of them, each gets four orders.
  const today = Array.from({ length: ORDERS }, (_, i) =>
    orderOfToday(inHongKong[i % inHongKong.length]!, i, now),
  )
  return [...bought, ...today]
}

function whenBought({ hours }: Security, which: number, now: number) {
  // From 5 to 124 days back, which the 200 days asked of a stock's listing cover.
  const day = hours.dayAt(now) - 5 - (which % 120)
  const time = hours.stretches(day).find(({ session }) => session === 'regular')!.closes - 1
  return { day, time, lots: 1 + (which % 4) }
}

function orderOfToday(security: Security, which: number, now: number): PastOrder {
  const { ladder } = security
  // Milliseconds since midnight in Hong Kong, eight hours ahead of UTC.
  const sinceMidnight = (now + 8 * HOUR) % (24 * HOUR)
  // Spreads the orders evenly, oldest first, over four hours or since midnight if that is shorter.
  // Over four hours, order 0 is four hours old and order 999 is 14.4 seconds old.
  const placedAt = now - Math.floor((Math.min(sinceMidnight, 4 * HOUR) * (ORDERS - which)) / ORDERS)
  const side = which % 2 ? 'S' : 'B'
  // Indexes 4, 10, 16 and so on are all even, hence buys, and none is a multiple of 3, so none is
  // also meant to wait.
  if (which % FILLED === 4) {
    const filled = filledOrder({
      security,
      side,
      lots: 1,
      day: security.hours.dayAt(placedAt),
      time: placedAt,
    })
    // A fill placed before midnight is not of today, so an unfilled order takes its place.
    if (filled && filled.order.placedAt >= now - sinceMidnight) return filled
  }
  const distance = side === 'S' ? 1 + DISTANCE : 1 - DISTANCE
  // At a price of 100, buys ask for about 85 and sales for about 115, moved onto the price ladder.
  const price = ladder.priceAt(ladder.indexOf(priceNow(security, now) * distance))
  const order = limitOrder({ security, side, price, lots: 1, placedAt })
  return { order, fills: [], stillWaits: which % WAITING === 0 }
}
