/** Stock Connect: what Hong Kong and the mainland trade of each other's stocks, as a part of all trading in them. */
import { partOfDay } from './activity'
import { connectHolding } from './custody'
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

/** Worth of all trading in a stock on a day up to a moment, in its price units, and its last price. */
function turnoverOn(security: Security, day: Day, time: number) {
  if (day === security.hours.dayAt(time)) {
    const { bar, price } = readQuote(security, time)
    return { price, amount: bar?.amount ?? 0 }
  }
  const whole = tradingOn(security, day)?.whole
  const price = whole ? security.ladder.priceAt(whole.close) : 0
  return { price, amount: whole ? (whole.bought + whole.sold) * security.lot * price : 0 }
}

/** What comes through a link on a day, up to a moment. What is bought net joins the shares held through the links. */
export function tradesThrough(link: ConnectLink, security: Security, day: Day, time: number): LinkTrades {
  const { market, share } = linkRules[link]
  const both = Object.values(linkRules).reduce((sum, one) => sum + (one.market === market ? one.share : 0), 0)
  const { price, amount } = turnoverOn(security, day, time)
  const added = connectHolding(security, day)! - connectHolding(security, day - 1)!
  const net = added * partOfDay(security, day, time) * price * (share / both)
  const turnover = Math.max(amount * share, 1.5 * Math.abs(net))
  const unit = 2 * 10 ** security.priceBase
  return { bought: (turnover + net) / unit, sold: (turnover - net) / unit }
}
