/**
 * A run of trades: all of one stretch of a security's day. It begins as one part (first, highest, lowest and
 * last price, volume) and is divided only where somebody looks: each half takes its share of the whole, its
 * halves again theirs, down to the single trade. So any part of a run is known in a few steps, and all agree to
 * the last cent: the highest trade is the high of its minute, the trades of a day add up to its turnover, and
 * those that buyers began to its inflow.
 */
import { chance, throwDice, type Dice } from './chance'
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
  dice: Dice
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
export function timeOf({ dice, whole, from, to, early }: Run, index: number): number {
  const share = (index + chance(dice.seed, -index)) / whole.trades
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
  // Written out, since a spread takes half of the time that thousands of trades cost.
  visit(run, from, to, ({ index, price, volume, direction }) =>
    trades.push({ index, time: timeOf(run, index), price, volume, direction }),
  )
  return trades
}

/** Some trades from all over the run, spread evenly: at most 2 to the power of `depth`, and always the last one. */
export function samplesOf(run: Run, depth: number): Pick<Trade, 'time' | 'price'>[] {
  const { dice, whole } = run
  const samples: Pick<Trade, 'time' | 'price'>[] = []
  const add = (index: number, price: number) => samples.push({ time: timeOf(run, index), price })
  function visit(part: Part, node: number, start: number, left: number) {
    if (!left || part.trades <= FEW) return add(start, part.open)
    const half = part.trades >> 1
    const [first, second] = divide(part, half, dice.throw(node))
    visit(first, node * 2, start, left - 1)
    return visit(second, node * 2 + 1, start + half, left - 1)
  }
  visit(whole, 1, 0, depth)
  add(whole.trades - 1, whole.close)
  return samples
}

/** Visits what lies between two positions: whole parts where somebody takes them, else every trade. */
function visit(
  { dice, whole }: Run,
  from: number,
  to: number,
  onTrade: (trade: ToldTrade) => void,
  takePart?: (part: Part) => unknown,
) {
  if (from < to) visitPart(whole, 1, 0)

  function visitPart(part: Part, node: number, start: number) {
    if (takePart && from <= start && start + part.trades <= to && takePart(part)) return
    if (part.trades <= FEW) {
      for (const trade of tellTrades(part, throwDice(dice.seed, node))) {
        trade.index += start
        if (trade.index >= from && trade.index < to) onTrade(trade)
      }
      return
    }
    const half = part.trades >> 1
    const [first, second] = divide(part, half, dice.throw(node))
    if (from < start + half) visitPart(first, node * 2, start)
    if (to > start + half) visitPart(second, node * 2 + 1, start + half)
  }
}

/** Divides trades in time, after the first `half` of them. */
export function divide(part: Part, half: number, seed: number): [Part, Part] {
  const { trades, open, high, low, close, bought, sold } = part
  const volume = bought + sold
  const average = (part.boughtWorth + part.soldWorth) / volume
  const luck = (which: number) => chance(seed, which) - 0.5

  // Halfway the price stands near where it leads to the average that the trades have.
  const early = (half / trades) * (1 + luck(5))
  const wish = 2 * average - open * early - close * (1 - early)
  const middle = within(Math.round(wish + (high - low) * 0.4 * luck(1)), low, high)
  const next = within(middle + (seed & 3 ? 0 : seed & 4 ? 1 : -1), low, high)
  const first = { ...part, trades: half, close: middle }
  const second = { ...part, trades: trades - half, open: next }

  // One half reaches the high and the other the low, as it takes the shorter way.
  const toHighFirst = high - Math.max(open, middle) + Math.min(next, close) - low
  const toLowFirst = high - Math.max(next, close) + Math.min(open, middle) - low
  const isHighFirst = toHighFirst < toLowFirst
  lowerHigh(isHighFirst ? second : first)
  raiseLow(isHighFirst ? first : second)

  // Where buyers have paid more than sellers got, they were in the majority while the price was high. Else the
  // averages of both would drift apart, and every part would have to reach both.
  const ahead = part.boughtWorth / bought - part.soldWorth / sold
  const eager = within(ahead / (usualAverage(first) - usualAverage(second) || 1), -0.3, 0.3) + 0.2 * luck(7)
  const shareOf = (volume: number, share: number) =>
    within(Math.round(volume * share), leastVolume(half), volume - leastVolume(trades - half))
  first.bought = shareOf(bought, early + (eager * sold) / volume)
  first.sold = shareOf(sold, early - (eager * bought) / volume)
  second.bought = bought - first.bought
  second.sold = sold - first.sold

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

/** How much of the way to the high or the low a half goes that does not reach it. */
const REACH = 0.35

function lowerHigh(part: Part) {
  part.high -= Math.floor((part.high - Math.max(part.open, part.close)) * (1 - REACH))
}

function raiseLow(part: Part) {
  part.low += Math.ceil((Math.min(part.open, part.close) - part.low) * (1 - REACH))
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
  const guess = volume * usualAverage(first)
  const missing = worth - guess - otherVolume * usualAverage(second)
  return within(Math.round(guess + (missing * volume) / (volume + otherVolume)), least, most)
}

/** So much must buyers and sellers each trade in a part, that any worth can be made up of its trades. */
const leastVolume = (trades: number) => Math.floor(trades * 1.5)

/** An average price near the high or the low would leave no trade to reach the other. */
const leastWorth = ({ high, low }: Prices, volume: number) =>
  volume * low + Math.floor((volume * (high - low)) / 5)
const mostWorth = ({ high, low }: Prices, volume: number) =>
  volume * low + Math.ceil((volume * (high - low) * 4) / 5)

/** Around the middle, or else the way to a lonely high would be a leap. */
const usualAverage = ({ open, high, low, close }: Prices) => (open + close + 3 * (high + low)) / 8

/** Trades of which only the prices and the volume are known. Buyers pay a little more than sellers get. */
export function createPart(prices: Prices, trades: number, volume: number, shareOfBuyers: number): Part {
  const most = Math.max(volume, 5 * trades)
  const bought = Math.round(most * within(shareOfBuyers, 0.35, 0.65))
  const worth = (volume: number, more: number) =>
    within(
      Math.round(volume * (usualAverage(prices) + more)),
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
function append(total: Sum, next: Sum): Sum {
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
