import type { BusinessKLineType, KLineDirection, KLineType } from '../../net/records/klineTypes'
import type { TradingDay } from '../../quote'
import type { IndicatorSettings, MainIndicator, SubIndicator } from '../indicators/indicators'
import type { BarWindow } from '../model/barWindow'
import type { KLineBar } from '../model/klineBar'
import type { TradeMark } from '../model/tradeMarks'

/** All that decides the picture of a stock's chart. */
export interface ChartView extends IndicatorSettings {
  type: KLineType
  /** All that are loaded, oldest first. */
  bars: readonly KLineBar[]
  window: BarWindow
  direction?: KLineDirection
  day: TradingDay
  /** Which days of a line were half ones. */
  halfDays?: readonly boolean[]
  /** The hours before and after the regular session are in view, and shaded. */
  hasExtendedHours?: boolean
  /** Shares in a lot, where volumes are told in lots. */
  lotSize: number
  mainIndicator?: MainIndicator | ''
  technicalIndicators?: readonly SubIndicator[]
  businessKlines?: readonly BusinessKLineType[]
  /** Shown where the business lines ask for the user's trades. */
  tradeMarks?: readonly TradeMark[]
}
