import type { NightRow, RankRow } from '../net/rankRow'
import type { WarrantRow } from '../net/warrantRow'

/** What a quote list can show. */
export type ListRow = RankRow | NightRow | WarrantRow

/** The record that stands for the stock itself. */
export const stockOf = (row: ListRow) => ('mid' in row ? row.mid : row)

/** The stock id of a row. Industries and concepts have one too. */
export function idOf(row: ListRow): string {
  const stock = stockOf(row)
  return 'code' in stock ? stock.market + stock.code : stock.trdMarket + (stock.kqCode || stock.secuCode)
}
