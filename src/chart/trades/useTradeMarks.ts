import { shallowRef, watch, type Ref } from 'vue'
import { $bus } from '../../core/bus'
import { $env } from '../../core/env'
import { parseStockIdStr } from '../../core/stockId'
import { BusinessKLineType, isTimeSharing, KLineType } from '../../net/klineTypes'
import { orderApi } from '../../net/trade/orderApi'
import type { KlineChartProps } from '../klineChartProps'
import type { ChartBars } from '../model/chartBars'
import { tradeMarksOf, type TradeMark } from '../model/tradeMarks'

/** After a failure. */
const RETRY_TIME = 30_000

const dayOf = (latestTime: number) => String(latestTime).slice(0, 8)

/** The user's own trades of the stock shown, asked for once for each stock, period and past day. */
export function useTradeMarks(props: KlineChartProps, bars: Readonly<Ref<ChartBars>>) {
  const marks = shallowRef<TradeMark[]>([])
  let asked = ''
  let retryAt = 0

  async function load({ type, list }: ChartBars) {
    const question = [props.stock, type, props.time].join()
    if (question === asked && Date.now() < retryAt) return
    asked = question
    retryAt = Infinity
    marks.value = []
    const { market, symbol } = parseStockIdStr(props.stock)
    try {
      const reply = await orderApi.queryOrderKline({
        type: isTimeSharing(type) ? 0 : 1,
        market,
        symbol,
        beginDate: dayOf(list[0].latestTime),
        endDate: dayOf(list.at(-1)!.latestTime),
      })
      if (question === asked) marks.value = tradeMarksOf(reply)
    } catch {
      if (question === asked) retryAt = Date.now() + RETRY_TIME
    }
  }

  watch(
    [bars, () => props.businessKlines],
    () => {
      const { type, list } = bars.value
      const isWanted = props.businessKlines?.includes(BusinessKLineType.BKLT_TRANSACTION_POINT)
      const hasMarks = type === KLineType.KT_DAY || isTimeSharing(type)
      if (isWanted && hasMarks && list.length && $bus.openedAccount && !$env.isQuelvar) void load(bars.value)
      else if (!list.length || !hasMarks) {
        marks.value = []
        asked = ''
      }
    },
    { immediate: true },
  )
  return marks
}
