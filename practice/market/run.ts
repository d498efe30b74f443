/**
 * A run of trades: all of one stretch of a security's day. It begins as one part (first, highest, lowest and
 * last price, volume) and is divided only where somebody looks: each half takes its share of the whole, its
 * halves again theirs, down to the single trade. So any part of a run is known in a few steps, and all agree to
 * the last cent: the highest trade is the high of its minute, the trades of a day add up to its turnover, and
 * those that buyers began to its inflow.
 */
import { chance, throwDice } from './chance'
import type { PriceLadder } from './priceLadder'
import { tellTrades, type ToldTrade } from './tellTrades'
import { within } from './within'

/** Numbers on the security's price ladder. */
export interface Prices {
  open: number
  high: number
  low: number
  close: number
}

/**
 * Trades that follow each other. Volumes count trading units, and a worth is volume times price number, for the
 * trades that buyers began and for those that sellers began.
 */
export interface Part extends Prices {
  trades: number
  bought: number
  boughtWorth: number
  sold: number
  soldWorth: number
}

/** What trades come to. Amounts are in the security's price units for each trading unit. */
export interface Sum extends Prices {
  trades: number
  volume: number
  amount: number
  /** The part of the amount that buyers began, and that of sellers. Auctions belong to neither. */
  boughtAmount: number
  soldAmount: number
}

export interface Run {
  seed: number
  /** At least 8 trades. */
  whole: Part
  from: number
  to: number
  /** Above 0 most trades come early, below 0 late; within 1. */
  early: number
}

export interface Trade extends ToldTrade {
  time: number
}

/** Parts of at most this many trades are told trade by trade. */
const FEW = 16

/** How many trades have happened at a moment. */
export function tradesUntil(run: Run, time: number): number {
  if (time < run.from) return 0
  if (time >= run.to) return run.whole.trades
  const passed = (time - run.from) / (run.to - run.from)
  const index = Math.floor((passed + run.early * passed * (1 - passed)) * run.whole.trades)
  return timeOf(run, index) <= time ? index + 1 : index
}

/** When a trade happens. */
export function timeOf({ seed, whole, from, to, early }: Run, index: number): number {
  const share = (index + chance(seed, -index)) / whole.trades
  const passed = early ? (1 + early - Math.sqrt((1 + early) ** 2 - 4 * early * share)) / (2 * early) : share
  return Math.ceil(from + passed * (to - from))
}

/** What the trades from one position to before another come to. Nothing when there are none. */
export function sumOf(run: Run, ladder: PriceLadder, from: number, to: number): Sum | undefined {
  let total: Sum | undefined
  const add = (sum: Sum) => (total = total ? append(total, sum) : sum)
  visit(
    run,
    from,
    to,
    (trade) => add(sumOfTrade(trade, ladder)),
    (part) => {
      const sum = sumOfPart(part, ladder)
      return sum && add(sum)
    },
  )
  return total
}

/** The trades from one position to before another. */
export function tradesOf(run: Run, from: number, to: number): Trade[] {
  const trades: Trade[] = []
  visit(run, from, to, (trade) => trades.push({ ...trade, time: timeOf(run, trade.index) }))
  return trades
}

/** Some trades from all over the run, spread evenly: at most 2 to the power of `depth`, and always the last one. */
export function samplesOf(run: Run, depth: number): Pick<Trade, 'time' | 'price'>[] {
  const { seed, whole } = run
  const samples: Pick<Trade, 'time' | 'price'>[] = []
  const add = (index: number, price: number) => samples.push({ time: timeOf(run, index), price })
  function visit(part: Part, node: number, start: number, left: number) {
    if (!left || part.trades <= FEW) return add(start, part.open)
    const half = part.trades >> 1
    const [first, second] = divide(part, half, throwDice(seed, node))
    visit(first, node * 2, start, left - 1)
    return visit(second, node * 2 + 1, start + half, left - 1)
  }
  visit(whole, 1, 0, depth)
  add(whole.trades - 1, whole.close)
  return samples
}

