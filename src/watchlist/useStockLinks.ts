import { $env } from '../core/environment/env'
import { selfStockDict } from '../core/texts/quoteTexts'
import { idOf } from '../core/session/stockId'
import type { SelfStockItem } from '../core/session/selfStock'
import { useOpenStock, useTradeMenuItem } from '../quote'
import { createSelfStockMenuItem } from '../selfstocks'
import { optionTradeItem } from '../trade'
import type { PopMenuItem } from '../ui/menus/popMenu'

/** The ways from a stock of the watch list to other screens. */
export function useStockLinks() {
  const openStock = useOpenStock()
  const openTrade = useTradeMenuItem()
  /** The hosted edition trades in a panel below the list. */
  const tradeItem = (stockId: string) =>
    $env.isQuelvar
      ? optionTradeItem({ stockId, tradeSide: 'buy', text: selfStockDict.trading })
      : openTrade(stockId)

  /** `gid`: the group that shows the stock. `others` stand before the last item. */
  const menuItems = (stock: SelfStockItem, gid: number, ...others: PopMenuItem[]): PopMenuItem[] => [
    createSelfStockMenuItem(stock, gid),
    { text: selfStockDict.LookAtStocks, callback: () => openStock(stock) },
    ...others,
    tradeItem(idOf(stock)),
  ]
  return { openStock, menuItems }
}
