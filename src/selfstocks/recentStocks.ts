import { $bus } from '../core/session/bus'
import { isStockId } from '../core/session/stockId'

const SETTING = 'recentView'
const MOST_STOCKS = 200
const DAYS = 7

/** The stocks that this user has looked at on this machine, in whatever window, newest first. */
export function loadRecentStocks() {
  $bus.recentStockList = $bus.getStorage(SETTING)
}

export function addRecentStocks(...ids: string[]) {
  loadRecentStocks()
  const newest = ids.filter(isStockId).reverse()
  if (!newest.length) return
  $bus.recentStockList = [...new Set([...newest, ...$bus.recentStockList])].slice(0, MOST_STOCKS)
  $bus.putStorage(SETTING, $bus.recentStockList, DAYS)
}
