/** All that is listed, in the sizes of the real markets and under codes as the exchanges form them. */
import { at } from '../../src/core/at'
import type { Text } from '../../src/core/texts/texts'
import { createBenchmarks, SINGAPORE_INDUSTRIES } from './benchmarks'
import { chance, throwDice } from './chance'
import { familiarCodes, letterCodes, numberCodes } from './codes'
import { createStock, stockVenues, type Company } from './companies'
import type { Day } from './exchanges'
import { chineseName, foreignName, joinNames } from './names'
import { industries, industrySymbol } from './sectors'
import { RECEIPT, type StockMarket, type Security, type Venue } from './security'
import { createWarrants } from './warrants'

/** By id: market and symbol in one. */
export type Listings = Map<string, Security>

type Identity = Pick<Company, 'name' | 'sector'>

export function createListings(today: Day): Listings {
  const listings: Listings = new Map(createBenchmarks().map((security) => [security.id, security]))

  /** Lists companies in the order of size. `largest` tells where the first one stands in its market. */
  function list(market: StockMarket, venue: Venue, codes: string[], companies: Identity[], largest = 0) {
    return codes.map((code, place) => {
      // The first gets `largest` and the last stays just below 1: with 0.6 and 360 codes, place
      // 180 gets 0.6 + 0.4 * 180 / 360 = 0.8. The codes set the count, so `companies` may be
      // longer but not shorter.
      const rank = largest + ((1 - largest) * place) / codes.length
      const stock = createStock(market, code, venue, { ...companies[place]!, rank })
      listings.set(stock.id, stock)
      return stock
    })
  }

  const { hkMain, hkGem, shMain, shStar, szMain, szChiNext, sgMain, sgCatalist, us } = stockVenues
  const chinese = inventCompanies(chineseName, 8000)
  // Takes companies out of the list, so that none is used twice and the order of the calls decides
  // who goes where. The six calls use 7630 of the 8000.
  const next = (count: number) => chinese.splice(0, count)

  const hk = list(
    'hk',
    hkMain,
    numberCodes(2240, familiarCodes.hk, [18, 2799], [6000, 6999], [9600, 9999]),
    next(2240),
  )
  list('hk', hkGem, numberCodes(360, [], [8001, 8700]), next(360), 0.6)
  const sh = list(
    'sh',
    shMain,
    numberCodes(1700, familiarCodes.sh, [600_000, 601_999], [603_000, 605_599]),
    next(1700),
  )
  list('sh', shStar, numberCodes(580, [], [688_001, 688_999]), next(580), 0.1)
  const sz = list('sz', szMain, numberCodes(1450, familiarCodes.sz, [1, 1400], [2001, 3040]), next(1450))
  list('sz', szChiNext, numberCodes(1300, [], [300_001, 301_600]), next(1300), 0.1)

  const american = inventCompanies(foreignName, 6000)
  const inUs = list('us', us, letterCodes(american, familiarCodes.us), american)
  const singaporean = inventCompanies(foreignName, 590, SINGAPORE_INDUSTRIES)
  const sgCodes = letterCodes(singaporean, familiarCodes.sg)
  const sg = list('sg', sgMain, sgCodes.slice(0, 400), singaporean)
  list('sg', sgCatalist, sgCodes.slice(400), singaporean.slice(400), 0.5)

  // Some of Hong Kong's large companies are listed elsewhere too: as A shares or by receipts in the US.
  for (let i = 0; i < 60; i++)
    for (const [share, original] of [
      [at(sh, i), at(hk, 3 * i + 1)],
      [at(sz, i), at(hk, 3 * i + 2)],
    ] as const) {
      // Fate and sector come from the original, but the mood stays that of the share's own market,
      // so the two go alike without being equal.
      goWith(share, original, 0.092 * (1 + chance(share.seed, 20)))
      share.twin = original
      original.twin = share
    }
  for (let i = 0; i < 40; i++) {
    // Places 0, 3, 6 and so on; the A shares took those between, so no company has both a twin and
    // a receipt.
    const [receipt, original] = [at(inUs, 100 + i), at(hk, 3 * i)]
    // The smallest bundle worth more than 80,000 in the original's units: at a price of 9000 that
    // is 10 shares. At 800 or less none is enough, and it takes 200.
    const shares = [1, 2, 5, 10, 20, 50, 100].find((shares) => shares * original.price > 80_000) ?? 200
    goWith(receipt, original, (shares / 7.8 / 1000) * 10 ** receipt.priceBase)
    // With this type3, tendencyOf uses Hong Kong's mood instead of that of the US. Together with
    // the same fate, sector and swing, this keeps the receipt moving with its original.
    Object.assign(receipt, { follows: original.follows, type3: RECEIPT })
    receipt.receipt = { other: original, shares }
    original.receipt = { other: receipt, shares }
  }

  const forWarrants = { hk: [listings.get('hkHSI')!, ...hk.slice(0, 60)], sg: sg.slice(0, 10) }
  for (const market of ['hk', 'sg'] as const)
    for (const warrant of createWarrants(market, forWarrants[market], today))
      listings.set(warrant.id, warrant)
  return listings
}

/** Companies that nobody has heard of before. */
export function inventNewcomers(listings: Listings): Identity[] {
  const known = new Set([...listings.values()].map(({ name }) => name[2]))
  // Another count gives another seed, and so other industries for the same numbers. Names already
  // listed fall out, so fewer than 5000 may be left.
  return inventCompanies(chineseName, 5000).filter(({ name }) => !known.has(name[2]))
}

/** Makes a stock that of a company which is listed elsewhere. */
function goWith(stock: Security, original: Security, rate: number) {
  const { name, sector, fate, price, swing, dividend } = original
  // Changes the stock in place, so its entry in the listings changes too. Seed, ladder and daily
  // limit remain its own.
  Object.assign(stock, { name, sector, fate, swing, dividend })
  Object.assign(stock, { price: Math.round(price * rate), split: undefined })
}

/** So many companies, no two of the same name. */
function inventCompanies(nameOf: (which: number) => Text, count: number, industryCount = industries.length) {
  const seed = throwDice(count, 0)
  const companies = new Map<string, Identity>()
  // A name met again replaces its entry without adding one, so `which` can run past `count`. The
  // Map keeps the order of first entry, which `list` then reads as the order of size.
  for (let which = 0; companies.size < count; which++) {
    const industry = throwDice(seed, which) % industryCount
    const name = joinNames(nameOf(which), industries[industry]!.word)
    companies.set(name[2]!, { name, sector: industrySymbol(industry) })
  }
  return [...companies.values()]
}
