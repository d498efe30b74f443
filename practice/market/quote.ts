import type { Day, Session } from './exchanges'
import type { Sum } from './run'
import type { Security } from './security'
import { preCloseOfDay, sumUntil } from './tape'

/** A sum of trades as quotes show it: prices and amounts scaled by the security's `priceBase`. */
export interface Bar {
  open: number
  high: number
  low: number
  close: number
  /** Shares. */
  volume: number
  amount: number
}

export const barOf = ({ ladder, lot }: Security, { open, high, low, close, volume, amount }: Sum): Bar => ({
  open: ladder.priceAt(open),
  high: ladder.priceAt(high),
  low: ladder.priceAt(low),
  close: ladder.priceAt(close),
  volume: volume * lot,
  amount: amount * lot,
})

/** How a security's day stands at a moment. */
export interface Quote {
  day: Day
  preClose: number
  /** The last price; before the day's first trade that of the day before. */
  price: number
  /** Nothing before the day's first trade. */
  sum?: Sum
  bar?: Bar
}

const lastQuotes = new WeakMap<Security, Quote>()

export function readQuote(security: Security, time: number): Quote {
  const day = security.hours.dayAt(time)
  const sum = sumUntil(security, day, time)
  const last = lastQuotes.get(security)
  if (last?.day === day && last.sum === sum) return last
  const preClose = preCloseOfDay(security, day)
  const bar = sum && barOf(security, sum)
  const quote = { day, preClose, price: bar?.close ?? preClose, sum, bar }
  lastQuotes.set(security, quote)
  return quote
}

/** What has traded before or after the regular hours of the day, while that goes on. */
export function readExtendedBar(security: Security, time: number): Bar | undefined {
  const session: Session | undefined = security.hours.stretchAt(time)?.session
  if (!session || session === 'regular') return undefined
  const sum = sumUntil(security, security.hours.dayAt(time, session), time, session)
  return sum && barOf(security, sum)
}
