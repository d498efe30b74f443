import { useRouter } from 'vue-router'
import { selfStockDict } from '../core/quoteTexts'
import type { SelfStockItem } from '../core/store/selfStock'
import type { PopMenuItem } from '../ui/popMenu/popMenu'
import { useTradeMenuItem } from '../ui/popMenu/useTradeMenuItem'
import { createSelfStockMenuItem } from './createSelfStockMenuItem'
import { idOf } from './groups'

/** The ways from a stock of the watch list to other screens. */
export function useStockLinks() {
  const router = useRouter()
  const tradeItem = useTradeMenuItem()

  const openStock = (stock: SelfStockItem) =>
    void router.push({ name: 'optional', params: { id: idOf(stock) } })

  /** `gid`: the group that shows the stock. `others` stand before the last item. */
  const menuItems = (stock: SelfStockItem, gid: number, ...others: PopMenuItem[]): PopMenuItem[] => [
    createSelfStockMenuItem(stock, gid),
    { text: selfStockDict.LookAtStocks, callback: () => openStock(stock) },
    ...others,
    tradeItem(idOf(stock)),
  ]
  return { openStock, menuItems }
}
