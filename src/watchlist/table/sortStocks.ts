import { idOf } from '../../core/session/stockId'
import type { SelfStockItem } from '../../core/session/selfStock'
import { quoteColumns, type Quote } from '../../quote'
import type { ColumnSort } from '../../ui/table/column'

const HAN = /\p{Script=Han}/u
/** Chinese in the order of pinyin. */
const byPinyin = new Intl.Collator('zh-Hans-CN')

function compare(a: number | string, b: number | string): number {
  if (typeof a === 'string' && typeof b === 'string' && HAN.test(a) && HAN.test(b))
    return byPinyin.compare(a, b)
  return a < b ? -1 : a > b ? 1 : 0
}

/** The stocks by the values of a column. Those without a value come last, equal ones keep their order. */
export function sortStocks(
  stocks: readonly SelfStockItem[],
  quotes: Record<string, Quote>,
  { column, order }: ColumnSort,
): SelfStockItem[] {
  if (!order) return [...stocks]
  const read = quoteColumns.find(({ name }) => name === column)?.value
  const valueOf = (stock: SelfStockItem) => {
    const quote = quotes[idOf(stock)] ?? {}
    return read ? read(quote) : column === 'Name' ? quote.name : stock.symbol
  }
  return stocks
    .map((stock) => ({ stock, value: valueOf(stock) }))
    .sort((a, b) => {
      if (a.value === undefined || b.value === undefined)
        return Number(a.value === undefined) - Number(b.value === undefined)
      return compare(a.value, b.value) * order
    })
    .map(({ stock }) => stock)
}
