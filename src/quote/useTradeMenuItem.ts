import { useRouter } from 'vue-router'
import { selfStockDict } from '../core/texts/quoteTexts'
import type { PopMenuItem } from '../ui/menus/popMenu'

/** The menu item that leads from a stock to its trade page. */
export function useTradeMenuItem() {
  const router = useRouter()
  return (id: string): PopMenuItem => ({
    text: selfStockDict.trading,
    callback: () => void router.push({ path: '/trade', query: { stock: id, tab: 0 } }),
  })
}
