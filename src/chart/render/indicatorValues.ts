import { at } from '../../core/at'
import { $color } from '../../core/theme/color'
import { formatStockPrice } from '../../core/texts/formatters'
import { lineColors } from '../../core/theme/indicatorColors'
import { type LegendItem } from '../../plot'
import { IndicatorSeries } from '../indicators/indicator'
import { indicators, type IndicatorCode, type IndicatorSettings } from '../indicators/indicators'
import type { KLineBar } from '../model/klineBar'
import type { BarWindow } from '../model/barWindow'

export interface IndicatorLine {
  name: string
  color: string
  /** One for each bar in view. */
  values: readonly number[]
  isShown: boolean
}

/** The bars of MACD have the colours of prices; their value is told in red. */
const colorsOf = (code: IndicatorCode): readonly string[] =>
  code === 'MACD' ? [lineColors[0], lineColors[1], $color.red] : lineColors

/** An indicator's name, and what its lines are at one bar in view. */
export function legendItems(
  code: IndicatorCode,
  lines: readonly IndicatorLine[],
  index: number,
  /** Lines over the candles are 0 until they begin. */
  format: (value: number) => string = (value) => formatStockPrice(value || NaN),
): LegendItem[] {
  const shown = lines.filter(({ isShown }) => isShown)
  const values = shown.map(({ name, color, values }) => ({ name, color, text: format(values[index] ?? NaN) }))
  return [{ text: code, color: $color.fontWhite2 }, ...values]
}

/** The indicators of one chart. What they have worked out stays while their parameters do. */
export class IndicatorValues {
  private readonly series = new Map<IndicatorCode, { key: string; series: IndicatorSeries }>()

  linesOf(
    code: IndicatorCode,
    bars: readonly KLineBar[],
    { start, end }: BarWindow,
    { calcParamsMapper, drawLinesMapper }: IndicatorSettings,
  ): IndicatorLine[] {
    const series = this.seriesOf(code, calcParamsMapper?.[code])
    const rows = series.valuesOf(bars, start, end)
    const flags = drawLinesMapper?.[code]
    return series.lines.map((name, line) => ({
      name,
      color: at(colorsOf(code), line),
      values: rows.map((row) => at(row, line)),
      isShown: !flags || !!flags[line],
    }))
  }

  private seriesOf(code: IndicatorCode, params: number[] | undefined) {
    const key = String(params)
    const present = this.series.get(code)
    if (present?.key === key) return present.series
    const series = new IndicatorSeries(indicators[code], params)
    this.series.set(code, { key, series })
    return series
  }
}
