import type { Ref } from 'vue'
import { $t } from '../../core/texts/texts'
import type { PopMenuItem } from '../../ui/menus/popMenu'
import type { ColumnSort } from '../../ui/table/column'

/** By the names that the columns of the watch list have. */
const choices: [column: string | undefined, text: string][] = [
  [undefined, $t(['默认排序', '默認排序', 'Default sorting'])],
  ['Symbol', $t(['股票代码', '股票代碼', 'Stock code'])],
  ['Price', $t(['股票价格', '股票價格', 'Stock price'])],
  ['Chg', $t(['股票涨跌幅', '股票漲跌幅', 'Stock chg'])],
  ['ChgAmount', $t(['股票涨跌额', '股票漲跌額', 'Stock chg amount'])],
]

/** The menu item that puts a list in another order, always ascending. */
export const stockSortItem = (sort: Ref<ColumnSort | undefined>): PopMenuItem => ({
  text: $t(['股票排序', '股票排序', 'Stock sorting']),
  children: choices.map(([column, text]) => ({
    text,
    selected: column === sort.value?.column,
    callback: () => (sort.value = column ? { column, order: 1 } : undefined),
  })),
})