/** Visits what lies between two positions: whole parts where somebody takes them, else every trade. */
function visit(
  { seed, whole }: Run,
  from: number,
  to: number,
  onTrade: (trade: ToldTrade) => void,
  takePart?: (part: Part) => unknown,
) {
  if (from < to) visitPart(whole, 1, 0)

  function visitPart(part: Part, node: number, start: number) {
    if (takePart && from <= start && start + part.trades <= to && takePart(part)) return
    const dice = throwDice(seed, node)
    if (part.trades <= FEW) {
      for (const trade of tellTrades(part, dice)) {
        trade.index += start
        if (trade.index >= from && trade.index < to) onTrade(trade)
      }
      return
    }
    const half = part.trades >> 1
    const [first, second] = divide(part, half, dice)
    if (from < start + half) visitPart(first, node * 2, start)
    if (to > start + half) visitPart(second, node * 2 + 1, start + half)
  }
}

/** Divides trades in time, after the first `half` of them. */
export function divide(part: Part, half: number, seed: number): [Part, Part] {
  const { trades, open, high, low, close, bought, sold } = part
  const share = half / trades

  const busy = share * (0.5 + chance(seed, 5))
  const shareOf = (volume: number, luck: number) =>
    within(Math.round(volume * busy * luck), leastVolume(half), volume - leastVolume(trades - half))
  const eager = 0.7 + 0.6 * chance(seed, 7)
  const firstBought = shareOf(bought, eager)
  const firstSold = shareOf(sold, 2 - eager)

  // Halfway the price stands near where it leads to the average that the trades have.
  const volume = bought + sold
  const early = (firstBought + firstSold) / volume
  const wish = (2 * (part.boughtWorth + part.soldWorth)) / volume - open * early - close * (1 - early)
  const middle = within(Math.round(wish + (high - low) * 0.4 * (chance(seed, 1) - 0.5)), low, high)
  const next = within(middle + (seed & 3 ? 0 : seed & 4 ? 1 : -1), low, high)
  const first: Part = {
    ...{ trades: half, open, high, low, close: middle },
    ...{ bought: firstBought, boughtWorth: 0, sold: firstSold, soldWorth: 0 },
  }
  const second: Part = {
    ...{ trades: trades - half, open: next, high, low, close },
    ...{ bought: bought - firstBought, boughtWorth: 0, sold: sold - firstSold, soldWorth: 0 },
  }

  const toHighFirst = high - open + close - low
  const toLowFirst = open - low + high - close
  const isHighFirst = chance(seed, 3) * (toHighFirst + toLowFirst) < toLowFirst
  lowerHigh(isHighFirst ? second : first, chance(seed, 4))
  raiseLow(isHighFirst ? first : second, chance(seed, 6))
  // At its own prices neither half may be worth enough, or little enough; at those of the whole both always are.
  for (let tries = 0; !shareWorth(part, first, second); tries++) {
    const reach = tries < 8 ? 0.2 : 1
    for (const half of [first, second]) {
      half.high += Math.ceil((high - half.high) * reach)
      half.low -= Math.ceil((half.low - low) * reach)
    }
  }
  return [first, second]
}

/** One half reaches the high and the other the low. What each does not reach, it stays away from. */
function lowerHigh(part: Part, reach: number) {
  part.high -= Math.ceil((part.high - Math.max(part.open, part.close)) * (1 - reach * 0.4))
}

function raiseLow(part: Part, reach: number) {
  part.low += Math.ceil((Math.min(part.open, part.close) - part.low) * (1 - reach * 0.4))
}

