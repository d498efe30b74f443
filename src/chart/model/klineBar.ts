import { formatText2Time } from '../../core/dates'
import { KLineType, type KlinePoint, type KlineSeries } from '../../net/klineTypes'

/** One bar, or one minute of a time-sharing line, with its prices and amounts as decimal numbers. */
export interface KLineBar {
  /** The digits YYYYMMDDHHmmssSSS. `barTime` makes them readable. */
  latestTime: number
  open: number
  high: number
  low: number
  close: number
  preClose: number
  /** The last price within the bar. */
  price: number
  /** Not a number where the server sends none. */
  avg: number
  netchng: number
  /** Hundredths of a percent. */
  pctchng: number
  amount: number
  volume: number
}

interface Reply {
  list?: readonly KlinePoint[]
  priceBase?: KlineSeries['priceBase']
}

export function normalizeKLineList({ list = [], priceBase = 2 }: Reply, isLine: boolean): KLineBar[] {
  const divisor = 10 ** priceBase
  const decimal = (value: number | undefined) => (value === undefined ? NaN : value / divisor)
  return list.map((point) => ({
    latestTime: point.latestTime,
    open: decimal(point.open),
    high: decimal(point.high),
    low: decimal(point.low),
    close: decimal(point.close),
    preClose: decimal(point.preClose),
    price: decimal(isLine ? point.price : point.close),
    avg: decimal(point.avg),
    netchng: decimal(point.netchng),
    pctchng: point.pctchng ?? 0,
    amount: decimal(point.amount),
    volume: point.volume ?? 0,
  }))
}

/** When a bar was: the day, and for less than a day the minute too. */
export function barTime({ latestTime }: KLineBar, type: KLineType): string {
  return formatText2Time(latestTime, type < KLineType.KT_DAY ? 'time' : 'date')
}

/** The price that changes are counted from: yesterday's close, where the first bar has it. */
export function basePrice(bars: readonly KLineBar[]): number {
  return bars[0]?.preClose || (bars.at(-1)?.preClose ?? NaN)
}
