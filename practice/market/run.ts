/**
 * A run of trades: all of one stretch of a security's day. It begins as one sum (first, highest, lowest and
 * last price, volume) and is divided only where somebody looks: each half takes its part of the sum, its
 * halves again theirs, down to the single trade. So any part of a run is known in a few steps, and all parts
 * agree: the highest trade is the high of its minute, the highest minute that of the day.
 */
import { chance, throwDice } from './chance'

/** Prices are numbers on the security's price ladder; the volume counts trading units. */
export interface Sum {
  /** How many. */
  trades: number
  open: number
  high: number
  low: number
  close: number
  volume: number
  /** Volume times average price, a whole number so that parts add up exactly. */
  worth: number
}

export interface Run {
  seed: number
  /** At least 4 trades: enough for four different prices. */
  sum: Sum
  from: number
  to: number
  /** Above 0 most trades come early, below 0 late; within 1. */
  early: number
}

export interface Trade {
  /** Position in the run. */
  index: number
  time: number
  price: number
  volume: number
  /** 1 a buyer took an offer, 2 a seller took a bid, 0 neither. */
  direction: 0 | 1 | 2
}

type OnTrade = (trade: Omit<Trade, 'time'>, worth: number) => void

/** Sums of at most this many trades are told trade by trade. */
const FEW = 16

/** How many trades have happened at a moment. */
export function tradesUntil(run: Run, time: number): number {
  if (time < run.from) return 0
  if (time >= run.to) return run.sum.trades
  const passed = (time - run.from) / (run.to - run.from)
  const index = Math.floor((passed + run.early * passed * (1 - passed)) * run.sum.trades)
  return timeOf(run, index) <= time ? index + 1 : index
}

/** When a trade happens. */
function timeOf({ seed, sum, from, to, early }: Run, index: number): number {
  const share = (index + chance(seed, -index)) / sum.trades
  const passed = early ? (1 + early - Math.sqrt((1 + early) ** 2 - 4 * early * share)) / (2 * early) : share
  return Math.ceil(from + passed * (to - from))
}

/** The sum of the trades from one position to before another. Nothing when there are none. */
export function sumOf(run: Run, from: number, to: number): Sum | undefined {
  let total: Sum | undefined
  const add = (sum: Sum) => (total = total ? join(total, sum) : sum)
  walk(
    run,
    from,
    to,
    ({ price, volume }, worth) =>
      add({ trades: 1, open: price, high: price, low: price, close: price, volume, worth }),
    add,
  )
  return total
}

/** The trades from one position to before another. */
export function tradesOf(run: Run, from: number, to: number): Trade[] {
  const trades: Trade[] = []
  walk(run, from, to, (trade) => trades.push({ ...trade, time: timeOf(run, trade.index) }))
  return trades
}

/** Visits what lies between two positions: whole sums where they are wanted, else every trade. */
function walk(run: Run, from: number, to: number, onTrade: OnTrade, onSum?: (sum: Sum) => void) {
  if (from < to) visit(run.sum, 1, 0)

  function visit(sum: Sum, node: number, start: number) {
    if (onSum && from <= start && start + sum.trades <= to) return onSum(sum)
    const seed = throwDice(run.seed, node)
    if (sum.trades <= FEW)
      return tell(sum, seed, (trade, worth) => {
        const index = start + trade.index
        if (index >= from && index < to) onTrade({ ...trade, index }, worth)
      })
    const half = sum.trades >> 1
    const [first, second] = divide(sum, half, seed)
    if (from < start + half) visit(first, node * 2, start)
    if (to > start + half) visit(second, node * 2 + 1, start + half)
  }
}

