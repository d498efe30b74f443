/*
 * Draws one indicator below the candles and serves as a pane for the cross-hair. The constructor
 * fixes range and scale from the lines given, so another window of bars needs a new object. After
 * that, draw puts lines, bars and the labels of both ends in place, and drawLegend tells the
 * values of whichever bar in view is asked for.
 */
import { at } from '../../core/at'
import { $color } from '../../core/theme/color'
import { formatBigNumber, formatStockPrice } from '../../core/texts/formatters'
import {
  type ChartBase,
  columnWidth,
  columnWidthOf,
  type CrossPane,
  FONT_SIZE,
  initBar,
  initLine,
  initScale,
  initText,
  type PaneRange,
  type Range,
  rangeOf,
  type ValueScale,
  valueScale,
} from '../../plot'
import type { SubIndicator } from '../indicators/indicators'
import { hasRisen } from '../layers/initKLine'
import type { KLineBar } from '../model/klineBar'
import { legendItems, type IndicatorLine } from './indicatorValues'

/** Which line of an indicator is drawn as bars, and what colours them. */
const barLines: Partial<
  Record<SubIndicator, { line: number; isRise(value: number, bar: KLineBar): boolean }>
> = {
  MACD: { line: 2, isRise: (value) => value > 0 },
  MAVOL: { line: 0, isRise: (_, bar) => hasRisen(bar) },
}

const LEGEND_HEIGHT = FONT_SIZE + 10

/** An indicator in a pane of its own below the candles. */
export class SubChart implements CrossPane {
  readonly start: number
  readonly end: number
  readonly scale: ValueScale
  private readonly range: Range

  constructor(
    private readonly chart: ChartBase,
    readonly code: SubIndicator,
    private readonly lines: readonly IndicatorLine[],
    { start, end }: PaneRange,
    /** Shares in a lot, in which volumes are told. */
    private readonly lotSize: number,
  ) {
    const values = lines.map((line) => line.values)
    // Bars need zero in their range: volumes from 500 to 900 get a scale from 0 to 900.
    this.range = barLines[code] ? rangeOf(...values, [0]) : rangeOf(...values)
    this.start = start
    this.end = end
    // The top is left to the legend, and the lowest value stays one pixel above the pane's end.
    this.scale = valueScale(this.range, end - 1, start + LEGEND_HEIGHT)
  }

  /** What the labels of its values need. */
  get columnWidth() {
    const { max } = this.range
    return this.code === 'MAVOL' ? columnWidthOf(this.format(max)) : columnWidth(max)
  }

  /**
   * An arrow function, as it is passed on without its object. With lots of 500, a volume of
   * 125,000 is told as 250.
   */
  readonly format = (value: number) =>
    this.code === 'MAVOL' ? formatBigNumber(Math.round(value / this.lotSize)) : formatStockPrice(value)

  /**
   * Values and bars share their index, so bars must be the window from which the lines were made.
   */
  draw(bars: readonly KLineBar[]) {
    const { chart, code, lines, scale, range, format } = this
    const asBars = barLines[code]
    lines.forEach(({ values, color, isShown }, line) => {
      if (line === asBars?.line) {
        const colorOf = (value: number, i: number) =>
          asBars.isRise(value, at(bars, i)) ? $color.riseColor : $color.fallColor
        // An empty list clears the bars drawn before the line was hidden.
        const data = isShown ? values.map((value, i) => ({ value, color: colorOf(value, i) })) : []
        initBar(chart, { layer: `bar_${code}`, data, scale })
      } else {
        initLine(chart, {
          layer: `sub_${code}_${line + 1}`,
          data: isShown ? values : [],
          scale,
          stroke: color,
        })
      }
    })
    const labels = [range.max, range.min].map((value) => ({ value, text: format(value) }))
    const pane = { start: this.start + LEGEND_HEIGHT, end: this.end }
    initScale(chart, { layer: `scaleY_${code}`, data: labels, scale, pane })
  }

  /** Tells the values of one bar in view. */
  drawLegend(index: number) {
    const { chart, code, lines, start } = this
    const items = legendItems(code, lines, index, this.format)
    initText(chart, `text_${code}`, items, start + 4)
  }
}
