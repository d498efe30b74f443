import { selfStockDict } from '../core/quoteTexts'
import { idOf } from '../core/stockId'
import type { SelfStockItem } from '../core/store/selfStock'
import { useOpenStock, useTradeMenuItem } from '../quote'
import { createSelfStockMenuItem } from '../selfstocks'
import type { PopMenuItem } from '../ui/popMenu/popMenu'

/** The ways from a stock of the watch list to other screens. */
export function useStockLinks() {
  const openStock = useOpenStock()
  const tradeItem = useTradeMenuItem()

  /** `gid`: the group that shows the stock. `others` stand before the last item. */
  const menuItems = (stock: SelfStockItem, gid: number, ...others: PopMenuItem[]): PopMenuItem[] => [
    createSelfStockMenuItem(stock, gid),
    { text: selfStockDict.LookAtStocks, callback: () => openStock(stock) },
    ...others,
    tradeItem(idOf(stock)),
  ]
  return { openStock, menuItems }
}
