/** All trades of a security's day, in the runs in which the exchange's hours put them. */
import { chance, throwDice } from './chance'
import type { Day, Session, Stretch } from './exchanges'
import { followPrice, type Contract } from './contract'
import { closeOn, preCloseOn, tradingOn, type Trading } from './history'
import {
  createSum,
  divide,
  join,
  sumOf,
  tradesOf,
  tradesUntil,
  within,
  type Run,
  type Sum,
  type Trade,
} from './run'
import type { Security } from './security'

const MINUTE = 60_000

/** A run of trades in its place among the day's hours. */
interface Leg {
  stretch: Stretch
  /** Traded after the stretch: all of it counts to the closing minute. */
  isPause: boolean
  run: Run
  /** For a contract, whose run has the prices of its underlying: what they mean for its own. */
  follow?: { price(index: number): number; worth(sum: Sum): number }
  /** What was last asked of it. */
  known?: { count: number; sum?: Sum }
}

/** A day of trading: none of it when the security is halted or not listed yet. */
interface Tape {
  day: Day
  preClose: number
  /** In the order of time. */
  legs: Leg[]
}

/** The two newest days that were asked for: before New York opens, both are of today. */
const newest = new WeakMap<Security, Tape[]>()

function tapeOn(security: Security, day: Day): Tape {
  const tapes = newest.get(security) ?? []
  const known = tapes.find((tape) => tape.day === day)
  if (known) return known
  const tape = security.contract ? followTape(security, security.contract, day) : makeTape(security, day)
  newest.set(security, [tape, ...tapes].sort((a, b) => b.day - a.day).slice(0, 2))
  return tape
}

function makeTape(security: Security, day: Day): Tape {
  const trading = tradingOn(security, day)
  const preClose = trading?.preClose ?? preCloseOn(security, day)
  return { day, preClose, legs: trading ? makeLegs(security, day, trading) : [] }
}

/** A contract trades whenever its underlying does, but seldom in the pauses. */
function followTape(security: Security, contract: Contract, day: Day): Tape {
  const { legs } = tapeOn(contract.underlying, day)
  const isListed = day >= security.firstDay && day <= security.lastDay
  const price = (index: number) => followPrice(security, contract, index, day)

  // The worth follows in a straight line, so that the parts of a day still add up.
  const near = closeOn(contract.underlying, day - 1)
  const reach = Math.ceil(near / 100)
  const slope = (price(near + reach) - price(near - reach)) / (2 * reach)
  const worth = ({ volume, worth }: Sum) => volume * price(near) + slope * (worth - near * volume)
  const follow = { price, worth }

  const unitsATrade = 2 + 6 * chance(throwDice(security.seed, day), 6) ** 2
  const followRun = ({ run, isPause }: Leg): Run => {
    const trades = isPause ? Math.max(8, Math.round(run.sum.trades / 20)) : run.sum.trades
    const volume = isPause ? trades : Math.round(trades * unitsATrade)
    const worth = Math.round((run.sum.worth / run.sum.volume) * volume)
    return { ...run, sum: { ...run.sum, trades, volume, worth } }
  }

  // Options trade in the regular hours only.
  const isOpen = ({ stretch }: Leg) => stretch.session === 'regular' || security.market !== 'usoption'
  return {
    day,
    preClose: preCloseOn(security, day),
    legs: (isListed ? legs : [])
      .filter(isOpen)
      .map((leg) => ({ ...leg, known: undefined, run: followRun(leg), follow })),
  }
}

/** The sum of a leg's trades from one position to before another. */
function sumIn({ run, follow }: Leg, from: number, to: number): Sum | undefined {
  const sum = sumOf(run, from, to)
  if (!sum || !follow) return sum
  const ends = [follow.price(sum.high), follow.price(sum.low)]
  return {
    ...sum,
    open: follow.price(sum.open),
    high: Math.max(...ends),
    low: Math.min(...ends),
    close: follow.price(sum.close),
    worth: follow.worth(sum),
  }
}

function tradesIn({ run, follow }: Leg, from: number, to: number): Trade[] {
  const trades = tradesOf(run, from, to)
  return follow ? trades.map((trade) => ({ ...trade, price: follow.price(trade.price) })) : trades
}

