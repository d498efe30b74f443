import { selfStockDict } from '../core/texts/quoteTexts'
import { idOf } from '../core/session/stockId'
import { useSelfStockStore } from '../core/session/selfStock'
import type { PopMenuItem } from '../ui/menus/popMenu'
import { isUserGroup } from './groups'
import { removeAfterAsking } from './removeAfterAsking'
import { addSelfStock } from './selfStock'

/** Any record about a stock: they name market and symbol in different ways. */
interface StockRow {
  trdMarket?: string
  market?: string
  kqCode?: string
  secuCode?: string
  code?: string
  symbol?: string
  type1?: number
  type2?: number
  type3?: number
}

/** The menu item that adds the stock of a row to the watch list, or removes it. `gid`: the group that shows the row. */
export function createSelfStockMenuItem(row: StockRow, gid?: number): PopMenuItem {
  const store = useSelfStockStore()
  const market = row.trdMarket || row.market || ''
  const symbol = row.kqCode || row.secuCode || row.code || row.symbol || ''
  const { type1, type2, type3 } = row

  if (store.selfDataMap[idOf({ market, symbol })])
    return {
      text: selfStockDict.DeleteTheOptional,
      callback: () => void removeAfterAsking({ market, symbol, gid }),
    }

  const groups = store.selfData.group.filter((group) => isUserGroup(group.gid))
  const add = (ticked: number[] = []) => {
    const gids = ticked.flatMap((position) => groups[position - 1]?.gid ?? []) // the default group comes first
    void addSelfStock({ market, symbol, type1, type2, type3, gids })
  }
  const children = [
    { text: selfStockDict.defaultGroup, callback: add },
    ...groups.map(({ gname }) => ({ text: gname, type: 'multi' })),
  ]
  return { text: selfStockDict.AddTheOptional, callback: add, ...(groups.length && { children }) }
}
