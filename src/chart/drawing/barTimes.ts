import { formatText2Time } from '../../core/texts/dates'
import { isTimeSharing, KLineType } from '../../net/records/klineTypes'
import { pauseIn, tradingHours } from '../../quote'
import type { KLineBar } from '../model/klineBar'

const MINUTE = 60_000
const DAY = 1440 * MINUTE

/** From one bar to the next, weekends included. */
const STEPS: Record<KLineType, number> = {
  [KLineType.TIME_SHARING]: MINUTE,
  [KLineType.TIME_SHARING_DAY5]: MINUTE,
  [KLineType.KT_MIN1]: MINUTE,
  [KLineType.KT_MIN5]: 5 * MINUTE,
  [KLineType.KT_MIN10]: 10 * MINUTE,
  [KLineType.KT_MIN15]: 15 * MINUTE,
  [KLineType.KT_MIN30]: 30 * MINUTE,
  [KLineType.KT_MIN60]: 60 * MINUTE,
  [KLineType.KT_DAY]: (7 / 5) * DAY,
  [KLineType.KT_WEEK]: 7 * DAY,
  [KLineType.KT_MONTH]: (365 / 12) * DAY,
  [KLineType.KT_MNT3]: (365 / 4) * DAY,
  [KLineType.KT_MNT12]: 365 * DAY,
}

/** A clock time of the exchange in milliseconds. Counted as if it were UTC: no summer time tears a gap. */
export function parseTime(text: string): number {
  return Date.parse(`${text.replace(' ', 'T')}Z`)
}

/** "YYYY-MM-DD HH:mm:ss" */
export function timeText(time: number): string {
  return new Date(Math.round(time / 1000) * 1000).toISOString().slice(0, 19).replace('T', ' ')
}

export const timeOf = ({ latestTime }: KLineBar) => parseTime(formatText2Time(latestTime))

/** Turns times into numbers of bars and back, with parts of a bar between them, also before the first and after the last. */
export function barTimes(bars: readonly KLineBar[], type: KLineType, market: string) {
  const step = STEPS[type]
  const at = (index: number) => timeOf(bars[index]!)
  const meanStep = () => (bars.length > 1 ? (at(bars.length - 1) - at(0)) / (bars.length - 1) : step)

  /** The lunch break that a day's line has still before it takes no room there. */
  function nextPause(after: number) {
    const pause = isTimeSharing(type) && pauseIn(tradingHours({ market }))
    if (!pause) return { start: Infinity, length: 0 }
    const [from, to] = pause
    const date = timeText(after).slice(0, 10)
    const start = parseTime(`${date} ${from}`)
    return after > start
      ? { start: Infinity, length: 0 }
      : { start, length: parseTime(`${date} ${to}`) - start - step }
  }

  function index(time: number): number {
    const last = bars.length - 1
    if (time < at(0)) return (time - at(0)) / meanStep()
    if (time >= at(last)) {
      const { start, length } = nextPause(at(last))
      return last + ((time > start ? Math.max(start, time - length) : time) - at(last)) / step
    }
    let low = 0
    let high = last
    while (high - low > 1) {
      const middle = (low + high) >> 1
      if (at(middle) <= time) low = middle
      else high = middle
    }
    return low + (time - at(low)) / (at(high) - at(low))
  }

  function time(index: number): number {
    const last = bars.length - 1
    if (index < 0) return at(0) + index * meanStep()
    if (index >= last) {
      const { start, length } = nextPause(at(last))
      const time = at(last) + (index - last) * step
      return time > start ? time + length : time
    }
    const low = Math.floor(index)
    return at(low) + (index - low) * (at(low + 1) - at(low))
  }

  return { index, time }
}
