import type { Day, Session } from './exchanges'
import type { Sum } from './run'
import { multiplierOf, type Security } from './security'
import { preCloseOfDay, sumAfterClose, sumUntil } from './tape'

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

export const barOf = (
  { market, ladder, lot, sharesBehind }: Security,
  { open, high, low, close, volume, amount }: Sum,
): Bar => ({
  open: ladder.priceAt(open),
  high: ladder.priceAt(high),
  low: ladder.priceAt(low),
  close: ladder.priceAt(close),
  volume: volume * lot * sharesBehind,
  amount: amount * lot * multiplierOf({ market }),
})

/** Scaled as the price is. */
export const averagePrice = (
  { market, sharesBehind }: Security,
  { amount, volume, close }: Pick<Bar, 'amount' | 'volume' | 'close'>,
) => (volume ? Math.round(((amount / volume) * sharesBehind) / multiplierOf({ market })) : close)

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

/** What has traded at the closing price after the end of trading. Nothing on boards without that. */
export function readAfterClose(
  security: Security,
  day: Day,
  time: number,
): Pick<Bar, 'volume' | 'amount'> | undefined {
  if (!security.hours.stretches(day).some(({ fixedFrom }) => fixedFrom)) return undefined
  const sum = sumAfterClose(security, day, time)
  return sum ? barOf(security, sum) : { volume: 0, amount: 0 }
}

/** What has traded before or after the regular hours of the day, while that goes on. */
export function readExtendedBar(security: Security, time: number): Bar | undefined {
  const session: Session | undefined = security.hours.stretchAt(time)?.session
  if (!session || session === 'regular') return undefined
  const sum = sumUntil(security, security.hours.dayAt(time, session), time, session)
  return sum && barOf(security, sum)
}
