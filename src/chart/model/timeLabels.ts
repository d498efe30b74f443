import { isTimeSharing, KLineType } from '../../net/klineTypes'
import { barTime, type KLineBar } from './klineBar'
import { dayLabels, type TradingDay } from './tradingMinutes'

/** Texts of the time axis for the bars in view, from left to right. */
export function timeLabels(
  bars: readonly KLineBar[],
  type: KLineType,
  day: TradingDay,
  isHalfDay?: boolean,
): string[] {
  if (!bars.length) return []
  if (type === KLineType.TIME_SHARING_DAY5) {
    const days = new Set(bars.map(({ latestTime }) => String(latestTime).slice(4, 8)))
    return [...days].map((digits) => `${digits.slice(0, 2)}/${digits.slice(2)}`)
  }
  const first = barTime(bars[0], type)
  return isTimeSharing(type)
    ? dayLabels(first.slice(11), day, isHalfDay)
    : [first, barTime(bars.at(-1)!, type)]
}
