import { isTimeSharing, KLineType } from '../../net/klineTypes'
import type { KLineBar } from './klineBar'
import { dayLabels, type TradingDay } from './tradingMinutes'

const monthDay = ({ time }: KLineBar) => `${time.slice(5, 7)}/${time.slice(8, 10)}`

/** Texts of the time axis for the bars in view, from left to right. */
export function timeLabels(bars: readonly KLineBar[], type: KLineType, day: TradingDay, isHalfDay?: boolean) {
  if (!bars.length) return []
  if (type === KLineType.TIME_SHARING_DAY5) return [...new Set(bars.map(monthDay))]
  if (isTimeSharing(type)) return dayLabels(bars[0].time.slice(11, 16), day, isHalfDay)
  return [bars[0], bars.at(-1)!].map(({ time }) => time)
}
