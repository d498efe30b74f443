/** All trades of a security's day. */
import { at } from '../../src/core/at'
import type { Contract } from './contract'
import type { Day, Session, Stretch } from './exchanges'
import { preCloseOn, tradingOn } from './history'
import { Leg, makeLegs, type LegKind } from './legs'
import { join, joinAll, type Sum, type Trade } from './run'
import type { Security } from './security'
import { followTrades } from './trades'

const MINUTE = 60_000

/** What was last asked for. */
interface KnownSum {
  /** It holds from this time to before the next trade. */
  time: number
  next: number
  sum?: Sum
  /** So many legs are over, and their sum. */
  over: number
  sumOver?: Sum
}

/** A day of trading: none of it when the security is halted or not listed yet. */
interface Tape {
  day: Day
  preClose: number
  /** In the order of time. */
  legs: Leg[]
  /** A contract is called at this moment. */
  ends?: number
  sums: { [session in Session]?: KnownSum }
  whole: { [session in Session]?: Sum }
}

/** The two newest days that were asked for: before New York opens, both are of today. */
const newest = new WeakMap<Security, Tape[]>()

function tapeOn(security: Security, day: Day): Tape {
  const tapes = newest.get(security) ?? []
  const known = tapes.find((tape) => tape.day === day)
  if (known) return known
  const tape = makeTape(security, day)
  newest.set(security, [tape, ...tapes].sort((a, b) => b.day - a.day).slice(0, 2))
  return tape
}

function makeTape(security: Security, day: Day): Tape {
  const { contract, hours, ladder } = security
  const trading = contract ? undefined : tradingOn(security, day)
  const preClose = trading?.preClose ?? preCloseOn(security, day)
  if (contract) {
    const last = contract.called?.day === day ? findCall(contract) : undefined
    return {
      day,
      preClose,
      legs: followLegs(security, contract, day, last),
      ends: last?.time,
      sums: {},
      whole: {},
    }
  }
  const legs = trading ? makeLegs(hours.stretches(day), ladder, trading) : []
  return { day, preClose, legs, sums: {}, whole: {} }
}

/** A contract trades in the hours of its underlying, without auctions; an option in the regular ones only. */
function followLegs(security: Security, contract: Contract, day: Day, last?: Trade): Leg[] {
  if (day < security.firstDay || day > security.lastDay) return []
  return legsOn(contract.underlying, day)
    .filter(({ kind }) => kind !== 'opening' && kind !== 'closing')
    .filter(({ kind }) => kind !== 'extended' || security.market !== 'usoption')
    .filter(({ from }) => !last || from <= last.time)
    .map((leg) => {
      const make = () =>
        followTrades(security, contract, leg.trades, day, { oneOf: leg.kind === 'pause' ? 16 : 1, last })
      return new Leg(leg.kind, leg.stretch, leg.from, make)
    })
}

/** The trade of the underlying that reaches the call price. */
function findCall({ underlying, kind, callPrice, called }: Contract): Trade | undefined {
  const { ladder } = underlying
  const isReached = (sum?: Sum) =>
    sum && (kind === 'bull' ? ladder.priceAt(sum.low) <= callPrice! : ladder.priceAt(sum.high) >= callPrice!)
  for (const { kind, trades } of legsOn(underlying, called!.day)) {
    if (kind === 'pause' || !isReached(trades.sum(0, trades.count))) continue
    let [before, count] = [0, trades.count]
    while (count - before > 1) {
      const middle = (before + count) >> 1
      if (isReached(trades.sum(0, middle))) count = middle
      else before = middle
    }
    return trades.list(count - 1, count)[0]
  }
  return undefined
}

/** The moment at which a contract is called, if that is on the day of this moment or before. */
export function calledAt({ contract, hours }: Security, time: number): number | undefined {
  const called = contract?.called
  return called && called.day <= hours.dayAt(time) ? findCall(contract)?.time : undefined
}

/** Tells whether a security is no longer traded: halted, expired or called. */
export function hasEnded(security: Security, time: number): boolean {
  const day = security.hours.dayAt(time)
  return day > security.lastDay || time >= (tapeOn(security, day).ends ?? Infinity)
}

const legsOn = (security: Security, day: Day) => tapeOn(security, day).legs

/** The price with which the day's prices are compared. */
export const preCloseOfDay = (security: Security, day: Day) => tapeOn(security, day).preClose

/**
 * The sum of a session's trades up to a moment, by default of the whole day. Nothing when there are none, and the
 * same object as long as there are no more.
 */
export function sumUntil(security: Security, day: Day, time = Infinity, session: Session = 'regular') {
  const { legs, sums } = tapeOn(security, day)
  const last = sums[session]
  if (last && time >= last.time && (time < last.next || last.next === Infinity)) return last.sum

  let { over, sumOver } = last && time >= last.time ? last : { over: 0, sumOver: undefined }
  let next = Infinity
  let latest: Sum | undefined
  for (let i = over; i < legs.length && next === Infinity; i++) {
    const leg = at(legs, i)
    if (leg.stretch.session !== session) continue
    const count = leg.countUntil(time)
    const sum = count ? leg.trades.sum(0, count) : undefined
    if (count && count === leg.trades.count) {
      sumOver = joinAll([sumOver, sum])
      over = i + 1
    } else {
      latest = sum
      next = count ? leg.trades.timeOf(count) : leg.from
    }
  }
  const sum = latest ? joinAll([sumOver, latest]) : sumOver
  const isSame = last && sum?.trades === last.sum?.trades
  sums[session] = { time, next, sum: isSame ? last.sum : sum, over, sumOver }
  return sums[session].sum
}

