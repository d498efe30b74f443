import { riseFallClass } from '../core/texts/formatters'
import type { Scaled } from '../core/price'
import type { CellContent, SortOrder, TableColumn } from '../ui/table/column'
import { STOCK_TABLE_LABELS, type ColumnLabel } from '../ui/table/stockTableLabels'

/** A column of a list that the server sorts. */
export interface StockTableColumn<Row> extends Omit<TableColumn<Row>, 'hasSort' | 'format'> {
  /** The server's code for the order by this column. Without one the user cannot sort by it. */
  sorttype?: number
  /** Which trading session the order is about, where the server asks for it. */
  session?: number
  /** How the list is sorted by it in the beginning. */
  sort?: SortOrder
  format(row: Row, index: number, isDelayed: boolean): CellContent
}

/** What the cells of a column show. */
export interface Cell<Row> {
  format: StockTableColumn<Row>['format']
  /** Above zero the cell has the colour of a rise, below that of a fall. */
  change?(row: Row): number | Scaled | undefined
}

type Options<Row> = Pick<StockTableColumn<Row>, 'name' | 'width' | 'className' | 'session'>

/** `sorttype`: undefined for a column that the user cannot sort by. */
export function column<Row>(
  key: ColumnLabel,
  sorttype: number | undefined,
  { format, change }: Cell<Row>,
  options: Options<Row> = {},
): StockTableColumn<Row> {
  const label = STOCK_TABLE_LABELS[key]
  return {
    key,
    label,
    sorttype,
    width: widthFor(label),
    format,
    tdClassName: (row) => riseFallClass(change?.(row)),
    ...options,
  }
}

/** The list begins with the highest values of this column. */
export const sorted = <Row>(column: StockTableColumn<Row>): StockTableColumn<Row> => ({ ...column, sort: -1 })

const MIN_WIDTH = 84
/** Padding and the arrows of a header. */
const BESIDE_LABEL = 32

/** Wide enough for a header of this text. */
function widthFor(label: string): number {
  const width = [...label].reduce((sum, letter) => sum + (letter > '\u2e80' ? 12 : 6.8), 0)
  return Math.max(MIN_WIDTH, Math.ceil(width) + BESIDE_LABEL)
}
