import { parseStockIdStr } from '../core/stockId'
import { useOptionalStore } from '../core/store/optional'
import { useSelfStockStore } from '../core/store/selfStock'
import { quoteApi } from '../net/quoteApi'

let isBusy = false

/** Puts the current stock into the watch list, or after a question takes it out. Where it is so already, nothing happens. */
export async function watchCurrentStock(isToWatch: boolean) {
  const list = useSelfStockStore()
  const { stockId } = useOptionalStore()
  if (isBusy || !stockId || !list.shortcutKeyEnable) return
  isBusy = true
  try {
    const { addSelfStock, needSelfStock, removeAfterAsking } = await import('../selfstocks')
    await needSelfStock()
    if (!!list.selfDataMap[stockId] === isToWatch) return

    const { market, symbol } = parseStockIdStr(stockId)
    if (isToWatch) void addSelfStock({ market, symbol, ...(await findKinds(stockId)) })
    else await removeAfterAsking({ market, symbol })
  } finally {
    isBusy = false
  }
}

/** A stock without its kinds is better than none. */
async function findKinds(stockId: string) {
  const ids = [parseStockIdStr(stockId)]
  const props = ['type1', 'type2', 'type3']
  const { list } = await quoteApi.quoteDetail({ ids, props, level: 0 }).catch(() => ({ list: [] }))
  const { type1, type2, type3 } = list[0] ?? {}
  return { type1, type2, type3 }
}
