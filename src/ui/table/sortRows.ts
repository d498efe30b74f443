import { nameOf, type ColumnSort, type TableColumn } from './column'

/** What a row is sorted by. Nothing: there is no value, or not yet. */
type SortValue = number | string | null | undefined

/**
 * The rows in the order that the user chose. Numbers count as numbers, also when they come as texts; rows without
 * a value stand together at the end, and equal ones keep their order.
 */
export function sortRows<Row extends object>(
  rows: readonly Row[],
  columns: readonly TableColumn<Row>[],
  sort: ColumnSort | undefined,
): readonly Row[] {
  const column = sort?.order && columns.find((one) => nameOf(one) === sort.column)
  if (!column) return rows

  const valueOf = (row: Row) =>
    sortable(column.sortValue ? column.sortValue(row) : (row[column.key as keyof Row] as SortValue))
  return rows
    .map((row) => ({ row, value: valueOf(row) }))
    .sort((a, b) => {
      if (a.value === undefined || b.value === undefined)
        return Number(a.value === undefined) - Number(b.value === undefined)
      return compare(a.value, b.value) * sort!.order
    })
    .map(({ row }) => row)
}

function sortable(value: SortValue): number | string | undefined {
  if (value === null || value === undefined || value === '' || value === '--') return undefined
  const number = Number(value)
  if (!Number.isNaN(number)) return number
  return typeof value === 'string' ? value : undefined
}

function compare(a: number | string, b: number | string): number {
  if (typeof a === 'number' && typeof b === 'number') return a - b
  const [one, other] = [String(a), String(b)]
  return one < other ? -1 : Number(one > other)
}