/** Gives both halves their share of the worth, by their own prices. Tells whether that was possible. */
function shareWorth({ boughtWorth, soldWorth }: Part, first: Part, second: Part): boolean {
  const boughtFirst = worthOfFirst(boughtWorth, first, first.bought, second, second.bought)
  const soldFirst = worthOfFirst(soldWorth, first, first.sold, second, second.sold)
  if (boughtFirst === undefined || soldFirst === undefined) return false
  first.boughtWorth = boughtFirst
  second.boughtWorth = boughtWorth - boughtFirst
  first.soldWorth = soldFirst
  second.soldWorth = soldWorth - soldFirst
  return true
}

function worthOfFirst(worth: number, first: Prices, volume: number, second: Prices, otherVolume: number) {
  const least = Math.max(leastWorth(first, volume), worth - mostWorth(second, otherVolume))
  const most = Math.min(mostWorth(first, volume), worth - leastWorth(second, otherVolume))
  if (least > most) return undefined
  const guess = volume * middleOf(first)
  const missing = worth - guess - otherVolume * middleOf(second)
  return within(Math.round(guess + (missing * volume) / (volume + otherVolume)), least, most)
}

/** So much must buyers and sellers each trade in a part, that any worth can be made up of its trades. */
const leastVolume = (trades: number) => Math.floor(trades * 1.5)

/** An average price near the high or the low would leave no trade to reach the other. */
const leastWorth = ({ high, low }: Prices, volume: number) =>
  volume * low + Math.floor((volume * (high - low)) / 5)
const mostWorth = ({ high, low }: Prices, volume: number) =>
  volume * low + Math.ceil((volume * (high - low) * 4) / 5)

const middleOf = ({ open, high, low, close }: Prices) => (open + high + low + close) / 4

/** Trades of which only the prices and the volume are known. Buyers pay a little more than sellers get. */
export function createPart(prices: Prices, trades: number, volume: number, shareOfBuyers: number): Part {
  const most = Math.max(volume, 5 * trades)
  const bought = Math.round(most * within(shareOfBuyers, 0.35, 0.65))
  const worth = (volume: number, more: number) =>
    within(
      Math.round(volume * (middleOf(prices) + more)),
      leastWorth(prices, volume),
      mostWorth(prices, volume),
    )
  const sold = most - bought
  return { trades, ...prices, bought, boughtWorth: worth(bought, 0.5), sold, soldWorth: worth(sold, -0.5) }
}

/** Nothing where the price steps change within the part: its amounts depend on every single trade. */
function sumOfPart(part: Part, ladder: PriceLadder): Sum | undefined {
  const { trades, open, high, low, close, bought, boughtWorth, sold, soldWorth } = part
  const steps = ladder.stepsBetween(low, high)
  if (!steps) return undefined
  const boughtAmount = steps.from * bought + steps.value * boughtWorth
  const soldAmount = steps.from * sold + steps.value * soldWorth
  const volume = bought + sold
  const amount = boughtAmount + soldAmount
  return { trades, open, high, low, close, volume, amount, boughtAmount, soldAmount }
}

export function sumOfTrade({ price, volume, direction }: ToldTrade, ladder: PriceLadder): Sum {
  const amount = ladder.priceAt(price) * volume
  return {
    trades: 1,
    open: price,
    high: price,
    low: price,
    close: price,
    volume,
    amount,
    boughtAmount: direction === 1 ? amount : 0,
    soldAmount: direction === 2 ? amount : 0,
  }
}

/** One sum after another. */
export const join = (first: Sum, second: Sum): Sum => append({ ...first }, second)

/** Makes a sum that of the trades after it too. */
export function append(total: Sum, next: Sum): Sum {
  total.trades += next.trades
  if (next.high > total.high) total.high = next.high
  if (next.low < total.low) total.low = next.low
  total.close = next.close
  total.volume += next.volume
  total.amount += next.amount
  total.boughtAmount += next.boughtAmount
  total.soldAmount += next.soldAmount
  return total
}

/** Nothing when there are none. */
export function joinAll(sums: Iterable<Sum | undefined>): Sum | undefined {
  let total: Sum | undefined
  for (const sum of sums) if (sum) total = total ? append(total, sum) : { ...sum }
  return total
}
