/*
 * Collects the trades of one security in a stretch of time while reading as little of the tape as
 * it can. The caller's `isWanted` sees the high and low of a whole session first, then of each
 * minute, and only minutes that pass are read trade by trade. The pages come back newest first, so
 * a last sort restores the order.
 */
import type { Day, Session } from '../../market/exchanges'
import type { Security } from '../../market/market'
import type { Sum } from '../../market/run'
import { slotsUntil, sumOfDay, tradesBack, type NumberedTrade } from '../../market/tape'
import { figuresDayAt } from './hours'

const MINUTE = 60_000
const CHUNK = 64

type Prices = Pick<Sum, 'high' | 'low'>

/**
 * The market's trades after one moment and up to another, in the order of time, from all minutes whose prices
 * are wanted. Prices are numbers on the security's ladder.
 */
export function tradesBetween(
  security: Security,
  from: number,
  to: number,
  sessions: Session[],
  isWanted: (prices: Prices) => boolean,
): NumberedTrade[] {
  const trades: NumberedTrade[] = []
  for (let day = figuresDayAt(security, from); day <= figuresDayAt(security, to); day++)
    for (const session of sessions) {
      const whole = sumOfDay(security, day, session)
      if (!whole || !isWanted(whole)) continue
      const slots = slotsUntil(security, day, to, { session, since: from })
      for (const { begins, stretch, sum } of slots) {
        if (!sum || !isWanted(sum)) continue
        // `from` is left out and `to` is included, hence the start one millisecond early. The slot
        // that begins at the close runs on to `to`.
        const ends = begins === stretch.closes ? to : Math.min(to, begins + MINUTE - 1)
        trades.push(...tradesOf(security, day, session, Math.max(from, begins - 1), ends))
      }
    }
  return trades.sort((a, b) => a.time - b.time || a.number - b.number)
}

function tradesOf(security: Security, day: Day, session: Session, from: number, to: number) {
  const trades: NumberedTrade[] = []
  for (let before: number | undefined; ;) {
    const chunk = tradesBack(security, day, to, CHUNK, { sessions: [session], before })
    const news = chunk.filter(({ time }) => time > from)
    trades.push(...news)
    // Fewer than 64 trades after `from` means that the page has reached the start.
    if (news.length < CHUNK) return trades
    before = chunk.at(-1)!.number
  }
}
