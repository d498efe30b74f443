/*
 * Builds chart bars by walking back from the latest day and turning each day into minute bars or
 * one day bar. Day bars of the same week, month, quarter or year are joined. A factor carried
 * along the walk scales prices for dilution. Bars gather newest first and are cut and reversed at
 * the end.
 */
import { KLineDirection, KLineType } from '../../src/net/records/klineTypes'
import { dateOf, readDay, type Day } from './exchanges'
import { dilution, preCloseOn } from './history'
import { barOf, type Bar } from './quote'
import type { Security } from './security'
import { slotsUntil, sumUntil } from './tape'

/** A bar of a chart, with the price from which its change counts. */
export interface PeriodBar extends Bar {
  /** The first minute or day of its period. */
  stamp: number
  preClose: number
  /** The amount at adjusted prices, where they differ from those that were paid. */
  adjustedAmount?: number
}

interface BarQuery {
  type: KLineType
  direction: KLineDirection
  count: number
  /** The latest stamp wanted. */
  until?: number
}

const minutes: Partial<Record<KLineType, number>> = {
  [KLineType.KT_MIN1]: 1,
  [KLineType.KT_MIN5]: 5,
  [KLineType.KT_MIN10]: 10,
  [KLineType.KT_MIN15]: 15,
  [KLineType.KT_MIN30]: 30,
  [KLineType.KT_MIN60]: 60,
}

/**
 * Counts months across years, so the same month of two years stays apart: March 2024 is 2024 * 12
 * + 2 = 24290. Divided by 3 that gives quarter 8096, by 12 the year 2024.
 */
const monthOf = (day: Day) => dateOf(day).getUTCFullYear() * 12 + dateOf(day).getUTCMonth()

/** Days with the same number share a bar. */
const periods: Partial<Record<KLineType, (day: Day) => number>> = {
  // Five day numbers make a week: 10 to 14 all give 2.
  [KLineType.KT_WEEK]: (day) => Math.floor(day / 5),
  [KLineType.KT_MONTH]: monthOf,
  [KLineType.KT_MNT3]: (day) => Math.floor(monthOf(day) / 3),
  [KLineType.KT_MNT12]: (day) => Math.floor(monthOf(day) / 12),
}

/** The newest bars at a moment, oldest first. */
export function readBars(security: Security, time: number, query: BarQuery): PeriodBar[] {
  const { type, direction, count, until } = query
  const { firstDay, lastDay, hours } = security
  const today = Math.min(hours.dayAt(time), lastDay)
  const size = minutes[type]
  const periodOf = periods[type] ?? ((day: Day) => day)
  // A stamp is YYYYMMDD and nine more digits, which the division cuts off. Whole periods are
  // compared, so a week bar that contains `until` also keeps its later days.
  const lastPeriod = until === undefined ? Infinity : periodOf(readDay(Math.floor(until / 1e9)))

  const bars: PeriodBar[] = []
  let period: number | undefined
  let factor = 1
  // Forward adjustment leaves today's prices alone. Backward starts at the inverse of the whole
  // dilution, so that the daily steps end at 1 on the first day: with a single dilution of 0.5,
  // newer prices are doubled.
  if (direction === KLineDirection.KD_BACKWARD) factor /= dilution(security, firstDay, today)
  for (let day = today; day >= firstDay; day--) {
    if (periodOf(day) <= lastPeriod) {
      // A joined bar is complete only when the walk reaches another period; stopping at the count
      // alone would lose its oldest days.
      if (bars.length >= count && (size || periodOf(day) !== period)) break
      if (size) {
        const ofDay = minuteBars(security, day, time, size).filter(
          ({ stamp }) => stamp <= (until ?? Infinity),
        )
        bars.push(...ofDay.reverse().map((bar) => adjust(bar, factor)))
      } else {
        const bar = dayBar(security, day, time)
        const adjusted = bar && adjust(bar, factor)
        if (adjusted && periodOf(day) === period) bars.push(joinBars(adjusted, bars.pop()!))
        else if (adjusted) bars.push(adjusted)
        // Days without trades must not change the period, or the next join would pop a bar of
        // another one.
        if (adjusted) period = periodOf(day)
      }
    }
    // Comes after the day's own bars, because this dilution concerns only older days. It also runs
    // for days later than `until`, which still count towards the factor.
    if (direction !== KLineDirection.KD_NONE) factor *= dilution(security, day - 1, day)
  }
  return bars.slice(0, count).reverse()
}

function dayBar(security: Security, day: Day, time: number): PeriodBar | undefined {
  const sum = sumUntil(security, day, time)
  if (!sum) return undefined
  const stamp = security.hours.minuteStamp(day, 0)
  return { ...barOf(security, sum), stamp, preClose: preCloseOn(security, day) }
}

/** Minutes without a trade keep the price of the one before. */
function minuteBars(security: Security, day: Day, time: number, size: number): PeriodBar[] {
  let price = preCloseOn(security, day)
  return slotsUntil(security, day, time, { size }).map(({ minute, sum }) => {
    const flat = { open: price, high: price, low: price, close: price, volume: 0, amount: 0 }
    const bar = {
      ...(sum ? barOf(security, sum) : flat),
      stamp: security.hours.minuteStamp(day, minute),
      preClose: price,
    }
    price = bar.close
    return bar
  })
}

const adjust = (bar: PeriodBar, factor: number): PeriodBar =>
  factor === 1
    ? bar
    : {
        ...bar,
        open: Math.round(bar.open * factor),
        high: Math.round(bar.high * factor),
        low: Math.round(bar.low * factor),
        close: Math.round(bar.close * factor),
        preClose: Math.round(bar.preClose * factor),
        adjustedAmount: bar.amount * factor,
      }

const adjustedAmountOf = ({ amount, adjustedAmount = amount }: PeriodBar) => adjustedAmount

/**
 * Open, stamp and preClose stay those of the older bar, so the change counts from before the
 * period began.
 */
const joinBars = (older: PeriodBar, newer: PeriodBar): PeriodBar => ({
  ...older,
  high: Math.max(older.high, newer.high),
  low: Math.min(older.low, newer.low),
  close: newer.close,
  volume: older.volume + newer.volume,
  amount: older.amount + newer.amount,
  adjustedAmount: adjustedAmountOf(older) + adjustedAmountOf(newer),
})
