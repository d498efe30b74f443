/** How the trades of a day follow each other through the exchange's hours. */
import { chance } from './chance'
import type { Stretch } from './exchanges'
import type { Trading } from './history'
import type { PriceLadder } from './priceLadder'
import { createPart, divide, type Part, type Trade } from './run'
import { ListedTrades, RunTrades, type Trades } from './trades'
import { within } from './within'

const MINUTE = 60_000

/**
 * Regular trading; the auctions in which it begins and ends; what trades after it at the closing price only, in the
 * pause until the next stretch, and in sessions before and after it.
 */
export type LegKind = 'trading' | 'opening' | 'closing' | 'fixed' | 'pause' | 'extended'

/** Trades in their place among the day's hours. They are made when they are first wanted. */
export class Leg {
  #trades: Trades | undefined

  constructor(
    readonly kind: LegKind,
    readonly stretch: Stretch,
    readonly from: number,
    private readonly make: (leg: Leg) => Trades,
    readonly part?: Part,
  ) {}

  get trades() {
    return (this.#trades ??= this.make(this))
  }

  /** Traded when the stretch was over: all of it counts to the closing minute. */
  get isLate() {
    return this.from >= this.stretch.closes
  }

  countUntil(time: number) {
    return time < this.from ? 0 : this.trades.countUntil(time)
  }

  sumBetween(from: number, to: number) {
    const [first, end] = [this.countUntil(from - 1), this.countUntil(to)]
    return first < end ? this.trades.sum(first, end) : undefined
  }
}

/** Minutes in which the price is found by trading. */
const lengthOf = ({ from, to, fixedFrom = to }: Stretch) => fixedFrom - from

/** In the order of time. */
export function makeLegs(stretches: Stretch[], ladder: PriceLadder, trading: Trading): Leg[] {
  const { dice, preClose, whole, auctions } = trading
  const regular = stretches.filter(({ session }) => session === 'regular')
  const minutes = regular.reduce((all, stretch) => all + lengthOf(stretch), 0)

  function make({ kind, stretch, from, part }: Leg): Trades {
    const { session, opens, closes, pause } = stretch
    const span = { from, to: closes }
    const { open, close } = part ?? whole
    if (kind === 'trading') {
      const run = {
        dice: dice.of(stretch.from),
        whole: part!,
        from,
        to: from + lengthOf(stretch) * MINUTE,
        early: stretch === regular[0] ? 0.4 : -0.4,
      }
      return new RunTrades(run, ladder)
    }
    if (kind === 'opening' || kind === 'closing') {
      const price = kind === 'opening' ? open : close
      return new ListedTrades([{ index: 0, time: from, price, volume: auctions[kind], direction: 0 }], ladder)
    }
    if (kind === 'fixed') return fewTrades(ladder, trading, span, close, close, FIXED)
    if (kind === 'pause') {
      const trades = (pause.to - pause.from) / MINUTE / minutes / 4
      return fewTrades(ladder, trading, pause, close, close, { ...PAUSE, trades })
    }
    const before = session === 'pre' ? ladder.indexOf(preClose) : close
    return fewTrades(
      ladder,
      trading,
      { from: opens, to: closes },
      before,
      session === 'pre' ? open : close,
      EXTENDED,
    )
  }

  const legs: Leg[] = []
  const add = (kind: LegKind, stretch: Stretch, from: number, part?: Part) =>
    legs.push(new Leg(kind, stretch, from, make, part))

  let rest = whole
  let minutesLeft = minutes
  for (const stretch of stretches) {
    const { session, opens, closes } = stretch
    if (session !== 'regular') {
      add('extended', stretch, opens)
      continue
    }
    const length = lengthOf(stretch)
    const ends = opens + length * MINUTE
    const count = Math.round((rest.trades * length) / minutesLeft)
    const [mine, others] = count < rest.trades ? divide(rest, count, dice.throw(stretch.from)) : [rest, rest]
    if (stretch === regular[0]) add('opening', stretch, opens, mine)
    add('trading', stretch, opens, mine)
    if (stretch === regular.at(-1)) add('closing', stretch, ends, mine)
    if (ends < closes) add('fixed', stretch, ends, mine)
    add('pause', stretch, stretch.pause.from, mine)
    rest = others
    minutesLeft -= length
  }
  // In the US the pause after the regular hours begins only when the session after them has ended.
  return legs.sort((a, b) => a.from - b.from)
}

/** How trading beside the regular hours compares with them: trades, volume, and how far prices go. */
interface Shares {
  trades: number
  volume: number
  reach: number
}

const FIXED: Shares = { trades: 0.01, volume: 0.004, reach: 0 }
const PAUSE: Omit<Shares, 'trades'> = { volume: 0.01, reach: 0.2 }
const EXTENDED: Shares = { trades: 0.1, volume: 0.04, reach: 0.2 }

function fewTrades(
  ladder: PriceLadder,
  { dice, whole, limits }: Trading,
  { from, to }: { from: number; to: number },
  open: number,
  close: number,
  shares: Shares,
): Trades {
  const own = dice.of(from / MINUTE)
  const reach = (which: number) =>
    Math.ceil((whole.high - whole.low) * shares.reach * chance(own.seed, which))
  const high = Math.max(open, close, Math.min(Math.max(open, close) + reach(1), limits.upper))
  const low = Math.min(open, close, Math.max(Math.min(open, close) - reach(2), limits.lower))
  const most = Math.ceil((whole.bought + whole.sold) * shares.volume)
  const count = Math.floor(Math.min(whole.trades * shares.trades, most / 5))
  if (count >= 8) {
    const part = createPart({ open, high, low, close }, count, within(most, 5 * count, 20 * count), 0.5)
    return new RunTrades({ dice: own, whole: part, from, to, early: 0 }, ladder)
  }
  const prices = [open, high, low, close]
  const trades = prices.map((price, index): Trade => ({
    index,
    time: Math.ceil(from + ((index + chance(own.seed, index)) / prices.length) * (to - from)),
    price,
    volume: 1,
    direction: price > (prices[index - 1] ?? price) ? 1 : 2,
  }))
  return new ListedTrades(trades, ladder)
}
