import { formatText2Time } from '../../core/texts/dates'
import { KLineType, type KlinePoint, type KlineSeries } from '../../net/records/klineTypes'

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

const decimals = ['open', 'high', 'low', 'close', 'preClose', 'price', 'avg', 'netchng', 'amount'] as const

/** Takes room only for what the server has sent: of 100,000 bars a third less. The rest reads as not a number. */
class Bar {
  latestTime: number
  pctchng: number
  volume: number

  constructor(point: KlinePoint, divisor: number, isLine: boolean) {
    this.latestTime = point.latestTime
    this.pctchng = point.pctchng ?? 0
    this.volume = point.volume ?? 0
    for (const name of decimals) {
      const value = point[name === 'price' && !isLine ? 'close' : name]
      if (value !== undefined) (this as unknown as KLineBar)[name] = value / divisor
    }
  }
}
Object.assign(Bar.prototype, Object.fromEntries(decimals.map((name) => [name, NaN])))

export function normalizeKLineList({ list = [], priceBase = 2 }: Reply, isLine: boolean): KLineBar[] {
  const divisor = 10 ** priceBase
  return list.map((point) => new Bar(point, divisor, isLine) as KLineBar)
}

/** When a bar was: the day, and for less than a day the minute too. */
export function barTime({ latestTime }: KLineBar, type: KLineType): string {
  return formatText2Time(latestTime, type < KLineType.KT_DAY ? 'time' : 'date')
}

/** The price that changes are counted from: yesterday's close, where the first bar has it. */
export function basePrice(bars: readonly KLineBar[]): number {
  return bars[0]?.preClose || (bars.at(-1)?.preClose ?? NaN)
}
