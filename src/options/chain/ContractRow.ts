import { h } from 'vue'
import type { OptionQuote } from '../../net/records/optionChain'
import { colourOf, DEFAULT_WIDTH, type UsOptionColumn } from './columns'

interface ContractRowProps {
  /** Empty where the strike has no such contract. */
  code: string
  quotes: ReadonlyMap<string, OptionQuote>
  stockPrice: number
  /** Those in view. */
  columns: readonly UsOptionColumn[]
  top: number
  isSelected: boolean
  isInMoney: boolean
}

/** So many digits fit into a column. Only what is longer is cut: each cut costs as much as drawing the cell. */
const MOST_DIGITS = 10

/** One contract of a chain. It is drawn again when its own quote changes, and no other is with it. */
export function ContractRow({
  code,
  quotes,
  stockPrice,
  columns,
  top,
  isSelected,
  isInMoney,
}: ContractRowProps) {
  const quote = quotes.get(code)
  return h(
    'div',
    {
      class: ['row', isSelected ? 'selected' : isInMoney && 'positive'],
      style: { top: `${top}px` },
      role: 'row',
      'aria-label': code || undefined,
      'aria-selected': isSelected,
      'data-code': code,
    },
    columns.map((column) => {
      const text = quote ? column.formatter(quote, stockPrice) : '--'
      return h(
        'span',
        {
          key: column.name,
          role: 'gridcell',
          class: [quote && colourOf(column, quote), text.length > MOST_DIGITS && 'long'],
          style: column.width === DEFAULT_WIDTH ? undefined : `width: ${column.width}px`,
          'data-bling': '1',
          'data-key': column.key,
        },
        text,
      )
    }),
  )
}
ContractRow.props = ['code', 'quotes', 'stockPrice', 'columns', 'top', 'isSelected', 'isInMoney']
