import { computed, onScopeDispose, shallowRef } from 'vue'
import { parseStockIdStr } from '../../core/session/stockId'
import { KLineDirection, KLineType, type KlinePoint } from '../../net/records/klineTypes'
import { quoteApi } from '../../net/calls/quoteApi'
import { BEST_LEVEL } from '../../net/quotes/quoteFeeds'
import { useAnswer } from '../../net/asking/useAnswer'
import { followHistoryInfo, type HistoryInfo } from './historyInfo'

async function loadBar({
  stock,
  time,
}: Pick<HistoryInfo, 'stock' | 'time'>): Promise<KlinePoint | undefined> {
  const { market, symbol } = parseStockIdStr(stock)
  const day = time.replaceAll('-', '')
  const { list, priceBase } = await quoteApi.getKlineData({
    market,
    symbol,
    type: KLineType.KT_DAY,
    // At the prices of that day, as its line and its trades are.
    direction: KLineDirection.KD_NONE,
    start: `${day}000000000`,
    count: 1,
    level: BEST_LEVEL,
  })
  const bar = list?.[0]
  // Of a day without trading the server sends the bar before it.
  return String(bar?.latestTime).startsWith(day) ? { ...bar!, priceBase } : undefined
}

/** The day that the window shows, and its bar. */
export function useHistoryDay() {
  const historyInfo = shallowRef<HistoryInfo>()
  const asked = () => {
    const { stock, time } = historyInfo.value ?? {}
    return stock && time ? { stock, time } : undefined
  }
  const { answer: stockGroupData, failure, reload } = useAnswer(asked, loadBar)

  const stop = followHistoryInfo((info) => (historyInfo.value = info))
  onScopeDispose(() => stop?.())

  const time = computed({
    get: () => historyInfo.value?.time ?? '',
    set(day) {
      if (historyInfo.value) historyInfo.value = { ...historyInfo.value, time: day }
    },
  })
  return { historyInfo, stockGroupData, time, hasFailed: computed(() => !!failure.value), reload }
}
