import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { parseStockIdStr } from '../../core/stockId'
import { KLineDirection, KLineType, type KlinePoint } from '../../net/klineTypes'
import { quoteApi } from '../../net/quoteApi'
import { BEST_LEVEL } from '../../net/quoteFeeds'
import { followHistoryInfo, type HistoryInfo } from './historyInfo'

/** The day that the window shows, and its bar. */
export function useHistoryDay() {
  const historyInfo = shallowRef<HistoryInfo>()
  const stockGroupData = shallowRef<KlinePoint>()

  async function load(info: HistoryInfo) {
    const { market, symbol } = parseStockIdStr(info.stock)
    const day = info.time.replaceAll('-', '')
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
    if (info === historyInfo.value && String(bar?.latestTime).startsWith(day))
      stockGroupData.value = { ...bar!, priceBase }
  }

  watch(historyInfo, (info, before) => {
    if (info?.stock !== before?.stock || info?.time !== before?.time) stockGroupData.value = undefined
    // The figures that are missing then show as such.
    if (info) load(info).catch((error) => console.warn('getKlineData', error))
  })
  const stop = followHistoryInfo((info) => (historyInfo.value = info))
  onScopeDispose(() => stop?.())

  const time = computed({
    get: () => historyInfo.value?.time ?? '',
    set(day) {
      if (historyInfo.value) historyInfo.value = { ...historyInfo.value, time: day }
    },
  })
  return { historyInfo, stockGroupData, time }
}