const legsOn = (security: Security, day: Day) => tapeOn(security, day).legs

/** The price with which the day's prices are compared. */
export const preCloseOfDay = (security: Security, day: Day) => tapeOn(security, day).preClose

function makeLegs(security: Security, day: Day, trading: Trading): Leg[] {
  const { seed, preClose, sum } = trading
  const stretches = security.hours.stretches(day)
  const regular = stretches.filter(({ session }) => session === 'regular')
  const minutes = regular.reduce((all, { from, to }) => all + to - from, 0)

  const legs: Leg[] = []
  let rest = sum
  let minutesLeft = minutes
  for (const stretch of regular) {
    const { opens: from, closes: to, pause } = stretch
    const length = stretch.to - stretch.from
    const part = Math.round((rest.trades * length) / minutesLeft)
    const [mine, others] = part < rest.trades ? divide(rest, part, seed) : [rest, rest]
    const early = stretch === regular[0] ? 0.4 : -0.4
    legs.push({
      stretch,
      isPause: false,
      run: { seed: throwDice(seed, stretch.from), sum: mine, from, to, early },
    })

    const trades = (pause.to - pause.from) / MINUTE / minutes / 4
    const run = smallRun(trading, pause, mine.close, mine.close, { trades, volume: 0.01 })
    legs.push({ stretch, isPause: true, run })
    rest = others
    minutesLeft -= length
  }
  for (const stretch of stretches) {
    const { session, opens: from, closes: to } = stretch
    const before = security.ladder.indexOf(preClose)
    const [open, close] = session === 'pre' ? [before, sum.open] : [sum.close, sum.close]
    if (session !== 'regular')
      legs.push({
        stretch,
        isPause: false,
        run: smallRun(trading, { from, to }, open, close, { trades: 0.1, volume: 0.04 }),
      })
  }
  return legs.sort((a, b) => a.run.from - b.run.from)
}

/** A little trading beside the regular hours. `shares` compare it with theirs. */
function smallRun(
  { seed, sum, limits }: Trading,
  { from, to }: { from: number; to: number },
  open: number,
  close: number,
  shares: { trades: number; volume: number },
): Run {
  const own = throwDice(seed, from / MINUTE)
  const reach = (which: number) => Math.ceil((sum.high - sum.low) * 0.2 * chance(own, which))
  const high = Math.max(open, close, Math.min(Math.max(open, close) + reach(1), limits.upper))
  const low = Math.min(open, close, Math.max(Math.min(open, close) - reach(2), limits.lower))
  const mostVolume = Math.ceil(sum.volume * shares.volume)
  const trades = Math.max(8, Math.min(Math.round(sum.trades * shares.trades), mostVolume))
  const volume = within(mostVolume, trades, trades * 20)
  return { seed: own, sum: createSum({ open, high, low, close }, trades, volume), from, to, early: 0 }
}

/** The sum of a session's trades up to a moment, by default of the whole day. Nothing when there are none. */
export function sumUntil(security: Security, day: Day, time = Infinity, session: Session = 'regular') {
  let total: Sum | undefined
  for (const leg of legsOn(security, day)) {
    const { stretch, run } = leg
    if (stretch.session !== session || run.from > time) continue
    const count = tradesUntil(run, time)
    if (leg.known?.count !== count) leg.known = { count, sum: sumIn(leg, 0, count) }
    const { sum } = leg.known
    if (sum) total = total ? join(total, sum) : sum
  }
  return total
}

/** Tells whether anything has traded since: grows with every trade, in whatever session it was. */
export function countTrades(security: Security, time: number): number {
  const session = security.hours.stretchAt(time)?.session ?? 'regular'
  const day = security.hours.dayAt(time, session)
  let count = day * 1e6
  for (const { run } of legsOn(security, day)) count += tradesUntil(run, time)
  return count
}

/** Some minutes of a day, from one minute on. */
interface Slot {
  stretch: Stretch
  /** Minute of the day. */
  minute: number
  begins: number
  /** Nothing when there was no trade. */
  sum?: Sum
}

