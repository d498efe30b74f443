import type { NightRow, RankRow } from '../net/records/rankRow'
import type { WarrantRow } from '../net/records/warrantRow'

/** What a quote list can show. */
export type ListRow = RankRow | NightRow | WarrantRow

/** The record that stands for the stock itself. Rows of one kind may have the fields of another, without a value. */
export const stockOf = (row: ListRow) => (row as Partial<NightRow>).mid ?? (row as Exclude<ListRow, NightRow>)

/** The stock id of a row. Industries and concepts have one too. */
export function idOf(row: ListRow): string {
  const { market, code, trdMarket, kqCode, secuCode } = stockOf(row) as WarrantRow & RankRow
  return code ? market + code : trdMarket + (kqCode || secuCode)
}
