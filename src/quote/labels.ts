import { $bus } from '../core/session/bus'
import type { QuoteRow } from '../net/records/quoteRow'
import {
  ConnectLinks,
  QuoteLevelCode as Level,
  SecurityClass,
  SecurityKind,
  SecurityTypeCodes as Type,
} from './codes'
import { boardWords, ExchangeCodes, titleDetailTexts as t, usIndexNames } from './titleDetailTexts'

/** Short labels of a quote row, and the tips that explain them. */
type Row = Partial<QuoteRow>

const marketLabels: Record<string, string | undefined> = {
  hk: 'HK',
  us: 'US',
  usoption: 'US',
  sz: 'SZ',
  sh: 'SH',
  sg: 'SG',
}

export const market = (row: Row) => marketLabels[row.market ?? '']

const fundWords: Record<number, string | undefined> = { [Type.etf]: t.etf, [Type.reit]: t.reit }
const bondWords: Record<number, string | undefined> = { [Type.etn]: t.etn, [Type.efn]: t.efn }
const derivativeWords: Record<number, string | undefined> = {
  [Type.hkWarrant]: t.hkWarrant,
  [Type.cbbc]: t.cbbc,
  [Type.inlineWarrant]: t.inlineWarrant,
  [Type.rightsWarrant]: t.rightsWarrant,
  [Type.coveredWarrant]: t.coveredWarrant,
  [Type.dlc]: t.dlc,
  [Type.sgWarrant]: t.sgWarrant,
}

function kindWord({ type1, type2, type3 = 0 }: Row): string {
  if (type2 === SecurityClass.option) return t.option
  switch (type1) {
    case SecurityKind.fund:
      return fundWords[type3] ?? t.fund
    case SecurityKind.bond:
      return bondWords[type3] ?? t.bond
    case SecurityKind.sector:
      return t.sector
    case SecurityKind.derivative:
      return derivativeWords[type3] ?? t.stock
    case SecurityKind.index:
      return t.index
    default:
      return t.stock
  }
}

/** Exchange, board and kind, such as 港交所.主板.股票. */
export function marketMouseMove(row: Row): string {
  const exchange = row.exchange === 0 ? usIndexNames[row.symbol ?? ''] : ExchangeCodes[row.exchange ?? -1]
  const board = boardWords[Number(row.listSector)]
  return [exchange ?? '', ...(board ? [board] : []), kindWord(row)].join('.')
}

/** Through which links of Stock Connect the stock trades. */
export function stockType({ scmType = 0 }: Row): string | undefined {
  if ((scmType & ConnectLinks.both) === ConnectLinks.both) return t.connectBoth
  if (scmType & ConnectLinks.shanghai) return t.connectShanghai
  return scmType & ConnectLinks.shenzhen ? t.connectShenzhen : undefined
}

export const stockTypeLabel = (row: Row) => (stockType(row) === undefined ? undefined : t.connectBadge)

/** US indices take a right of their own. */
const isForbiddenIndex = ({ type3 }: Row, usaThreeQuoteLevel?: number) =>
  type3 === Type.usIndex && !usaThreeQuoteLevel

/** Levels below that of the order book, whatever a market calls them. */
const LEVEL_1 = [1, 2, 3, 5]

const badges: Record<string, (row: Row) => string | undefined> = {
  hk: ({ level }) =>
    ({ [Level.delayed]: t.delayBadge, [Level.basic]: 'BMP', [Level.level2]: 'L2' })[level ?? -1] ?? '--',
  sg: ({ level }) => ({ [Level.delayed]: t.delayBadge, 2: 'L1', [Level.level2]: 'L2' })[level ?? -1],
  us: ({ showLevel }) => badgeOf(showLevel),
  usoption: ({ level }) => badgeOf(level),
  sh: ({ level }) => badgeOf(level),
  sz: ({ level }) => badgeOf(level),
}

function badgeOf(level = -1): string {
  if (level === Level.delayed) return t.delayBadge
  if (level === Level.reference) return t.referenceBadge
  return LEVEL_1.includes(level) ? 'L1' : '--'
}

/** The quote level as a badge. `usaThreeQuoteLevel`: the user's right to US indices. */
export const detailType = (row: Row, usaThreeQuoteLevel?: number) =>
  isForbiddenIndex(row, usaThreeQuoteLevel) ? 'L0' : badges[row.market ?? '']?.(row)

const levelWords: Record<string, (row: Row) => string | undefined> = {
  usoption: () => t.optionRealTime,
  sh: mainlandLevel,
  sz: mainlandLevel,
  hk: ({ level }) =>
    ({ [Level.delayed]: t.delayed15, [Level.basic]: t.basic, [Level.level2]: t.level2 })[level ?? -1],
  us: ({ showLevel }) =>
    ({
      [Level.delayed]: t.delayed,
      1: t.optionRealTime,
      [Level.nasdaqBasic]: $bus.usArcaQuoteLevel ? t.arcabook : t.nasdaqBasic,
      [Level.national]: t.national,
      [Level.reference]: ownsRealTimeElsewhere() ? t.reference : t.referenceWithPurchase,
    })[showLevel ?? -1],
  sg: ({ level }) => ({ [Level.delayed]: t.delayed, 2: t.level1, [Level.level2]: t.level2 })[level ?? -1],
}

function mainlandLevel({ level = -1 }: Row) {
  if (level === Level.delayed) return t.delayed15
  return LEVEL_1.includes(level) ? t.level1 : undefined
}

/** The user has real-time US quotes, but they are not in force here: another device uses them. */
export const ownsRealTimeElsewhere = () =>
  $bus.usQuoteLevelHighest === 2 && $bus.usQuoteLevelHighest > ($bus.usQuoteLevel ?? 0)

/** Explains the badge. */
export function levelTips(row: Row, usaThreeQuoteLevel?: number): string | undefined {
  if (isForbiddenIndex(row, usaThreeQuoteLevel)) return '暂无权限'
  const words = levelWords[row.market ?? '']
  return words && (words(row) ?? '--')
}
