/*
 * Picks the labels by period: one for each day of a five-day line, the first and last time of
 * ordinary bars, or opening, middle and end of a single day.
 */
import { isTimeSharing, KLineType } from '../../net/records/klineTypes'
import { pauseIn, tradingHours, type TradingDay } from '../../quote'
import { barTime, type KLineBar } from './klineBar'

/** Texts of the time axis for the bars in view, from left to right. */
export function timeLabels(bars: readonly KLineBar[], type: KLineType, day: TradingDay): string[] {
  const [oldest] = bars
  if (!oldest) return []
  if (type === KLineType.TIME_SHARING_DAY5) {
    // Month and day digits; the set drops repeats and keeps the order of the bars.
    const days = new Set(bars.map(({ latestTime }) => String(latestTime).slice(4, 8)))
    return [...days].map((digits) => `${digits.slice(0, 2)}/${digits.slice(2)}`)
  }
  const first = barTime(oldest, type)
  if (!isTimeSharing(type)) return [first, barTime(bars.at(-1)!, type)]

  // Cuts "2026-01-02 09:30" down to "09:30".
  const opening = first.slice(11)
  const hours = tradingHours(day, opening)
  const middle = pauseIn(hours)?.join('/') ?? hours.middle
  return [opening, ...(middle ? [middle] : []), hours.stretches.at(-1)![1]]
}
