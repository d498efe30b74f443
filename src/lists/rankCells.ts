import { formatBigNumber, formatPercent, formatStockPrice } from '../core/texts/formatters'
import type { NumberField, RankField, RankRow, ScaledField } from '../net/records/rankRow'
import { delayMark } from '../quote'
import type { Cell } from './stockTableColumn'

/** What the cells of ranked lists show, by the kind of the field. */

type RankCell = Cell<RankRow>

export const changeOf = (field: RankField) => (row: RankRow) => row[field]

export const price = (field: ScaledField, change?: RankCell['change']): RankCell => ({
  format: (row) => formatStockPrice(row[field], { base: row.priceBase }),
  change,
})
export const signedPrice = (field: ScaledField, change = changeOf(field)): RankCell => ({
  format: (row) => formatStockPrice(row[field], { base: row.priceBase, hasSign: true }),
  change,
})
export const percent = (field: NumberField, base = 0): RankCell => ({
  format: (row) => formatPercent(row[field], { base }),
})
export const signedPercent = (field: NumberField): RankCell => ({
  format: (row) => formatPercent(row[field], { hasSign: true }),
  change: changeOf(field),
})
export const amount = (field: ScaledField): RankCell => ({
  format: (row) => formatBigNumber(row[field], { base: row.priceBase }),
})
export const ratio = (field: NumberField): RankCell => ({
  format: (row) => formatStockPrice(row[field], { base: 4, decimal: 2 }),
})
export const plain = (field: keyof RankRow): RankCell => ({
  format: (row) => (row[field] as string | number | undefined) ?? '--',
})
export const symbol: RankCell = {
  format: (row, _index, isDelayed) => [row.kqCode || row.secuCode, ...(isDelayed ? [delayMark()] : [])],
}
