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

/**
 * The user's own trades of the stock shown, asked for once for each stock, period and past day, and again when the
 * chart has older bars.
 */
export function useTradeMarks(props: KlineChartProps, bars: Readonly<Ref<ChartBars>>) {
  const marks = shallowRef<TradeMark[]>([])
  let asked = ''
  /** First day of what was asked for. */
  let since = ''
  let retryAt = 0

  async function load({ type, list }: ChartBars) {
    const question = [props.stock, type, props.time].join()
    const beginDate = dayOf(list[0]!.latestTime)
    const isSame = question === asked
    if (isSame && beginDate >= since && Date.now() < retryAt) return
    asked = question
    since = beginDate
    retryAt = Infinity
    if (!isSame) marks.value = []
    const isCurrent = () => question === asked && beginDate === since
    const { market, symbol } = parseStockIdStr(props.stock)
    try {
      const reply = await orderApi.queryOrderKline({
        type: isTimeSharing(type) ? 0 : 1,
        market,
        symbol,
        beginDate,
        endDate: dayOf(list.at(-1)!.latestTime),
      })
      if (isCurrent()) marks.value = tradeMarksOf(reply)
    } catch {
      if (isCurrent()) retryAt = Date.now() + RETRY_TIME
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