/** Divides a sum of trades in time, after the first `half` of them. */
export function divide(sum: Sum, half: number, seed: number): [Sum, Sum] {
  const { trades, open, high, low, close, volume } = sum
  const share = half / trades

  // A way to a far high or low leads past it: else it would be one lonely trade.
  const line = open + (close - open) * share
  const pull = (high - line) * chance(seed, 1) - (line - low) * chance(seed, 2)
  const middle = within(Math.round(line + pull * 0.8), low, high)
  const next = within(middle + (seed & 3 ? 0 : seed & 4 ? 1 : -1), low, high)
  const part = Math.round(volume * share * (0.5 + chance(seed, 5)))
  const firstVolume = within(part, half, volume - (trades - half))

  const first = { trades: half, open, high, low, close: middle, volume: firstVolume, worth: 0 }
  const second = {
    trades: trades - half,
    open: next,
    high,
    low,
    close,
    volume: volume - firstVolume,
    worth: 0,
  }
  const toHighFirst = high - open + close - low
  const toLowFirst = open - low + high - close
  const isHighFirst = chance(seed, 3) * (toHighFirst + toLowFirst) < toLowFirst
  lowerHigh(isHighFirst ? second : first, chance(seed, 4))
  raiseLow(isHighFirst ? first : second, chance(seed, 6))
  shareWorth(sum.worth, first, second)
  return [first, second]
}

/** One half reaches the high and the other the low. What each does not reach, it stays away from. */
function lowerHigh(sum: Sum, reach: number) {
  sum.high -= Math.ceil((sum.high - Math.max(sum.open, sum.close)) * (1 - reach * 0.6))
}

function raiseLow(sum: Sum, reach: number) {
  sum.low += Math.ceil((Math.min(sum.open, sum.close) - sum.low) * (1 - reach * 0.6))
}

/** Gives both halves their part of the worth, by their own prices. */
function shareWorth(worth: number, first: Sum, second: Sum) {
  const guess = first.volume * middleOf(first)
  const missing = worth - guess - second.volume * middleOf(second)
  first.worth = Math.round(guess + (missing * first.volume) / (first.volume + second.volume))
  second.worth = worth - first.worth
}

type Prices = Pick<Sum, 'open' | 'high' | 'low' | 'close'>

const middleOf = ({ open, high, low, close }: Prices) => (open + high + low + close) / 4

/** A sum of trades of which only the prices and the volume are known. */
export const createSum = (prices: Prices, trades: number, volume: number): Sum => ({
  trades,
  ...prices,
  volume,
  worth: Math.round(volume * middleOf(prices)),
})

/** Tells a small sum trade by trade. */
function tell({ trades: count, open, high, low, close, volume, worth }: Sum, seed: number, onTrade: OnTrade) {
  const top = 1 + (seed % (count - 2))
  const bottom = 1 + ((top + ((seed >>> 8) % (count - 3))) % (count - 2))
  const trades: Parameters<OnTrade>[0][] = []
  let volumeLeft = volume
  let missing = worth
  let before = open
  for (let index = 0; index < count; index++) {
    const luck = chance(seed, index)
    const rest = count - index - 1
    const part = rest
      ? 1 + Math.floor((volumeLeft - rest - 1) * Math.min(1, (2 * luck) / (rest + 1)))
      : volumeLeft
    let price = Math.round(open + ((close - open) * index) / (count - 1) + (luck - 0.5) * (high - low) * 0.5)
    if (index === top) price = high
    else if (index === bottom) price = low
    else if (!index) price = open
    else if (!rest) price = close
    price = within(price, low, high)
    const rises = price === before ? seed & (1 << index) : price > before
    trades.push({ index, price, volume: part, direction: luck < 0.04 ? 0 : rises ? 1 : 2 })
    volumeLeft -= part
    missing -= price * part
    before = price
  }
  let worthLeft = worth
  for (const trade of trades) {
    const part =
      trade.index < count - 1 ? Math.round(trade.volume * (trade.price + missing / volume)) : worthLeft
    worthLeft -= part
    onTrade(trade, part)
  }
}

/** One sum after another. */
export const join = (first: Sum, second: Sum): Sum => ({
  trades: first.trades + second.trades,
  open: first.open,
  high: Math.max(first.high, second.high),
  low: Math.min(first.low, second.low),
  close: second.close,
  volume: first.volume + second.volume,
  worth: first.worth + second.worth,
})

export const within = (value: number, low: number, high: number) => Math.min(Math.max(value, low), high)
