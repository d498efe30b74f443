import type { UsSession } from '../core/session/usSession'
import type { BusinessKLineType, KLineDirection, KLineType } from '../net/records/klineTypes'
import type { QuoteRow } from '../net/records/quoteRow'
import { type PointerPosition } from '../plot'
import type { IndicatorSettings, MainIndicator, SubIndicator } from './indicators/indicators'
import type { KLineBar } from './model/klineBar'

export interface KlineChartProps extends IndicatorSettings {
  /** Market and symbol. */
  stock: string
  type?: KLineType
  direction?: KLineDirection
  session?: UsSession
  /** The stock's quote row. Live bars are loaded once it is there. */
  stockDetail?: Partial<QuoteRow> | null
  businessKlines?: BusinessKLineType[]
  /** Drawn over the candles. */
  mainIndicator?: MainIndicator | ''
  /** Drawn in panes below them, at most four. */
  technicalIndicators?: SubIndicator[]
  /** The user can choose among the US sessions: the extended ones are shaded. */
  showTimeSharingTab?: boolean
  /** Shows this past day, a date and time as text, and no live prices. */
  time?: string
  /** Unique among the charts on screen. */
  chartId?: string
  /** A drawing tool is in use: the chart neither zooms nor moves. */
  isDragging?: boolean
}

export interface KlineChartEmits {
  /** The newest bar after each delivery; null without one. */
  'get-lastprice': [bar: KLineBar | null]
  changeStockInfo: [bar: KLineBar]
  /** The bar under the cross-hair. */
  changeStockPrice: [bar: KLineBar | null, pointer?: PointerPosition]
  chartDblCick: [{ time: string; activeType: KLineType; stock: string }]
}
