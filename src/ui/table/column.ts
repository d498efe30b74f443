import type { VNode } from 'vue'

/** What a cell shows. Texts stay texts, whoever sent them; marks are elements, made with `h`. */
export type CellContent = string | number | null | undefined | VNode | (string | VNode)[]

export interface TableColumn<Row> {
  /** The field to show, unless there is a `format`; names the column in what is stored of the user's arrangement. */
  key: string
  /** Names the column in place of `key`, where several show the same field. */
  name?: string
  label: string
  /** In pixels. */
  width?: number
  /** What it can do with in a narrow table, where `layColumns` lays the columns. */
  leastWidth?: number
  /** The user can sort by it. */
  hasSort?: boolean
  /** Style classes of header and cells, such as "cell-right". */
  className?: string
  /** Further classes of a cell. */
  tdClassName?(row: Row): string | undefined
  format?(row: Row, index: number): CellContent
  /** What the user sorts by, where that is not the field named by `key`. */
  sortValue?(row: Row): number | string | null | undefined
}

/** -1 descending, 1 ascending, 0 as the rows come. */
export type SortOrder = -1 | 0 | 1

export interface ColumnSort {
  /** Name of the column. */
  column: string
  order: SortOrder
}

export const nameOf = ({ name, key }: { name?: string; key: string }) => name ?? key

export function contentOf<Row extends object>(
  column: TableColumn<Row>,
  row: Row,
  index: number,
): CellContent {
  return column.format ? column.format(row, index) : String(row[column.key as keyof Row] ?? '')
}
