import type { TableColumn } from '../ui/table/column'

const widthOf = (columns: readonly Pick<TableColumn<never>, 'width'>[]) =>
  columns.reduce((sum, { width = 0 }) => sum + width, 0)

/** The right columns, each at least as wide as it says: they share what the left ones leave of a table's width. */
export function fillWidth<Column extends Pick<TableColumn<never>, 'width'>>(
  left: readonly Pick<TableColumn<never>, 'width'>[],
  right: readonly Column[],
  width: number,
): Column[] {
  const stretch = Math.max(1, (width - widthOf(left)) / widthOf(right))
  return right.map((column) => ({ ...column, width: Math.floor((column.width ?? 0) * stretch) }))
}