/** What was traded at the closing price only, on boards that go on with that. */
export const sumAfterClose = (security: Security, day: Day, time: number) =>
  legsOn(security, day)
    .find(({ kind }) => kind === 'fixed')
    ?.sumBetween(0, time)

/** The session whose trades are the newest: only US stocks trade outside the regular hours. */
export const sessionAt = ({ hours, market }: Security, time: number): Session =>
  (market === 'us' && hours.stretchAt(time)?.session) || 'regular'

/** Tells whether anything has traded since: grows with every trade, in whatever session it was. */
export function countTrades(security: Security, time: number): number {
  const session = sessionAt(security, time)
  const day = security.hours.dayAt(time, session)
  let count = day * 1e6
  for (const leg of legsOn(security, day)) count += leg.countUntil(time)
  return count
}

/** Some minutes of a day, from one minute on. */
/** What all trades of a day come to in the end. Quickly known: it tells which prices the day never reaches. */
export function sumOfDay(security: Security, day: Day, session: Session): Sum | undefined {
  const { legs, whole } = tapeOn(security, day)
  if (!(session in whole))
    whole[session] = joinAll(
      legs
        .filter(({ stretch }) => stretch.session === session)
        .map(({ trades }) => trades.sum(0, trades.count)),
    )
  return whole[session]
}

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
    const inTime = legs.filter(({ isLate }) => !isLate)
    const late = legs.filter(({ isLate }) => isLate)
    const sumBetween = (some: Leg[], from: number, to: number) =>
      joinAll(some.map((leg) => leg.sumBetween(from, Math.min(time, to - 1))))

    const length = size * MINUTE
    const lastBegins = size === 1 ? stretch.closes : stretch.closes - 1
    const passed = Math.floor((Math.min(since, lastBegins) - stretch.opens) / length)
    for (let minute = stretch.from + Math.max(0, passed) * size; minute < stretch.to; minute += size) {
      const begins = stretch.opens + (minute - stretch.from) * MINUTE
      if (begins > time) return slots
      slots.push({ stretch, minute, begins, sum: sumBetween(inTime, begins, begins + length) })
    }
    if (stretch.closes > time) return slots
    const afterwards = sumBetween(late, stretch.closes, Infinity)
    const last = slots.at(-1)!
    if (size === 1) slots.push({ stretch, minute: stretch.to, begins: stretch.closes, sum: afterwards })
    else if (afterwards) last.sum = last.sum ? join(last.sum, afterwards) : afterwards
  }
  return slots
}

export interface NumberedTrade extends Trade {
  /** Counted from 1 within the day. */
  number: number
  session: Session
  kind: LegKind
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
  const legs = legsOn(security, day)
    .filter(({ from }) => from <= time)
    .map((leg) => {
      const numbered = { leg, first }
      first += leg.trades.count
      return numbered
    })
  for (const { leg, first } of legs.reverse()) {
    const { stretch, kind } = leg
    if (!sessions.includes(stretch.session) || list.length >= count) continue
    const isClosing = isOver && kind === 'pause'
    const known = isClosing ? closingTrades(security, leg, time) : undefined
    const end = Math.min(known?.length ?? leg.countUntil(time), Math.max(0, before - first))
    const start = Math.max(0, end - count + list.length)
    const trades = known?.slice(start, end) ?? leg.trades.list(start, end)
    const { session } = stretch
    const told = isClosing ? 'closing' : kind
    // Thousands at once: written out, this is much faster than a spread.
    for (let i = trades.length - 1; i >= 0; i--) {
      const { index, time, price, volume, direction } = at(trades, i)
      list.push({ index, time, price, volume, direction, number: first + index, session, kind: told })
    }
  }
  return list
}

/** As few trades as tell the highest, the lowest and the last price of a pause, and all that was traded in it. */
function closingTrades({ ladder }: Security, leg: Leg, time: number): Trade[] {
  const count = leg.countUntil(time)
  const sum = leg.trades.sum(0, count)
  const steps = sum && ladder.stepsBetween(sum.low, sum.high)
  const { closes } = leg.stretch
  if (!steps || count < 8) return leg.trades.list(0, count).map((trade) => ({ ...trade, time: closes }))

  const { high, low, close, volume, amount } = sum
  const rest = volume - 3
  const worth = (amount - steps.from * volume) / steps.value - high - low - close
  const price = Math.floor(worth / rest)
  const above = worth - price * rest
  const told: [price: number, volume: number][] = [
    [high, 1],
    [low, 1],
    [price + 1, above],
    [price, rest - above],
    [close, 1],
  ]
  return told
    .filter(([, volume]) => volume)
    .map(([price, volume], index) => ({ index, time: closes, price, volume, direction: 0 }))
}
