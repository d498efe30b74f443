/** The lists that can be ranked, by the codes that clients use. */
import { throwDice } from './chance'
import type { Day } from './exchanges'
import { connectLinks, isGrey, marginRatio, shortSelling } from './permissions'
import { fundGroups, fundGroupSymbol, industrySymbol } from './sectors'
import type { Security } from './security'

type Test = (security: Security) => boolean

const isStock: Test = (one) => one.type3 < 20_000 && !isGrey(one)
const isFund: Test = ({ type3 }) => type3 === 20102
const isOnBoard =
  (board: number): Test =>
  (one) =>
    isStock(one) && one.board === board

const isSector =
  (prefix: string): Test =>
  ({ type3, symbol }) =>
    type3 > 90_000 && symbol.startsWith(prefix)

const common: Record<string, Test> = {
  HK_ALL: isStock,
  US_ALL: isStock,
  SG_ALL: isStock,
  HS_ALL: isStock,
  MAIN_ALL: isOnBoard(1),
  GEM_ALL: isOnBoard(3),
  CATA_ALL: isOnBoard(5),
  AH_ALL: ({ twin }) => twin !== undefined,
  ADR_ALL: ({ receipt }) => receipt !== undefined,
  REITs_ALL: ({ type3 }) => type3 === 20107,
  DLCs_ALL: ({ type3 }) => type3 === 50502,
  ETF_ALL: isFund,
  MKTETF_ALL: isFund,
  INDUSTRY_ALL: isSector('BK1'),
  CONCEPT_ALL: isSector('BK2'),
  HOTETFFIRST_ALL: isSector('ETF'),
  MARGIN_ALL: (one) => marginRatio(one) > 0,
  DAILYFUNDING_ALL: (one) => marginRatio(one) >= 50,
  SHORTSELLING_ALL: (one) => shortSelling(one).canBorrow,
  SHHK_ALL: (one) => connectLinks(one) > 0,
  SZHK_ALL: (one) => connectLinks(one) > 0,
  HKSH_ALL: (one) => connectLinks(one) > 0,
  HKSZ_ALL: (one) => connectLinks(one) > 0,
}

/** In the US the concept is one: companies from China. */
const ofMarket: Record<string, Record<string, Test> | undefined> = {
  us: { CONCEPT_ALL: ({ receipt }) => receipt !== undefined },
}

/** An index holds so many of the largest companies of its market. */
const indexSizes: Record<string, number | undefined> = {
  HSI: 80,
  HSCEI: 50,
  HSTECH: 30,
  HSCCI: 25,
  '.DJI': 30,
  '.DJX': 30,
  '.OEX': 100,
  '.SPX': 500,
  '.XSP': 500,
  '.RUI': 1000,
  '.IXIC': 3000,
  STAR: 60,
  USNIG: 300,
  '000001': 2000,
  '000300': 300,
  '399001': 500,
  '399006': 100,
}

const capitalOf = ({ issuedShares, price, priceBase }: Security) => (issuedShares * price) / 10 ** priceBase

/** So many days after its listing a stock is no longer new. */
const NEW = 120

export function createLists(listings: Iterable<Security>, today: Day) {
  const everything = [...listings]
  const known = new Map<string, Security[] | undefined>()

  function make(code: string, list: string): Security[] | undefined {
    const markets = code === 'hs' ? ['sh', 'sz'] : [code]
    const all = everything.filter((one) => markets.includes(one.market))
    if (list === 'NEW_ALL')
      return all.filter((one) => isStock(one) && one.issue && one.firstDay > today - NEW)
    const test = ofMarket[code]?.[list] ?? common[list]
    if (test) return all.filter(test)
    const size = indexSizes[list.replace(/_ALL$/, '')]
    if (size)
      return all
        .filter(isStock)
        .sort((a, b) => capitalOf(b) - capitalOf(a))
        .slice(0, size)
    const ofFunds = fundList(list)
    if (ofFunds) return all.filter(ofFunds)
    if (list.startsWith('BK1')) return all.filter((one) => isStock(one) && one.sector === list)
    if (list.startsWith('BK2')) return all.filter((one) => isStock(one) && belongsTo(one, list))
    return undefined
  }

  /** The securities of a list in a market, where `hs` is the whole mainland. Nothing for an unknown list. */
  return (code: string, list: string): Security[] | undefined => {
    const key = `${code} ${list}`
    if (!known.has(key)) known.set(key, make(code, list))
    return known.get(key)
  }
}

/** Industries of a group of funds, or the funds of a group or an industry. */
function fundList(list: string): Test | undefined {
  const [, kind, sector] = list.match(/^HOTETF(SECOND|FIRSTCONS|SECONDCONS)_(.+)$/) ?? ['', 'FIRSTCONS', list]
  if (kind === 'SECONDCONS') return (one) => isFund(one) && one.sector === sector
  const group = fundGroups.find((_, which) => fundGroupSymbol(which) === sector)
  if (!group) return undefined
  const symbols = Array.from({ length: group.to - group.from }, (_, i) => industrySymbol(group.from + i))
  return kind === 'SECOND'
    ? (one) => isSector('BK1')(one) && symbols.includes(one.symbol)
    : (one) => isFund(one) && symbols.includes(one.sector ?? '')
}

/** A concept gathers some stocks of every industry. */
const belongsTo = ({ fate }: Security, concept: string) =>
  throwDice(fate, Number(concept.slice(2))) % 25 === 0
