/** Stock Connect: what Hong Kong and the mainland trade of each other's stocks, as a part of all trading in them. */
import { chance, seedOf, throwDice } from './chance'
import type { Day } from './exchanges'
import { tradingOn } from './history'
import { readQuote } from './quote'
import type { Security } from './security'

export const linkRules = {
  /** Share of a stock's trading that comes through the link, and the most that may be bought net in a day. */
  HKSCSH: { market: 'sh', list: 'SHHK_ALL', share: 0.07, quota: 52e9 },
  HKSCSZ: { market: 'sz', list: 'SZHK_ALL', share: 0.08, quota: 52e9 },
  SHSCHK: { market: 'hk', list: 'HKSH_ALL', share: 0.12, quota: 42e9 },
  SZSCHK: { market: 'hk', list: 'HKSZ_ALL', share: 0.09, quota: 42e9 },
} as const

export type ConnectLink = keyof typeof linkRules

/** In money. */
export interface LinkTrades {
  bought: number
  sold: number
}

/** All trading in a stock on a day, at its last price. */
function tradesOn(security: Security, day: Day, time: number) {
  const { hours, ladder, lot } = security
  if (day === hours.dayAt(time)) {
    const { sum } = readQuote(security, time)
    return { bought: (sum?.boughtAmount ?? 0) * lot, sold: (sum?.soldAmount ?? 0) * lot }
  }
  const whole = tradingOn(security, day)?.whole
  const price = whole ? ladder.priceAt(whole.close) * lot : 0
  return { bought: (whole?.bought ?? 0) * price, sold: (whole?.sold ?? 0) * price }
}

/** What comes through a link on a day, up to a moment. */
export function tradesThrough(link: ConnectLink, security: Security, day: Day, time: number): LinkTrades {
  const { bought, sold } = tradesOn(security, day, time)
  const dice = throwDice(security.seed ^ seedOf(link), day)
  const shareOf = (luck: number) =>
    (linkRules[link].share * (0.5 + chance(dice, luck))) / 10 ** security.priceBase
  return { bought: bought * shareOf(1), sold: sold * shareOf(2) }
}
