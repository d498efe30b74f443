/** The single trades of a few that follow each other. */
import { chance } from './chance'
import type { Part } from './run'
import { within } from './within'

export interface ToldTrade {
  /** Position in the run. */
  index: number
  price: number
  volume: number
  /** 1 a buyer took an offer, 2 a seller took a bid, 0 neither. */
  direction: 0 | 1 | 2
}

/**
 * The first trade, the last, the highest and the lowest are small ones. Between them the others follow the price,
 * in such sizes that volume and worth of each side come out right.
 */
export function tellTrades(part: Part, seed: number): ToldTrade[] {
  const { trades: count, open, high, low, close } = part
  const top = 1 + (seed % (count - 2))
  const bottom = 1 + ((top + ((seed >>> 8) % (count - 3))) % (count - 2))
  const bought = new Side(1, part.bought, part.boughtWorth)
  const sold = new Side(2, part.sold, part.soldWorth)
  const [opener, closer] = seed & 1 ? [bought, sold] : [sold, bought]

  const trades: ToldTrade[] = []
  const between = count - 4
  const buyers = within(Math.round((between * part.bought) / (part.bought + part.sold)), 2, between - 2)
  let place = seed >>> 16
  for (let index = 0; index < count; index++) {
    const luck = chance(seed, index)
    if (index === 0) trades.push(opener.add(index, open, luck))
    else if (index === top) trades.push(bought.add(index, high, luck))
    else if (index === bottom) trades.push(sold.add(index, low, luck))
    else if (index === count - 1) trades.push(closer.add(index, close, luck))
    else {
      const side = (place++ * buyers) % between < buyers ? bought : sold
      trades.push(side.leave(index, wayAt(index)))
    }
  }
  bought.complete(low, high, seed)
  sold.complete(low, high, seed + 1)
  return trades

  /** Where the price is on its straight ways from the first trade over the highest and the lowest to the last. */
  function wayAt(index: number): number {
    const [turn, next] = top < bottom ? [top, bottom] : [bottom, top]
    const [turnPrice, nextPrice] = top < bottom ? [high, low] : [low, high]
    if (index < turn) return open + ((turnPrice - open) * index) / turn
    if (index < next) return turnPrice + ((nextPrice - turnPrice) * (index - turn)) / (next - turn)
    return nextPrice + ((close - nextPrice) * (index - next)) / (count - 1 - next)
  }
}

/** The trades that one side began. */
class Side {
  readonly #small: number
  /** Those that make up what is left of volume and worth. */
  readonly #rest: ToldTrade[] = []

  constructor(
    readonly direction: 1 | 2,
    private volume: number,
    private worth: number,
  ) {
    this.#small = volume / 10
  }

  /** A small trade at a certain price. */
  add(index: number, price: number, luck: number): ToldTrade {
    const volume = Math.max(1, Math.floor(this.#small * luck * luck))
    this.volume -= volume
    this.worth -= volume * price
    return { index, price, volume, direction: this.direction }
  }

  leave(index: number, price: number): ToldTrade {
    const trade = { index, price, volume: 0, direction: this.direction }
    this.#rest.push(trade)
    return trade
  }

  complete(low: number, high: number, seed: number) {
    const { volume, worth } = this
    const trades = this.#rest
    setSizes(trades, volume, seed)
    const way = trades.reduce((sum, trade) => sum + trade.price * trade.volume, 0)
    const lift = (worth - way) / volume
    let missing = worth
    for (const trade of trades) {
      trade.price = within(Math.round(trade.price + lift), low, high)
      missing -= trade.price * trade.volume
    }
    for (const trade of trades) {
      const steps = within(Math.round(missing / trade.volume), low - trade.price, high - trade.price)
      trade.price += steps
      missing -= steps * trade.volume
    }
    if (missing) this.#settle(seed)
  }

  /** Two neighbouring prices make up any worth. */
  #settle(seed: number) {
    const { volume, worth } = this
    const trades = this.#rest.sort((a, b) => b.price - a.price)
    const price = Math.floor(worth / volume)
    const above = worth - price * volume
    const count = within(
      Math.round((trades.length * above) / volume),
      Math.max(above ? 1 : 0, trades.length - (volume - above)),
      Math.min(above, trades.length - 1),
    )
    trades.forEach((trade, place) => (trade.price = place < count ? price + 1 : price))
    setSizes(trades.slice(0, count), above, seed)
    setSizes(trades.slice(count), volume - above, seed)
  }
}

/** Divides a volume among trades: a few are large, most are small. */
function setSizes(trades: ToldTrade[], volume: number, seed: number) {
  let rest = volume - trades.length
  trades.forEach((trade, place) => {
    const isLast = place === trades.length - 1
    const part = isLast ? rest : Math.floor(rest * 0.7 * chance(seed, 20 + place))
    trade.volume = 1 + part
    rest -= part
  })
}
