/** The period of a chart's series. */
export enum KLineType {
  /** Time-sharing: the prices within a day, or within five. */
  TIME_SHARING = -1,
  TIME_SHARING_DAY5 = -2,
  KT_MIN1 = 1,
  KT_MIN5 = 2,
  KT_MIN10 = 3,
  KT_MIN15 = 4,
  KT_MIN30 = 5,
  KT_MIN60 = 6,
  KT_DAY = 7,
  KT_WEEK = 8,
  KT_MONTH = 9,
  KT_MNT3 = 10,
  KT_MNT12 = 12,
}

const TIME_SHARING_TYPES = [KLineType.TIME_SHARING, KLineType.TIME_SHARING_DAY5]

export function isTimeSharing(type: KLineType): boolean {
  return TIME_SHARING_TYPES.includes(type)
}

/** Adjustment of old prices for splits and dividends. */
export enum KLineDirection {
  KD_NONE = 0,
  KD_FORWARD = 1,
  KD_BACKWARD = 2,
}

/** What a chart draws over its bars. */
export enum BusinessKLineType {
  BKLT_CURRENT_PRICE = 0,
  BKLT_POSITION_COST = 1,
  /** The user's buys and sells. */
  BKLT_TRANSACTION_POINT = 2,
}

/** The words of push topics for periods and adjustments. */
export const KLINE_PERIOD_TOPIC: Partial<Record<KLineType, string>> = {
  [KLineType.KT_MIN1]: 'm1',
  [KLineType.KT_MIN5]: 'm5',
  [KLineType.KT_MIN10]: 'm10',
  [KLineType.KT_MIN15]: 'm15',
  [KLineType.KT_MIN30]: 'm30',
  [KLineType.KT_MIN60]: 'm60',
  [KLineType.KT_DAY]: 'd',
  [KLineType.KT_WEEK]: 'w',
  [KLineType.KT_MONTH]: 'mn1',
  [KLineType.KT_MNT3]: 'mn3',
  [KLineType.KT_MNT12]: 'y',
}

export const KLINE_DIRECTION_TOPIC: Record<KLineDirection, string> = {
  [KLineDirection.KD_NONE]: 'none',
  [KLineDirection.KD_FORWARD]: 'fw',
  [KLineDirection.KD_BACKWARD]: 'bw',
}

/**
 * One bar, or one point of a time-sharing line, which has a `price` in place of `open`, `high`, `low` and
 * `close`. Prices and amounts are whole numbers, to be divided by 10 to the power of `priceBase`.
 */
export interface KlinePoint {
  /** The digits YYYYMMDDHHmmssSSS. */
  latestTime: number
  price?: number
  open?: number
  high?: number
  low?: number
  close?: number
  avg?: number
  preClose?: number
  netchng?: number
  /** Hundredths of a percent. */
  pctchng?: number
  volume?: number
  amount?: number
  priceBase?: number
}

export interface KlineSeries {
  /** Oldest first. */
  list: KlinePoint[]
  priceBase?: number
  /** Trading days that a time-sharing series covers. */
  days?: number
  symbol?: string
  level?: number
  showLevel?: number
  /** Time-sharing: of each day whether it was a half one, as its after-hours trading tells. */
  halfDays?: boolean[]
  /** Time-sharing: which hours the first day has. */
  dayKind?: number
  /** The series could not be had. Without it, one without points has none. */
  hasFailed?: boolean
  _fetch_type?: 'init' | 'http' | 'delay' | 'socket'
}
