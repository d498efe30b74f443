/** Warrants, and bull and bear contracts, on the busiest stocks. They come and go with the seasons. */
import type { Text } from '../../src/core/texts'
import { chance, seedOf } from './chance'
import { stockVenues } from './companies'
import { valueContract, type Contract } from './contract'
import { dateNumber, dateOf, type Day } from './exchanges'
import { closeOn } from './history'
import { foreignName } from './names'
import { createSecurity, isCalculated, type Security } from './security'

export const issuers: { id: number; name: Text }[] = Array.from({ length: 12 }, (_, i) => ({
  id: i + 1,
  name: foreignName(9100 + i),
}))

type Kind = Contract['kind']

const words: Record<Kind, Text> = {
  call: ['购', '購', 'Call'],
  put: ['沽', '沽', 'Put'],
  bull: ['牛', '牛', 'Bull'],
  bear: ['熊', '熊', 'Bear'],
  inline: ['界', '界', 'Inline'],
}

/** What is issued on each underlying: kind, number, code of the first one, detailed kind. */
const offers: Record<'hk' | 'sg', [Kind, number, string, number][]> = {
  hk: [
    ['call', 14, '13000', 50102],
    ['put', 8, '16000', 50102],
    ['bull', 12, '50000', 50103],
    ['bear', 10, '55000', 50103],
    ['inline', 3, '47000', 50104],
  ],
  sg: [
    ['call', 5, '7000', 50501],
    ['put', 3, '8000', 50501],
  ],
}

/** There are many more on the index. */
const indexOffers: typeof offers.hk = [
  ['bull', 60, '60000', 50103],
  ['bear', 60, '65000', 50103],
]

/** So many trading days. */
const SEASON = 60

export function createWarrants(market: 'hk' | 'sg', underlyings: Security[], today: Day): Security[] {
  const season = Math.floor(today / SEASON) * SEASON
  const venue = market === 'hk' ? stockVenues.hkMain : stockVenues.sgMain
  return underlyings.flatMap((underlying, place) => {
    const prices = Array.from({ length: 2 * SEASON }, (_, i) =>
      underlying.ladder.priceAt(closeOn(underlying, season - SEASON + i)),
    )
    const ownOffers = isCalculated(underlying) ? indexOffers : []
    return [...offers[market], ...ownOffers].flatMap(([kind, count, firstCode, type3]) =>
      Array.from({ length: count }, (_, i) => {
        const symbol = String(Number(firstCode) + place * count + i)
        const contract = createContract(underlying, kind, seedOf(market + symbol), season, prices)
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
const turnoverOn = (underlying: Security, symbol: string) =>
  Math.min(0.003 * underlying.turnover, 1.5e8) * (0.3 + 1.4 * chance(seedOf(symbol), 5))

/** The prices are those of the last season and of this one, in which no contract is ended by the market. */
function createContract(
  underlying: Security,
  kind: Kind,
  seed: number,
  season: Day,
  prices: number[],
): Contract {
  const luck = chance(seed, 1)
  const distance = 0.03 + 0.25 * luck
  const strike = {
    call: prices[0] * (0.95 + 0.4 * luck),
    put: prices[0] * (1.05 - 0.4 * luck),
    bull: Math.min(...prices) * (1 - distance) * 0.985,
    bear: Math.max(...prices) * (1 + distance) * 1.015,
    inline: prices[SEASON] * (0.9 + 0.2 * luck),
  }[kind]
  const callPrice = kind === 'bull' ? strike / 0.985 : kind === 'bear' ? strike / 1.015 : undefined
  const width = 0.06 + 0.12 * chance(seed, 4)
  const limits = { floor: Math.round(strike * (1 - width)), ceiling: Math.round(strike * (1 + width)) }

  const contract = {
    underlying,
    kind,
    strike: Math.round(strike),
    callPrice: callPrice && Math.round(callPrice),
    ...(kind === 'inline' && { limits }),
    ratio: 1,
    issuer: 1 + (seed % issuers.length),
    expiry: season + SEASON + 10 + Math.floor(240 * chance(seed, 2)),
    volatility: underlying.swing * 16 * (1.1 + 0.4 * chance(seed, 3)),
  }
  if (kind === 'inline') return contract
  // So many contracts to a share that each costs some cents.
  const { value } = valueContract(contract, prices[SEASON], season)
  const ratio = [1, 5, 10, 50, 100, 500, 1000, 5000, 10_000].find((ratio) => value / ratio < 0.5) ?? 50_000
  return { ...contract, ratio }
}

function nameOf({ underlying, kind, expiry, issuer: id }: Contract): Text {
  const issuer = issuers[id! - 1]
  const month = String(dateNumber(dateOf(expiry))).slice(2, 6)
  const word = words[kind]
  return [
    `${underlying.name[0].slice(0, 4)}${issuer.name[0].slice(0, 2)}${month}${word[0]}`,
    `${underlying.name[1]!.slice(0, 4)}${issuer.name[1]!.slice(0, 2)}${month}${word[1]}`,
    `${issuer.name[2]!.slice(0, 2).toUpperCase()}-${underlying.name[2]!.split(' ')[0]} ${word[2]} ${month}`,
  ]
}
