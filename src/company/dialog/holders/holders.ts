import { formatDate } from '../../../core/texts/dates'
import type { HolderReport, ShareholderRow } from '../../../net/records/companyRecords'
import { newsBasicInfoApi } from '../../../net/calls/newsBasicInfoApi'
import { quotesBasicApi } from '../../../net/calls/quotesBasicApi'
import { figureOf } from '../../finance/figure'
import { isMainlandStock, marketOf } from '../../sections'
import { sliceColours } from '../../sliceColours'
import { dialogTexts as t } from '../dialogTexts'

/** Which holders of a mainland company are meant, by the service's numbers. */
export const categories = [
  { value: 1, label: t.topTen },
  { value: 2, label: t.topTenFloat },
  { value: 3, label: t.institutions },
]

export interface HoldersOf {
  stock: string
  category: number
}

export interface Holding {
  name: string
  shares?: number
  /** In percent. */
  proportion?: number
  interest?: string
  date?: string
  /** In shares. */
  change?: number
}

/** Holders, largest first, as of a day that may be unknown. */
export interface Holders {
  updated: string
  list: Holding[]
}

const interests = [t.short, t.long]

/** The ten largest of a company. Of one in Hong Kong only they tell the kind of interest. */
export const loadTopTen = async (stock: string): Promise<ShareholderRow[]> =>
  (await newsBasicInfoApi.companyProfile({ stock })).toptenshareholders ?? []

/** A holder may stand there twice, with what it holds and what it has sold short. */
export function interestOf({ name, shares }: Holding, topTen: ShareholderRow[]) {
  const entries = topTen.filter(({ investor }) => investor === name)
  const entry = entries.find(({ held_shares_volume }) => held_shares_volume === shares) ?? entries[0]
  return interests[entry?.hold_type ?? -1]
}

const latest = (days: string[]) => days.reduce((last, day) => (day > last ? day : last), '')

/** The newest report of a mainland company, and the one before it. */
async function loadReports({ stock, category }: HoldersOf): Promise<(HolderReport | undefined)[]> {
  const { list } = await newsBasicInfoApi.tenHolders({ stock, holder_category: category, last_date: 0 })
  return list ?? []
}

export async function loadHoldings(about: HoldersOf): Promise<Holders> {
  const { stock } = about
  if (isMainlandStock(stock)) {
    const [report] = await loadReports(about)
    const date = report ? formatDate(report.date, 'YYYY/MM/DD') : ''
    return {
      updated: date,
      list: (report?.holder ?? []).map(({ holder_name, holding_count, holding_rate }) => ({
        name: holder_name,
        shares: holding_count,
        proportion: figureOf(holding_rate),
        date,
      })),
    }
  }
  if (marketOf(stock) === 'hk') {
    const { holdDetail = [] } = await quotesBasicApi.shareholderDetail({ code: stock })
    return {
      updated: latest(holdDetail.map(({ endDate }) => endDate)),
      list: holdDetail.map(({ holderName, holdSum, holdRatio, endDate }) => ({
        name: holderName,
        shares: holdSum,
        proportion: figureOf(holdRatio),
        date: endDate,
      })),
    }
  }
  return {
    updated: '',
    list: (await loadTopTen(stock)).map((row) => ({
      name: row.investor,
      shares: row.held_shares_volume,
      proportion: figureOf(row.proportion),
      interest: interests[row.hold_type ?? -1],
      change: row.shareholding_change,
    })),
  }
}

/** Who has bought or sold. */
export async function loadHoldingChanges(about: HoldersOf): Promise<Holders> {
  const { stock } = about
  if (isMainlandStock(stock)) {
    const [now, before] = await loadReports(about)
    const date = formatDate(now?.date)
    return {
      updated: now ? formatDate(now.date, 'YYYY/MM/DD') : '',
      list: (now?.holder ?? []).map(({ holder_name, holding_count }) => {
        const earlier = before?.holder?.find((holder) => holder.holder_name === holder_name)?.holding_count
        return {
          name: holder_name,
          shares: holding_count,
          change: earlier ? holding_count - earlier : 0,
          date,
        }
      }),
    }
  }
  if (marketOf(stock) !== 'hk') return loadHoldings(about)
  const { holdChange = [] } = await quotesBasicApi.shareholderDetail({ code: stock })
  return {
    updated: latest(holdChange.map(({ endDate }) => endDate)),
    list: holdChange.map(({ holderName, holdSumChange, holdSum, endDate }) => ({
      name: holderName,
      shares: holdSum,
      change: holdSumChange,
      date: endDate,
    })),
  }
}

const TOP = 10

const round = (share: number) => Number(share.toFixed(2))

/** One more than there is for other pies. The last one is for all other holders. */
const colours = sliceColours.toSpliced(8, 0, '#BB955B')

/** The ten largest, and all others together. A holder whose share is unknown is none of them. */
export function majorHolders(list: Holding[]): { name: string; value: number; colour: string }[] {
  const largest = list
    .slice(0, TOP)
    .flatMap(({ name, proportion: value }, place) =>
      value === undefined ? [] : [{ name, value: round(value), colour: colours[place]! }],
    )
  const value = round(100 - largest.reduce((sum, one) => sum + one.value, 0))
  return largest.length && value > 0
    ? [...largest, { name: t.others, value, colour: colours[TOP]! }]
    : largest
}
