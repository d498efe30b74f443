import { h, type VNode } from 'vue'
import { contentOf, nameOf, type TableColumn } from './column'

interface TableRowProps<Row> {
  /** Undefined until it is loaded. */
  row?: Row
  index: number
  isSelected: boolean
  leftColumns: readonly TableColumn<Row>[]
  rightColumns: readonly TableColumn<Row>[]
  /** Of the right columns those in view, up to before the last; the cells of the others stay empty. */
  firstColumn: number
  lastColumn: number
}

/**
 * One row. It is drawn again when its record is replaced, or when something reactive changes that its columns
 * have read; then only the cells that differ are touched.
 */
export function TableRow<Row extends object>(props: TableRowProps<Row>) {
  const { row, index, isSelected, leftColumns, rightColumns, firstColumn, lastColumn } = props

  const cell = (column: TableColumn<Row>, placeholder: string | number, bling?: '1') =>
    h(
      'div',
      {
        key: nameOf(column),
        role: 'gridcell',
        class: ['cell', column.className, column.tdClassName?.(row)],
        'data-bling': bling,
      },
      row ? (contentOf(column, row, index) ?? '') : placeholder,
    )
  const part = (side: string, cells: VNode[]) => h('div', { class: side, role: 'presentation' }, cells)

  return h(
    'div',
    {
      role: 'row',
      class: ['row', isSelected && 'selected'],
      'aria-rowindex': index + 2, // below the header
      'aria-selected': isSelected,
    },
    [
      part(
        'left',
        leftColumns.map((column, position) => cell(column, position ? '--' : index + 1)),
      ),
      part(
        'right',
        rightColumns.map((column, position) =>
          position >= firstColumn && position < lastColumn
            ? cell(column, '--', '1')
            : h('div', { key: nameOf(column), role: 'gridcell', class: 'cell' }),
        ),
      ),
    ],
  )
}
TableRow.props = ['row', 'index', 'isSelected', 'leftColumns', 'rightColumns', 'firstColumn', 'lastColumn']