interface SlotQuery {
  session?: Session
  /** In minutes. */
  size?: number
  /** Only those that go on at this moment or come later. */
  since?: number
}

/**
 * The slots of a day that have begun at a moment. The closing minute, to which the pause after it belongs, is
 * a slot of its own only among single minutes; else it is part of the last one.
 */
export function slotsUntil(
  security: Security,
  day: Day,
  time: number,
  { session = 'regular', size = 1, since = 0 }: SlotQuery = {},
): Slot[] {
  const slots: Slot[] = []
  const stretches = security.hours.stretches(day).filter((stretch) => stretch.session === session)
  const first = Math.max(
    0,
    stretches.findLastIndex(({ opens }) => opens <= since),
  )
  for (const stretch of stretches.slice(first)) {
    const legs = legsOn(security, day).filter((leg) => leg.stretch === stretch)
    const [trading, pause] = [false, true].map((isPause) => legs.find((leg) => leg.isPause === isPause))
    const sumBetween = (leg: Leg | undefined, from: number, to: number) =>
      leg && sumIn(leg, tradesUntil(leg.run, from - 1), tradesUntil(leg.run, Math.min(time, to - 1)))

    const length = size * MINUTE
    const lastBegins = size === 1 ? stretch.closes : stretch.closes - 1
    const passed = Math.floor((Math.min(since, lastBegins) - stretch.opens) / length)
    for (let minute = stretch.from + Math.max(0, passed) * size; minute < stretch.to; minute += size) {
      const begins = stretch.opens + (minute - stretch.from) * MINUTE
      if (begins > time) return slots
      slots.push({ stretch, minute, begins, sum: sumBetween(trading, begins, begins + length) })
    }
    if (stretch.closes > time) return slots
    const afterwards = sumBetween(pause, stretch.closes, Infinity)
    const last = slots.at(-1)!
    if (size === 1) slots.push({ stretch, minute: stretch.to, begins: stretch.closes, sum: afterwards })
    else if (afterwards) last.sum = last.sum ? join(last.sum, afterwards) : afterwards
  }
  return slots
}

export interface NumberedTrade extends Trade {
  /** Counted from 1 within the day. */
  number: number
  /** Stands for what was traded in a pause. */
  isClosing?: boolean
}

interface TradeQuery {
  before?: number
  sessions: Session[]
  /** What was traded in a pause is told as trades at the close before it, as the bars have it. */
  isOver?: boolean
}

/** The last trades of a day before one of them, or up to a moment; newest first. */
export function tradesBack(
  security: Security,
  day: Day,
  time: number,
  count: number,
  { before = Infinity, sessions, isOver }: TradeQuery,
): NumberedTrade[] {
  const list: NumberedTrade[] = []
  let first = 1
  const legs = legsOn(security, day).map((leg) => {
    const numbered = { leg, first }
    first += leg.run.sum.trades
    return numbered
  })
  for (const { leg, first } of legs.reverse()) {
    if (!sessions.includes(leg.stretch.session) || list.length >= count) continue
    const isClosing = isOver && leg.isPause
    const known = isClosing ? closingTrades(leg, time) : undefined
    const end = Math.min(known?.length ?? tradesUntil(leg.run, time), Math.max(0, before - first))
    const start = Math.max(0, end - count + list.length)
    const trades = known?.slice(start, end) ?? tradesIn(leg, start, end)
    for (const trade of trades.reverse()) list.push({ ...trade, number: first + trade.index, isClosing })
  }
  return list
}

/** As few trades as tell the highest, the lowest and the last price of a pause, and all that was traded in it. */
function closingTrades(leg: Leg, time: number): Trade[] {
  const sum = sumIn(leg, 0, tradesUntil(leg.run, time))
  if (!sum) return []
  const extremes = [sum.high, sum.low].filter((price) => price !== sum.close)
  return [...extremes, sum.close].map((price, index) => ({
    index,
    time: leg.stretch.closes,
    price,
    volume: index < extremes.length ? 1 : sum.volume - extremes.length,
    direction: 0,
  }))
}
