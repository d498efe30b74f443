import { ARBR } from './arbr'
import { BOLL } from './boll'
import { CR } from './cr'
import { DMA } from './dma'
import { EMA } from './ema'
import { EMV } from './emv'
import type { Indicator } from './indicator'
import { KDJ } from './kdj'
import { MA } from './ma'
import { MACD } from './macd'
import { MAVOL } from './mavol'
import { RSI } from './rsi'
import { SAR } from './sar'
import { WR } from './wr'

/** Drawn over the candles, one at a time. */
export const mainIndicatorObj = { MA, EMA, BOLL, SAR }
/** Drawn in panes of their own. */
export const subIndicatorObj = { ARBR, DMA, MACD, KDJ, MAVOL, RSI, EMV, WR, CR }

export type MainIndicator = keyof typeof mainIndicatorObj
export type SubIndicator = keyof typeof subIndicatorObj
export type IndicatorCode = MainIndicator | SubIndicator

export const indicators: Record<IndicatorCode, Indicator> = { ...mainIndicatorObj, ...subIndicatorObj }

/** Parameters and shown lines, by indicator, as the user has set them. */
export interface IndicatorSettings {
  calcParamsMapper?: Partial<Record<IndicatorCode, number[]>>
  drawLinesMapper?: Partial<Record<IndicatorCode, boolean[]>>
}

/** So many periods it takes a smoothed line to forget its start. */
const PERIODS_TO_SETTLE = 4

/** How many bars the slowest of these indicators looks back. */
export function longestPeriod(
  codes: readonly IndicatorCode[],
  { calcParamsMapper }: IndicatorSettings,
): number {
  const periods = codes.flatMap((code) => {
    const { defaults, periods = defaults.length, isSmoothed } = indicators[code]
    const counts = (calcParamsMapper?.[code] ?? defaults).slice(0, periods)
    return counts.map((count) => Number(count) * (isSmoothed ? PERIODS_TO_SETTLE : 1))
  })
  return Math.max(0, ...periods.filter(Number.isFinite))
}
