/** Warrants on the busiest stocks. They come and go with the seasons. */
import type { Text } from '../../src/core/texts/texts'
import { chance, seedOf } from './chance'
import { stockVenues } from './companies'
import { valueContract, type Contract } from './contract'
import { dateNumber, dateOf, type Day } from './exchanges'
import { closeOn } from './history'
import { foreignName } from './names'
import { createSecurity, type Security } from './security'

/**
 * The ids count from 1, so an issuer stands at position id - 1, which is how nameOf finds it
 * again.
 */
export const issuers: { id: number; name: Text }[] = Array.from({ length: 12 }, (_, i) => ({
  id: i + 1,
  name: foreignName(9100 + i),
}))

type Kind = Contract['kind']

/**
 * The order within each entry is that of the three names that nameOf puts together.
 */
const words: Record<Kind, Text> = {
  call: ['购', '購', 'Call'],
  put: ['沽', '沽', 'Put'],
  bull: ['牛', '牛', 'Bull'],
  bear: ['熊', '熊', 'Bear'],
  inline: ['界', '界', 'Inline'],
}

/** What is issued on each underlying: kind, number, code of the first one, detailed kind. */
const offers: Record<'hk' | 'sg', ['call' | 'put' | 'inline', number, string, number][]> = {
  hk: [
    ['call', 14, '13000', 50102],
    ['put', 8, '16000', 50102],
    ['inline', 3, '47000', 50104],
  ],
  sg: [
    ['call', 5, '7000', 50501],
    ['put', 3, '8000', 50501],
  ],
}

/** So many trading days. */
const SEASON = 60

/**
 * Terms are drawn from seeds and from prices at the season's bounds, not from today's price, so
 * each day of a season leads to the same contracts.
 */
export function createWarrants(market: 'hk' | 'sg', underlyings: Security[], today: Day): Security[] {
  // With today at 1234 the season is 1200, and the one before began at 1140.
  const season = Math.floor(today / SEASON) * SEASON
  const venue = market === 'hk' ? stockVenues.hkMain : stockVenues.sgMain
  return underlyings.flatMap((underlying, place) => {
    const priceOn = (day: Day) => underlying.ladder.priceAt(closeOn(underlying, day))
    const prices = { before: priceOn(season - SEASON), price: priceOn(season) }
    return offers[market].flatMap(([kind, count, firstCode, type3]) =>
      Array.from({ length: count }, (_, i) => {
        // Each underlying has a block of codes: the fourth call on the third one in Hong Kong is
        // 13000 + 2 * 14 + 3 = 13031. The symbol also seeds the terms, so another order of
        // underlyings changes the contracts.
        const symbol = String(Number(firstCode) + place * count + i)
        const contract = createContract(underlying, kind, seedOf(market + symbol), season, prices)
        // Expiry is at least 70 days after the season began, so even the shortest contract, whose
        // last day is 4 earlier, outlasts the season.
        return createSecurity(
          market,
          symbol,
          nameOf(contract),
          { ...venue, type3 },
          {
            contract,
            lot: [1000, 2000, 5000, 10_000][seedOf(symbol) % 4],
            issuedShares: 4e8,
            turnover: market === 'hk' ? turnoverOn(underlying, symbol) : 2e6,
            firstDay: season - SEASON,
            lastDay: contract.expiry - 4,
          },
        )
      }),
    )
  })
}

/** The more is traded of a stock, the more of its contracts. */
export const turnoverOn = (underlying: Security, symbol: string) =>
  Math.min(0.003 * underlying.turnover, 1.5e8) * (0.3 + 1.4 * chance(seedOf(symbol), 5))

/** The prices are those at the beginning of the last season and of this one. */
function createContract(
  underlying: Security,
  kind: 'call' | 'put' | 'inline',
  seed: number,
  season: Day,
  { before, price }: { before: number; price: number },
): Contract {
  const luck = chance(seed, 1)
  // With luck at 0.5 and both prices at 1000, a call gets 1150, a put 850 and an inline 1000.
  // Calls and puts start from the older price, as they are listed since then.
  const strike = Math.round(
    {
      call: before * (0.95 + 0.4 * luck),
      put: before * (1.05 - 0.4 * luck),
      inline: price * (0.9 + 0.2 * luck),
    }[kind],
  )
  // A draw of 0.5 gives 0.12, which puts the limits around a strike of 1000 at 880 and 1120.
  const width = 0.06 + 0.12 * chance(seed, 4)
  const limits = { floor: Math.round(strike * (1 - width)), ceiling: Math.round(strike * (1 + width)) }
  const expiry = season + SEASON + 10 + Math.floor(240 * chance(seed, 2))
  const terms = { underlying, kind, strike, expiry }
  // Only an inline contract carries limits, and its ratio stays 1; the others get theirs from the
  // price at the season's start.
  return kind === 'inline'
    ? { ...terms, ...issueOf(underlying, seed), limits, ratio: 1 }
    : withRatio({ ...terms, ...issueOf(underlying, seed) }, price, season)
}

export const issueOf = ({ swing }: Security, seed: number) => ({
  issuer: 1 + (seed % issuers.length),
  volatility: swing * 16 * (1.1 + 0.4 * chance(seed, 3)),
})

/** So many contracts go with a share that each costs some cents. */
export function withRatio(terms: Omit<Contract, 'ratio'>, price: number, day: Day): Contract {
  // Valued one to one first, as the ratio is still to be found.
  const { value } = valueContract({ ...terms, ratio: 1 }, price, day)
  // The list must ascend, since the first fit wins: a value of 12 gives 2.4 at 5, 1.2 at 10 and
  // 0.24 at 50, so 50 is taken.
  const ratio = [1, 5, 10, 50, 100, 500, 1000, 5000, 10_000].find((ratio) => value / ratio < 0.5) ?? 50_000
  return { ...terms, ratio }
}

/**
 * Needs an issuer id. Names can coincide when underlying, issuer, kind and month do; the symbol
 * tells such contracts apart.
 */
export function nameOf({ underlying, kind, expiry, issuer: id }: Contract): Text {
  const issuer = issuers[id! - 1]!
  const month = String(dateNumber(dateOf(expiry))).slice(2, 6)
  const word = words[kind]
  return [
    `${underlying.name[0].slice(0, 4)}${issuer.name[0].slice(0, 2)}${month}${word[0]}`,
    `${underlying.name[1]!.slice(0, 4)}${issuer.name[1]!.slice(0, 2)}${month}${word[1]}`,
    `${issuer.name[2]!.slice(0, 2).toUpperCase()}-${underlying.name[2]!.split(' ')[0]} ${word[2]} ${month}`,
  ]
}
