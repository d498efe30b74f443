/*
 * Holds the choices that the chart's panel offers, in the order of the arrays, with labels read
 * once when the module loads. `nextOf` steps through such a list by value and wraps round at the
 * end. A value that is not in the list leads to the first choice, and an empty list gives the
 * value back.
 */
import { $env } from '../../core/environment/env'
import { BusinessKLineType, KLineDirection, KLineType } from '../../net/records/klineTypes'
import type { MainIndicator, SubIndicator } from '../indicators/indicators'
import { texts } from './texts'

interface Choice<T> {
  value: T
  label: string
}

/** The choice after this one; after the last comes the first. */
export const nextOf = <T>(list: readonly { value: T }[], chosen: T): T =>
  list[(list.findIndex(({ value }) => value === chosen) + 1) % list.length]?.value ?? chosen

/**
 * `tabsOf(false)` returns this very array and not a copy, so a caller that sorts or changes it
 * would change the tabs everywhere.
 */
const periods: Choice<KLineType>[] = [
  { value: KLineType.TIME_SHARING, label: texts.timeSharing },
  { value: KLineType.TIME_SHARING_DAY5, label: texts.fiveDays },
  { value: KLineType.KT_DAY, label: texts.day },
]
/**
 * Placed after the periods above by `tabsOf`, so the tabs run from short to long.
 */
const longPeriods: Choice<KLineType>[] = [
  { value: KLineType.KT_WEEK, label: texts.week },
  { value: KLineType.KT_MONTH, label: texts.month },
  { value: KLineType.KT_MNT3, label: texts.quarter },
  { value: KLineType.KT_MNT12, label: texts.year },
]
/** The periods that have a tab of their own. */
export const tabsOf = (hasLongPeriods: boolean) => (hasLongPeriods ? [...periods, ...longPeriods] : periods)

/**
 * Not part of `tabsOf`, so whoever shows the tabs has to offer these separately.
 */
export const minutePeriods: Choice<KLineType>[] = [
  { value: KLineType.KT_MIN1, label: texts.minutes1 },
  { value: KLineType.KT_MIN5, label: texts.minutes5 },
  { value: KLineType.KT_MIN15, label: texts.minutes15 },
  { value: KLineType.KT_MIN30, label: texts.minutes30 },
  { value: KLineType.KT_MIN60, label: texts.minutes60 },
]

export const directions: Choice<KLineDirection>[] = [
  { value: KLineDirection.KD_FORWARD, label: texts.forward },
  { value: KLineDirection.KD_BACKWARD, label: texts.backward },
  { value: KLineDirection.KD_NONE, label: texts.unadjusted },
]

/** Lines that the user can have beside that of the prices. */
export const businessKLines: readonly BusinessKLineType[] = [
  BusinessKLineType.BKLT_CURRENT_PRICE,
  ...($env.isQuelvar ? [] : [BusinessKLineType.BKLT_TRANSACTION_POINT]),
]

/**
 * Plain names without labels, unlike the choices above, so they do not fit `nextOf`, which looks
 * for a `value`.
 */
export const mainIndicatorList: MainIndicator[] = ['MA', 'SAR', 'EMA', 'BOLL']
export const technicalIndicatorList: SubIndicator[] = [
  'ARBR',
  'DMA',
  'MACD',
  'KDJ',
  'RSI',
  'EMV',
  'WR',
  'CR',
  'MAVOL',
]
