import { computed, ref } from 'vue'
import { $env } from '../../core/environment/env'
import { riseFallClass } from '../../core/texts/formatters'
import type { SelfStockItem } from '../../core/session/selfStock'
import { delayMark, greyMark, quoteColumns, type Quote } from '../../quote'
import type { TableColumn } from '../../ui/table/column'
import { moveItem, orderColumns } from '../../ui/table/columnOrder'
import { STOCK_TABLE_LABELS } from '../../ui/table/stockTableLabels'
import { useColumnOrder } from './useColumnOrder'

/** The columns of the watch list: what names a stock stays on the left, its quote stands on the right. */
export function useWatchListColumns(stocks: () => SelfStockItem[], quoteOf: (stock: SelfStockItem) => Quote) {
  const hasUsOption = computed(() => stocks().some(({ market }) => market === 'usoption'))
  const identity = computed<TableColumn<SelfStockItem>[]>(() => [
    { key: 'Seq', label: STOCK_TABLE_LABELS.Seq, width: 48, format: (_, index) => index + 1 },
    {
      key: 'Symbol',
      label: STOCK_TABLE_LABELS.Symbol,
      // English has the longest mark of delayed quotes.
      width: hasUsOption.value ? 140 : $env.isLangEn ? 100 : 80,
      hasSort: true,
      format(stock) {
        const { greyFlag, showLevel } = quoteOf(stock)
        return [stock.symbol, ...(greyFlag ? [greyMark()] : showLevel === 0 ? [delayMark()] : [])]
      },
    },
    {
      key: 'Name',
      label: STOCK_TABLE_LABELS.Name,
      width: hasUsOption.value ? 140 : 120,
      hasSort: true,
      format: (stock) => quoteOf(stock).name ?? '--',
    },
  ])
  /** For as long as the table is open; the right ones are kept. */
  const leftOrder = ref(['Seq', 'Symbol', 'Name'])
  const leftColumns = computed(() => orderColumns(identity.value, leftOrder.value.join('|')))

  const { columns: rightColumns, moveColumn: moveRightColumn } = useColumnOrder(
    quoteColumns.map(({ name, label, width, text, change }): TableColumn<SelfStockItem> => ({
      key: name,
      label,
      width,
      hasSort: true,
      format: (stock) => text(quoteOf(stock)),
      tdClassName: (stock) => riseFallClass(change?.(quoteOf(stock))),
    })),
  )

  function moveColumn(from: number, to: number, side: 'left' | 'right') {
    if (side === 'right') moveRightColumn(from, to)
    else leftOrder.value = moveItem(leftOrder.value, from, to)
  }

  return { leftColumns, rightColumns, moveColumn }
}
