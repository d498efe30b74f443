import { h, type VNode } from 'vue'
import { contentOf, nameOf, type CellContent, type TableColumn } from './column'
import { figureStyle } from './figures'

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

  const cell = (column: TableColumn<Row>, content: CellContent, bling?: '1') => {
    const style = bling && !column.className ? figureStyle(content) : undefined
    return h(
      'div',
      {
        key: nameOf(column),
        role: 'gridcell',
        class: ['cell', column.className, style && 'figure', row && column.tdClassName?.(row)],
        style,
        'data-bling': bling,
      },
      content ?? '',
    )
  }
  const part = (side: string, cells: VNode[]) => h('div', { class: side, role: 'presentation' }, cells)
  const rowOf = (left: VNode[], right: VNode[]) =>
    h(
      'div',
      {
        role: 'row',
        class: ['row', isSelected && 'selected'],
        'aria-rowindex': index + 2, // below the header
        'aria-selected': isSelected,
      },
      [part('left', left), part('right', right)],
    )

  // Most of these only pass by while the user scrolls, and so they are as small as can be.
  if (!row) {
    const cells = leftColumns.map((column, position) => cell(column, position ? '--' : index + 1))
    return rowOf(cells, [])
  }

  return rowOf(
    leftColumns.map((column) => cell(column, contentOf(column, row, index))),
    rightColumns.map((column, position) =>
      position >= firstColumn && position < lastColumn
        ? cell(column, contentOf(column, row, index), '1')
        : h('div', { key: nameOf(column), role: 'gridcell', class: 'cell' }),
    ),
  )
}
TableRow.props = ['row', 'index', 'isSelected', 'leftColumns', 'rightColumns', 'firstColumn', 'lastColumn']
