import { computed } from 'vue'
import { $env } from '../core/environment/env'
import { MINUTE } from '../core/timing'
import type { RequestConfig } from '../net/http/httpClient'
import type { OrderRecord } from '../net/trade/orderRecords'
import { tradeApi } from '../net/trade/tradeApi'
import { EXCHANGE_TYPE } from './codes'
import { useTradeList } from './useTradeList'

/** So often lists of orders load by themselves, for changes of which no push tells. */
const ROUND = $env.isQuelvar ? 5_000 : MINUTE

/** Market choices of the tables of orders beside single exchange types. */
export const ALL_MARKETS = -1
export const STOCK_CONNECT = 67

/** How a list of orders names the markets that it wants; nothing for all of them. */
const marketQuery: Partial<Record<number, string>> = {
  [EXCHANGE_TYPE.HK]: 'HK',
  [EXCHANGE_TYPE.US]: 'US',
  [STOCK_CONNECT]: 'HGT,SGT',
}

const todayQuery = (exchangeType: number) => ({ market: $env.isQuelvar ? 'OP' : marketQuery[exchangeType] })

/** Today's orders, newest first. */
export function useTodayOrders(exchangeType: () => number) {
  return useTradeList(
    () => todayQuery(exchangeType()),
    (query) => tradeApi.stockOrderTodayList(query),
    ROUND,
  )
}

/** What today's orders have traded. */
export function useTodayDeals(exchangeType: () => number) {
  return useTradeList(
    () => todayQuery(exchangeType()),
    (query) => tradeApi.stockOrderTodayBusiness(query),
    ROUND,
  )
}

export interface OrderFilter {
  /** Codes joined by commas; absent: all. */
  status?: string
  /** First and last day as YYYYMMDD. */
  days?: [begin: string, end: string]
}

const RANGE = 6
const NO_RANGE = 4

const filterQuery = ({ status, days }: OrderFilter) => ({
  dateFlag: days ? RANGE : NO_RANGE,
  entrustBeginDate: days?.[0] ?? '',
  entrustEndDate: days?.[1] ?? '',
  status: status || undefined,
})

/** Orders that wait for a price, or did. */
export function useConditionOrders(filter: () => OrderFilter) {
  return useTradeList(
    filter,
    (asked) => tradeApi.smartOrderList({ pageNum: 1, pageSize: 200, query: filterQuery(asked) }),
    ROUND,
  )
}

const PAGE = 40

type HistoryFilter = OrderFilter & { exchangeType: number }

/** All orders at once take their time, and nobody asks for them again. */
const patiently: RequestConfig = { isImpatient: false, retryTimes: 1 }

/** The newest `size` orders, in as many steps as the broker's longest page makes necessary. */
async function askHistory({ exchangeType, ...filter }: HistoryFilter, size: number, config?: RequestConfig) {
  const query = { market: marketQuery[exchangeType], ...filterQuery(filter) }
  const ask = (pageNum: number, pageSize: number) =>
    tradeApi.queryHisOrder({ containsTotalCount: true, pageNum, pageSize, query }, config)

  const { list, total } = await ask(1, size)
  const orders = new Map(list.map((order) => [order.orderId, order]))
  for (let page = 2, added = list; added.length && orders.size < Math.min(size, total); page++) {
    added = (await ask(page, list.length)).list
    for (const order of added) orders.set(order.orderId, order) // a new order has moved the others on
  }
  return { total, list: [...orders.values()] }
}

/** All orders, those of today too, newest first. `more` lengthens the list by a page, `whole` asks for the rest. */
export function useOrderHistory(filter: () => HistoryFilter) {
  let size = PAGE
  let sizeFor = ''

  const list = useTradeList(
    filter,
    (asked) => {
      const key = JSON.stringify(asked)
      if (key !== sizeFor) size = PAGE
      sizeFor = key
      return askHistory(asked, size)
    },
    ROUND,
  )
  const hasMore = computed(
    () => !!list.answer.value && list.answer.value.list.length < list.answer.value.total,
  )

  function more() {
    if (!hasMore.value) return
    const longer = (Math.ceil(list.answer.value!.list.length / PAGE) + 1) * PAGE
    if (list.isLoading.value && size === longer) return
    size = longer
    list.reload()
  }
  async function whole(): Promise<OrderRecord[]> {
    if (!list.answer.value) return []
    return (
      hasMore.value ? await askHistory(filter(), list.answer.value.total, patiently) : list.answer.value
    ).list
  }
  return { ...list, hasMore, more, whole }
}
