import { formatText2Time } from '../../core/dates'
import { KLineType, type KlinePoint, type KlineSeries } from '../../net/klineTypes'

/** One bar, or one minute of a time-sharing line, with its prices and amounts as decimal numbers. */
export interface KLineBar extends KlinePoint {
  /** `latestTime` as people read it. */
  time: string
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
  amount: number
  volume: number
}

interface Reply {
  list?: readonly KlinePoint[]
  priceBase?: KlineSeries['priceBase']
}

export function normalizeKLineList(
  { list = [], priceBase = 2 }: Reply,
  { isLine, type }: { isLine: boolean; type: KLineType },
): KLineBar[] {
  const divisor = 10 ** priceBase
  const decimal = (value: number | undefined) => (value === undefined ? NaN : value / divisor)
  const timeKind = type < KLineType.KT_DAY ? 'time' : 'date'

  return list.map((point) => ({
    ...point,
    time: formatText2Time(point.latestTime, timeKind),
    open: decimal(point.open),
    high: decimal(point.high),
    low: decimal(point.low),
    close: decimal(point.close),
    preClose: decimal(point.preClose),
    price: decimal(isLine ? point.price : point.close),
    avg: decimal(point.avg),
    netchng: decimal(point.netchng),
    amount: decimal(point.amount),
    volume: point.volume ?? 0,
  }))
}

/** The price that changes are counted from: yesterday's close, where the first bar has it. */
export function basePrice(bars: readonly KLineBar[]): number {
  return bars[0]?.preClose || (bars.at(-1)?.preClose ?? NaN)
}
