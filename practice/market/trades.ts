/** Trades that follow each other, in one of two forms: a run, which knows its sums, or a short list. */
import { at } from '../../src/core/at'
import { chance, throwDice } from './chance'
import { followPrice, type Contract } from './contract'
import type { Day } from './exchanges'
import type { PriceLadder } from './priceLadder'
import {
  joinAll,
  samplesOf,
  sumOf,
  sumOfTrade,
  timeOf,
  tradesOf,
  tradesUntil,
  type Run,
  type Sum,
  type Trade,
} from './run'
import type { Security } from './security'

export interface Trades {
  count: number
  countUntil(time: number): number
  /** When the trade at a position happens. */
  timeOf(index: number): number
  /** From one position to before another. */
  sum(from: number, to: number): Sum | undefined
  list(from: number, to: number): Trade[]
  /** Some from all over, and the last one. */
  samples(): Pick<Trade, 'time' | 'price'>[]
}

export class RunTrades implements Trades {
  #samples: Pick<Trade, 'time' | 'price'>[] | undefined

  constructor(
    private readonly run: Run,
    private readonly ladder: PriceLadder,
  ) {}

  get count() {
    return this.run.whole.trades
  }
  countUntil(time: number) {
    return tradesUntil(this.run, time)
  }
  timeOf(index: number) {
    return timeOf(this.run, index)
  }
  sum(from: number, to: number) {
    return sumOf(this.run, this.ladder, from, to)
  }
  list(from: number, to: number) {
    return tradesOf(this.run, from, to)
  }
  samples() {
    return (this.#samples ??= samplesOf(this.run, 5))
  }
}

/** Oldest first. */
export class ListedTrades implements Trades {
  constructor(
    private readonly trades: Trade[],
    private readonly ladder: PriceLadder,
  ) {}

  get count() {
    return this.trades.length
  }
  countUntil(time: number) {
    let [low, high] = [0, this.count]
    while (low < high) {
      const middle = (low + high) >> 1
      if (at(this.trades, middle).time <= time) low = middle + 1
      else high = middle
    }
    return low
  }
  timeOf(index: number) {
    return at(this.trades, index).time
  }
  sum(from: number, to: number) {
    return joinAll(this.trades.slice(from, to).map((trade) => sumOfTrade(trade, this.ladder)))
  }
  list(from: number, to: number) {
    return this.trades.slice(from, to).map((trade) => ({ ...trade }))
  }
  samples() {
    return this.trades
  }
}

/** What a contract turns over in a day where each of its trades is small. */
const SMALL_TURNOVER = 2.7e5

/**
 * A contract trades now and then while its underlying does, at prices that go with it: with one of so many of the
 * underlying's samples. The last one is made when the contract is called.
 */
export function followTrades(
  security: Security,
  contract: Contract,
  underlying: Trades,
  day: Day,
  { oneOf, last }: { oneOf: number; last?: Trade },
): Trades {
  const all = underlying.samples().filter((_, place) => place % oneOf === 0)
  const samples =
    last && all.at(-1)!.time >= last.time ? [...all.filter(({ time }) => time < last.time), last] : all
  const seed = throwDice(security.seed, samples[0]!.time / 60_000)
  const size = Math.max(1, security.turnover / SMALL_TURNOVER)
  const usual = size * (8 + 24 * chance(throwDice(security.seed, day), 6) ** 2)
  let before = 0
  const trades = samples.map(({ time, price: underlyingPrice }, index): Trade => {
    const price = followPrice(security, contract, underlyingPrice, day)
    const luck = chance(seed, index)
    const isBought = price === before ? luck < 0.5 : price > before
    before = price
    return { index, time, price, volume: 1 + Math.floor(usual * luck ** 3), direction: isBought ? 1 : 2 }
  })
  return new ListedTrades(trades, security.ladder)
}
