/*
 * Defines the two Stock Connect leaderboards, one by net capital flow and one by turnover, as data
 * that a single view can draw. Each board pairs its columns with an `ask` that sends the query,
 * brings the server's whole numbers to real units and returns `ConnectRow`s. The columns then read
 * those rows by key, so a figure that `ask` does not fill has nothing to show. Both boards share
 * the row type, which is why its figures are optional.
 */
import { formatBigNumber, formatPercent, riseFallClass } from '../../../core/texts/formatters'
import { formatNumberComma } from '../../../core/numbers'
import { $env } from '../../../core/environment/env'
import { connectApi, type ConnectDirection, type ConnectRankRequest } from '../../../net/calls/connectApi'
import type { ColumnSort, TableColumn } from '../../../ui/table/column'
import { connectTexts as t } from '../connectTexts'

/** What was traded of a stock through Stock Connect on a day. */
export interface ConnectRow {
  market: string
  symbol: string
  name: string
  /** Bought less sold, in shares and in money, and as a share of what trades freely. */
  volume?: number
  amount?: number
  ratio?: number
  /** In money. */
  bid?: number
  ask?: number
  total?: number
  netFlow?: number
}
/**
 * The numeric keys of a row. Limiting the column helpers to them lets `row[key]` go to a number
 * formatter without a cast.
 */
type Figure = 'volume' | 'amount' | 'ratio' | 'bid' | 'ask' | 'total' | 'netFlow'

/**
 * `as const` keeps the literal values, from which `BoardMarket` becomes 'sh' | 'sz' | 'hk', while
 * `satisfies` still checks each direction.
 */
export const boardTabs = [
  { value: 'sh', text: t.shanghai, direction: 'north' },
  { value: 'sz', text: t.shenzhen, direction: 'north' },
  { value: 'hk', text: t.hongKong, direction: 'south' },
] as const satisfies { value: string; text: string; direction: ConnectDirection }[]

export type BoardMarket = (typeof boardTabs)[number]['value']

export const PAGE_SIZE = 40

type BoardColumn = TableColumn<ConnectRow>

/** In a narrow table headers are cut, but no values. */
const widths = (leastWidth: number, width: number) => ({ leastWidth, width })

/**
 * For sums that have no direction: no sign and no colour, unlike `change`.
 */
const money = (key: Figure, label: string): BoardColumn => ({
  key,
  label,
  ...widths(73, 78),
  format: (row) => formatBigNumber(row[key]),
})
/**
 * For figures that can be negative: the cell's class follows the sign of the same value that is
 * formatted. The formatter is passed in because shares and money are written differently.
 */
const change = (
  key: Figure,
  label: string,
  size: ReturnType<typeof widths>,
  format: (value?: number) => string,
): BoardColumn => ({
  key,
  label,
  ...size,
  format: (row) => format(row[key]),
  tdClassName: (row) => riseFallClass(row[key]),
})
const signedMoney = (value?: number) => formatBigNumber(value, { hasSign: true })

export const stockColumns: BoardColumn[] = [
  {
    key: 'number',
    label: t.number,
    ...widths(40, $env.isLangEn ? 88 : 48),
    className: 'cell-center',
    // The index counts from 0, so the first row shows 1; the row itself is not needed.
    format: (_, i) => i + 1,
  },
  { key: 'symbol', label: t.symbol, width: 60 },
  { key: 'name', label: t.stock, ...widths(84, 112) },
]

interface Board {
  title: string
  columns: BoardColumn[]
  /** How the user finds it. Without it the server's order is the only one. */
  sort?: ColumnSort
  /** So many of Hong Kong's newest days are not settled yet, and so not known. */
  openDays: number
  /**
   * Resolves to rows already in display units. A board without `sort` may ignore the second
   * argument.
   */
  ask(query: ConnectRankRequest, sort?: ColumnSort): Promise<ConnectRow[]>
}

/** The server counts in hundredths. */
const UNIT = 100

export const boards: Record<'flow' | 'turnover', Board> = {
  flow: {
    title: t.topFlow,
    columns: [
      change('volume', t.netShares, widths(80, 90), (value) => formatNumberComma(value, { hasSign: true })),
      change('amount', t.netCapitalFlow, widths(110, 112), signedMoney),
      {
        key: 'ratio',
        label: t.shareOfAll,
        ...widths(60, 140),
        format: ({ ratio }: ConnectRow) => formatPercent(ratio),
      },
    ].map((column) => ({ ...column, hasSort: true })),
    sort: { column: 'amount', order: -1 },
    openDays: 2,
    // The column's key goes to the server as the sort key, so renaming a sortable column changes
    // the request. Order -1 asks for descending, and anything else for ascending.
    async ask(query, sort) {
      const { records = [] } = await connectApi.capflowRank({
        ...query,
        sortKey: sort?.column ?? 1,
        sortType: sort?.order === -1 ? 'desc' : 'asc',
      })
      // A volume of 12345 becomes 123.45. The ratio comes as text such as "+150" and is only made
      // a number, since `formatPercent` shows 150 as 1.50%.
      return records.map(({ market, code, name, volume, amount, ratio }) => ({
        ...{ market, symbol: code, name },
        ...{ volume: volume / UNIT, amount: amount / UNIT, ratio: Number(ratio) },
      }))
    },
  },
  turnover: {
    title: t.topTurnovers,
    columns: [
      money('bid', t.bought),
      money('ask', t.sold),
      money('total', t.turnover),
      change('netFlow', t.netCapitalFlow, widths(78, 106), signedMoney),
    ],
    openDays: 0,
    async ask(query) {
      const { records = [], priceBase = 0 } = await connectApi.tradedActive(query)
      // The answer tells its own number of decimals: a `priceBase` of 2 divides by 100, and a
      // missing one divides by 1.
      const unit = 10 ** priceBase
      return records.map(({ market, code, name, bid, ask, total, netFlow }) => ({
        ...{ market, symbol: code, name },
        ...{ bid: bid / unit, ask: ask / unit, total: total / unit, netFlow: netFlow / unit },
      }))
    },
  },
}
