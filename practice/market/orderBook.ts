/** Who would trade at which price, on either side of the last trade. */
import { bell, chance, throwDice } from './chance'
import { limitsOn, preCloseOn } from './history'
import { brokerNumbers } from './hkBrokers'
import type { Security } from './security'
import { hasEnded, sessionAt, tradesBack } from './tape'

export interface Offer {
  /** Scaled by the security's `priceBase`. */
  price: number
  /** Shares. */
  size: number
  orders: number
}

export interface OrderBook {
  /** Best price first; none where the exchange admits no further price. */
  bids: Offer[]
  asks: Offer[]
}

/** Counts the changes of a security's order book. Every time, some levels get new sizes. */
export function bookChanges({ turnover, seed }: Security, time: number): number {
  const beat = turnover > 1e9 ? 1000 : turnover > 1e7 ? 3000 : 10_000
  return Math.floor((time + (seed % beat)) / beat)
}

export function readOrderBook(security: Security, time: number, depth = 10): OrderBook {
  const { hours, ladder, lot, seed, turnover, priceBase } = security
  const session = sessionAt(security, time)
  const day = hours.dayAt(time, session)
  if (day < security.firstDay || hasEnded(security, time)) return { bids: [], asks: [] }
  const preClose = preCloseOn(security, day)
  const limits = limitsOn(security, preClose)

  // The last trade took the best offer of one side: the book stands around it.
  const [last] = tradesBack(security, day, time, 1, { sessions: [session] })
  const price = last?.price ?? ladder.indexOf(preClose)
  const bid = last?.direction === 1 ? price - 1 : price

  const shares = (Math.sqrt(turnover) * 6 * 10 ** priceBase) / ladder.priceAt(price)
  const changes = bookChanges(security, time)
  const offer = (index: number, side: number): Offer => {
    const own = throwDice(seed, index * 2 + side)
    const luck = throwDice(own, Math.floor((changes + (own % 4)) / 4))
    const orders = 1 + Math.floor(6 * chance(luck, 1) ** 2 * (turnover > 1e8 ? 5 : 1))
    const lots = Math.ceil((orders * shares * Math.exp(0.7 * bell(luck, 2))) / lot)
    return { price: ladder.priceAt(index), size: lots * lot, orders }
  }

  const levels = Array.from({ length: depth }, (_, level) => level)
  return {
    bids: levels
      .map((level) => bid - level)
      .filter((index) => index >= limits.lower)
      .map((index) => offer(index, 0)),
    asks: levels
      .map((level) => bid + 1 + level)
      .filter((index) => index <= limits.upper)
      .map((index) => offer(index, 1)),
  }
}

/** Numbers of the Hong Kong brokers who wait at each price, best price first. */
export function readBrokerQueue({ seed, ladder }: Security, offers: Offer[]): string[][] {
  return offers.map(({ price, orders }) => {
    const own = throwDice(seed, ladder.indexOf(price))
    return Array.from(
      { length: Math.min(orders, 8) },
      (_, place) => brokerNumbers[throwDice(own, place) % brokerNumbers.length]!,
    )
  })
}
