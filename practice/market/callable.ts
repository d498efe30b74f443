/**
 * Bull and bear contracts. New ones are listed all the time, around the price of their underlying, and each ends as
 * soon as that touches its call price: many within days. Their codes come again when their time is over.
 */
import { chance, seedOf, throwDice } from './chance'
import { stockVenues } from './companies'
import type { Call } from './contract'
import type { Day } from './exchanges'
import { closeOn, tradingOn } from './history'
import { createSecurity, isCalculated, type Security } from './security'
import { issueOf, nameOf, turnoverOn, withRatio } from './warrants'

/** Trading days until a contract ends by itself. */
const LIFE = 60

type Offer = [kind: 'bull' | 'bear', count: number, firstCode: number]

/** What is issued within one life on each underlying. There are many more on the index. */
const offers: Offer[] = [
  ['bull', 12, 50_000],
  ['bear', 12, 55_000],
]
const indexOffers: Offer[] = [
  ['bull', 240, 60_000],
  ['bear', 240, 65_000],
]

/** Tells the contracts whose codes are taken on a day: those that are traded, and those that have ended lately. */
export function createCallables(underlyings: Security[]) {
  const known = new Map<string, Security>()

  return (today: Day): Security[] =>
    underlyings.flatMap((underlying, place) =>
      (isCalculated(underlying) ? indexOffers : offers).flatMap(([kind, count, firstCode]) => {
        const newest = Math.floor((today * count) / LIFE)
        return Array.from({ length: count }, (_, back) => {
          const issue = newest - back
          const symbol = String(firstCode + place * count + (issue % count))
          const firstDay = Math.ceil((issue * LIFE) / count)
          const last = known.get(symbol)
          if (last?.firstDay === firstDay) return last
          const security = createCallable(underlying, kind, symbol, firstDay)
          known.set(symbol, security)
          return security
        })
      }),
    )
}

function createCallable(
  underlying: Security,
  kind: 'bull' | 'bear',
  symbol: string,
  firstDay: Day,
): Security {
  const seed = throwDice(seedOf(`hk${symbol}`), firstDay)
  const sign = kind === 'bull' ? 1 : -1
  const price = underlying.ladder.priceAt(closeOn(underlying, firstDay - 1))
  // In days of usual size.
  const distance = underlying.swing * (0.7 + 9 * chance(seed, 1) ** 1.5)
  const callPrice = Math.round(price * (1 - sign * distance))
  const expiry = firstDay + LIFE - 1
  const contract = withRatio(
    {
      ...{ underlying, kind, callPrice, expiry, ...issueOf(underlying, seed) },
      strike: Math.round(callPrice * (1 - sign * 0.01)),
      called: findCall(underlying, sign, callPrice, firstDay, expiry - 1),
    },
    price,
    firstDay,
  )
  return createSecurity(
    'hk',
    symbol,
    nameOf(contract),
    { ...stockVenues.hkMain, type3: 50103 },
    {
      contract,
      lot: [1000, 2000, 5000, 10_000][seed % 4],
      issuedShares: 4e8,
      turnover: turnoverOn(underlying, symbol),
      firstDay,
      lastDay: contract.called?.day ?? expiry - 1,
    },
  )
}

/** Only the exchange's own hours count, not what the practice market trades in the pauses. */
function findCall(
  underlying: Security,
  sign: number,
  callPrice: number,
  from: Day,
  to: Day,
): Call | undefined {
  for (let day = from; day <= to; day++) {
    const range = rangeOn(underlying, day)
    const furthest = range && (sign > 0 ? range.low : range.high)
    if (furthest && sign * (underlying.ladder.priceAt(furthest) - callPrice) <= 0) return { day, furthest }
  }
  return undefined
}

type Range = Pick<NonNullable<ReturnType<typeof tradingOn>>['whole'], 'high' | 'low'>

const ranges = new WeakMap<Security, Map<Day, Range | undefined>>()

function rangeOn(security: Security, day: Day): Range | undefined {
  const known = ranges.get(security) ?? new Map<Day, Range | undefined>()
  ranges.set(security, known)
  if (!known.has(day)) known.set(day, tradingOn(security, day)?.whole)
  return known.get(day)
}
