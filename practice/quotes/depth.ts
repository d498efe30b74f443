/*
 * Turns the order book of a security at a given time into the lists of bids and asks that a client
 * shows. Both handlers find the security, take the time from the caller's view and leave the rest
 * to readDepth, which differs by form alone.
 */
import type { Security } from '../market/market'
import { readOrderBook, type Offer } from '../market/orderBook'
import type { Service } from '../service'
import type { QuoteDesk } from './desk'

interface Level {
  price: number
  size: number
}

type DepthForm = 'single' | 'merged' | 'chart'

/** The whole order book: every order, one entry a price, or for a chart what is on offer up to each price. */
export function readDepth(security: Security, time: number, depth: number, form: DepthForm) {
  const { bids, asks } = readOrderBook(security, time, depth)
  const list = (offers: Offer[]): Level[] => {
    // Starts at zero for either side. Sizes of 100, 200 and 300 become 100, 300 and 600 in a
    // chart.
    let sum = 0
    if (form === 'chart') return offers.map(({ price, size }) => ({ price, size: (sum += size) }))
    if (form === 'merged') return offers.map(({ price, size }) => ({ price, size }))
    // An offer becomes at most three rows, so the list is cut to the depth again afterwards.
    return offers
      .flatMap(({ price, size, orders }) =>
        splitSize(size, Math.min(orders, 3)).map((size) => ({ price, size })),
      )
      .slice(0, depth)
  }
  return { bid: list(bids), ask: list(asks) }
}

/**
 * The first part takes the remainder, so the parts add up to the size: 1000 in 3 gives 334, 333
 * and 333. Needs at least one part.
 */
function splitSize(size: number, parts: number): number[] {
  const part = Math.floor(size / parts)
  return [size - part * (parts - 1), ...Array.from({ length: parts - 1 }, () => part)]
}

export const depth = ({ find, viewOf }: QuoteDesk): Service => ({
  'POST /api/v1/depthorderbook': (call) => {
    const security = find(call.params)
    const form = call.params.merge ? 'merged' : 'single'
    return readDepth(security, viewOf(security, call).time, Number(call.params.depth ?? 10), form)
  },
  'POST /api/v1/depthchart': (call) => {
    const security = find(call.params)
    return readDepth(security, viewOf(security, call).time, Number(call.params.depth ?? 10), 'chart')
  },
})
