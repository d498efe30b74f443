/*
 * Turns the bars in the chart into a question for the order service, and its reply into marks to
 * draw. The question is undefined when marks are unwanted or impossible, or when no bar gives a
 * first and last day. A reply keeps the account, stock and kind it was asked for, since it
 * outlives its question until the next one comes, and the computed value at the end compares these
 * with the present ones before it hands out marks.
 */
import { computed, type Ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { parseStockIdStr } from '../../core/session/stockId'
import { MINUTE } from '../../core/timing'
import { BusinessKLineType, isTimeSharing, KLineType } from '../../net/records/klineTypes'
import { orderApi } from '../../net/trade/orderApi'
import { useAnswer } from '../../net/asking/useAnswer'
import { onTradeChange } from '../../trade'
import type { KlineChartProps } from '../klineChartProps'
import type { ChartBars } from '../model/chartBars'
import { tradeMarksOf, type TradeMark } from '../model/tradeMarks'

const dayOf = (latestTime: number) => String(latestTime).slice(0, 8)
/** As the broker tells them apart: for lines, and for bars of a day. */
const kindOf = (type: KLineType) => (isTimeSharing(type) ? 0 : 1)
/**
 * One shared array, so that having no marks stays the same value and doesn't wake those who watch
 * it.
 */
const NONE: TradeMark[] = []

/** The user's own trades of the stock and the days that the chart shows. */
export function useTradeMarks(props: KlineChartProps, bars: Readonly<Ref<ChartBars>>) {
  const { answer, reload } = useAnswer(
    () => {
      const { type, list } = bars.value
      const isWanted = props.businessKlines?.includes(BusinessKLineType.BKLT_TRANSACTION_POINT)
      const hasMarks = type === KLineType.KT_DAY || isTimeSharing(type)
      // The check of the list's length has to come before the next line, which reads its first and
      // last bar.
      if (!isWanted || !hasMarks || !list.length || !$bus.openedAccount || $env.isQuelvar) return undefined
      const [beginDate, endDate] = [dayOf(list[0]!.latestTime), dayOf(list.at(-1)!.latestTime)]
      const about = { account: $bus.fundAccount, stock: props.stock }
      return { ...about, type: kindOf(type), beginDate, endDate } as const
    },
    async ({ account, stock, ...period }) => {
      const { market, symbol } = parseStockIdStr(stock)
      const reply = await orderApi.queryOrderKline({ market, symbol, ...period })
      return { account, stock, type: period.type, marks: tradeMarksOf(reply) }
    },
    // They stay while those of older bars are on their way.
    { every: MINUTE, staysUntilNext: true },
  )
  onTradeChange(reload)

  return computed(() => {
    const { account, stock, type, marks = NONE } = answer.value ?? {}
    const isOfThese = account === $bus.fundAccount && stock === props.stock
    // Kinds are compared, not types, so marks stay when one time-sharing type follows another.
    return isOfThese && type === kindOf(bars.value.type) ? marks : NONE
  })
}
