/*
 * Tells of sudden moves in prices. The request decides which stocks are meant: the members of a
 * leading list, the stocks that it names, or those that the user holds. For these, the day's
 * trades are read in slots of five minutes, and a slot whose change is large for the stock becomes
 * a signal. The signals of all stocks are then merged, newest first, and handed out in pages.
 */
import type { Text } from '../../src/core/texts/texts'
import type { SignalEntry } from '../../src/net/calls/signalList'
import type { Broker } from '../broker/broker'
import type { Security } from '../market/market'
import { barOf, type Bar } from '../market/quote'
import { slotsUntil } from '../market/tape'
import { languageOf, textIn, type Call, type Service } from '../service'
import type { QuoteDesk } from './desk'

/** Minutes in which a price must have moved. */
const SIZE = 5

interface Signal {
  security: Security
  time: number
  /** Change in percent. */
  change: number
  bar: Bar
}

/** Whose signals stand for a market. */
const leaders: [code: string, list: string][] = [
  ['hk', 'HSI'],
  ['us', '.OEX'],
  ['hs', '399006'],
]

const names: Record<1 | -1, Text> = {
  1: ['快速上涨', '快速上漲', 'Rapid Rise'],
  [-1]: ['快速下跌', '快速下跌', 'Rapid Fall'],
}

/** The times of the day at which a stock has moved much more than it usually does. */
function signalsOf(security: Security, time: number): Signal[] {
  const { hours, swing } = security
  return slotsUntil(security, hours.dayAt(time), time, { size: SIZE }).flatMap(({ begins, sum }) => {
    const ends = begins + SIZE * 60_000
    // A slot without trades has no bar. One that is still running is left out as well, since its
    // change is not final.
    if (!sum || ends > time) return []
    const bar = barOf(security, sum)
    // From the slot's open to its close: 10000 to 10200 is 2 percent.
    const change = (100 * (bar.close - bar.open)) / bar.open
    // The limit grows with the stock's own swing: at a swing of 0.05 it is 1.5 percent, so a move
    // of 2 percent counts, up or down.
    return Math.abs(change) > 30 * swing ? [{ security, time: ends, change, bar }] : []
  })
}

export function signals({ market }: QuoteDesk, broker: Broker): Service {
  const known = new Map<Security, { slot: number; list: Signal[] }>()

  /** Read once in a slot. */
  function read(security: Security): Signal[] {
    const time = market.now()
    // The number of the five minutes that the market's clock is in. It is compared for equality,
    // so a clock set back to an earlier slot leads to a new reading too.
    const slot = Math.floor(time / (SIZE * 60_000))
    const last = known.get(security)
    if (last?.slot === slot) return last.list
    const list = signalsOf(security, time)
    known.set(security, { slot, list })
    return list
  }

  /** In the fund account that the user has logged in to. The hosted edition does not name it here: the first one. */
  function held({ authorization, 'x-quotestoken': quoteToken }: Call['headers']): Security[] {
    const session = broker.sessions.read(authorization)
    const { user } = session ?? broker.quoteRights.read(quoteToken) ?? {}
    const account = session?.account ?? user?.clients[0]?.accounts[0]
    if (!account) return []
    const holdings = [...broker.trading.bookOf(account).holdings.values()]
    // Holdings can remain in the book with a quantity of 0, and those are passed over.
    return holdings.filter(({ quantity }) => quantity).map(({ security }) => security)
  }

  function followed({ params: { type, subType, stockList }, headers }: Call): Security[] {
    // Types 0 to 2 pick a market's leading list. Another type leaves leader undefined, and subType
    // then decides.
    const leader = leaders[Number(type)]
    if (leader) {
      const [code, list] = leader
      return market.listOf(code, list)!
    }
    if (Number(subType) !== 5) return held(headers)
    // An id is two letters of market and then the symbol, as in "hk00700". One that finds nothing
    // adds nothing to the list.
    return ((stockList ?? []) as string[]).flatMap((id) => market.find(id.slice(0, 2), id.slice(2)) ?? [])
  }

  return {
    'POST /quotes-smart/api/v2/signal/list': (call) => {
      const { params } = call
      const language = languageOf(call.headers)
      const list = followed(call)
        .flatMap(read)
        .sort((a, b) => b.time - a.time || (a.security.id < b.security.id ? -1 : 1))
        .map(({ security, time, change, bar }): SignalEntry => {
          const color = change > 0 ? 1 : -1
          return {
            stockCode: security.id,
            stockName: textIn(security.name, language),
            signalName: textIn(names[color], language),
            color,
            describe: JSON.stringify({
              change: `${change.toFixed(2)}%`,
              price: (bar.close / 10 ** security.priceBase).toFixed(3),
            }),
            strSeqNum: `${time}-${security.id}`,
            unixTime: time,
          }
        })
      // The client sends the strSeqNum of the last signal it has. When that is missing or unknown,
      // findIndex gives -1, and the page starts at 0, with the newest. Sorting equal times by id
      // above keeps this place steady between calls.
      const start = list.findIndex(({ strSeqNum }) => strSeqNum === params.strSeqNum) + 1
      return { list: list.slice(start, start + Number(params.count ?? 20)) }
    },
  }
}
