import { parseStockIdStr } from '../core/session/stockId'
import { useOptionalStore } from '../core/session/optional'
import { useSelfStockStore } from '../core/session/selfStock'
import { quoteApi } from '../net/calls/quoteApi'
import { isStockChosen } from '../ui/useNoStock'

/** What presses of the keys are still at: each stock to add, and the one question about a removal. */
const underWay = new Set<string>()

/** Puts the current stock into the watch list, or after a question takes it out. Where it is so already, nothing happens. */
export async function watchCurrentStock(isToWatch: boolean) {
  const list = useSelfStockStore()
  const { stockId } = useOptionalStore()
  const work = isToWatch ? stockId : 'removal'
  if (underWay.has(work) || !stockId || !isStockChosen()) return
  underWay.add(work)
  try {
    const { addSelfStock, needSelfStock, removeAfterAsking } = await import('../selfstocks')
    await needSelfStock()
    if (!!list.selfDataMap[stockId] === isToWatch) return

    const { market, symbol } = parseStockIdStr(stockId)
    if (isToWatch) void addSelfStock({ market, symbol, ...(await findKinds(stockId)) })
    else await removeAfterAsking({ market, symbol })
  } finally {
    underWay.delete(work)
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
