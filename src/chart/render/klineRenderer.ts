/*
 * Turns a view of bars into the layers of one svg chart and tells the caller how they were laid
 * out. Each draw slices the bars in view, shares out the surface, draws the grid, then scales,
 * bars, indicators and marks, and hands the panes to the cross-hair. Layout comes before the
 * drawing because it sets the widths and counts on the chart that later steps rely on. Between
 * draws the indicator lines are kept, so that the legends can follow the cross-hair without a new
 * draw.
 */
import { at } from '../../core/at'
import { formatStockPrice } from '../../core/texts/formatters'
import { BusinessKLineType, isTimeSharing, KLineType } from '../../net/records/klineTypes'
import { minutesIn, tradingHours } from '../../quote'
import {
  calcPartHeights,
  calcPriceScaleTicks,
  ChartBase,
  type Column,
  columnWidth,
  columnWidthOf,
  Crosshair,
  type CrossHandlers,
  type CrossPane,
  dayColumns,
  evenColumns,
  getPartRange,
  initGrid,
  initLine,
  initScale,
  initStraightLine,
  initText,
  initTimeScale,
  type PaneHeights,
  type Range,
  type ValueScale,
  valueScale,
  widen,
} from '../../plot'
import type { ChartRenderOptions } from '../chartOptionsPublisher'
import type { MainIndicator } from '../indicators/indicators'
import { initBuySoldPoint, placeMarks } from '../layers/initBuySoldPoint'
import { initCircles } from '../layers/initCircles'
import { initKLine } from '../layers/initKLine'
import { extendedHours } from '../model/extendedHours'
import { barTime, basePrice, type KLineBar } from '../model/klineBar'
import { candleRange, lineRange } from '../model/priceRange'
import type { TradeMark } from '../model/tradeMarks'
import { timeLabels } from '../model/timeLabels'
import type { ChartView } from './chartView'
import { drawTimeSharing, tradedIn } from './drawTimeSharing'
import { IndicatorValues, legendItems, type IndicatorLine } from './indicatorValues'
import { SubChart } from './subChart'

/** Room above and below the prices, as a share of their span. */
const PRICE_MARGIN = 0.1
/** What the highest and the lowest price need for their labels, in pixels. */
const LABEL_ROOM = 12
const TIME_ROW = 18
const LEGEND_ROW = 15
/**
 * Sets how close the grid lines are: a pane 200 high gets 200 / 30, cut to 6, plus one, so 7 rows.
 */
const GRID_ROW = 30
const PERCENT_COLUMN = 50

/** The same room as a share of the span of prices. */
const labelMargin = (height: number) => LABEL_ROOM / Math.max(LABEL_ROOM, height - 2 * LABEL_ROOM)

/** Draws a stock's chart: candles or a time-sharing line, indicators, scales and the cross-hair. */
export class KlineRenderer {
  readonly chart: ChartBase
  private readonly crosshair: Crosshair<KLineBar>
  private readonly indicatorValues = new IndicatorValues()
  /**
   * Cleared at each draw and set again only with a main indicator, so that no legend outlives its
   * lines.
   */
  private mainLegend?: { code: MainIndicator; lines: readonly IndicatorLine[] }
  private subCharts: readonly SubChart[] = []
  /** In the minutes of a time-sharing chart. */
  private traded = tradedIn([], 1)
  /** Of a line of five days. */
  private days?: readonly Column[]
  /** Which layers there are. */
  private layers = ''

  constructor(
    host: HTMLElement,
    chartId: string,
    handlers: CrossHandlers<KLineBar>,
    private readonly onMarkClick: (mark: TradeMark) => void,
  ) {
    this.chart = new ChartBase(host, chartId)
    this.crosshair = new Crosshair(this.chart, {
      ...handlers,
      // The legends change first, then the caller is told. On hiding they go back to the last bar
      // in view.
      onMove: (bar, pointer, index) => {
        this.drawLegends(index)
        handlers.onMove(bar, pointer, index)
      },
      onHide: () => {
        this.drawLegends(this.chart.barCount - 1)
        handlers.onHide()
      },
    })
  }

  /** Draws all anew, and tells how. */
  draw(view: ChartView, width: number, height: number): ChartRenderOptions {
    const { chart } = this
    // Only the bars in view. An index into these, as the cross-hair and the legends use, is not
    // one into view.bars.
    const data = view.bars.slice(view.window.start, view.window.end)
    this.keepLayersOf(view, data.length > 0)
    this.mainLegend = undefined

    const startY = view.mainIndicator && !isTimeSharing(view.type) ? LEGEND_ROW : 0
    chart.changeViewBox(width, height)
    const partHeights = this.layOut(view, data)
    const rows = Math.max(1, Math.floor(partHeights[0] / GRID_ROW) + 1)
    initGrid(chart, {
      layer: 'chart-grid',
      top: startY,
      bottom: partHeights[0],
      columns: this.days ?? evenColumns(chart.plot, 5),
      rows,
      shaded: this.extendedHoursOf(view),
      paneEnds: partHeights.slice(1).map((_, i) => getPartRange(partHeights, i + 1).end),
    })

    // Without bars there are no panes, so the caller gets no price scale and the grid stands
    // alone.
    const panes = data.length ? this.drawBars(view, data, partHeights, startY, rows) : []
    this.crosshair.update({
      data,
      panes,
      top: startY,
      base: isTimeSharing(view.type) ? basePrice(data) : undefined,
      label: (bar) => barTime(bar, view.type),
      point: isTimeSharing(view.type) ? ({ price }) => price : undefined,
    })
    // A cross-hair that is shown tells its bar again on update, and its onMove has then drawn the
    // legends for that bar. Drawing them here too would put them back to the last one.
    if (!this.crosshair.isShown) this.drawLegends(data.length - 1)
    const { chartId, container, scaleWidth, scaleRight, xCount } = chart
    return {
      chartId,
      container,
      data,
      bars: view.bars,
      width,
      height,
      scaleWidth,
      scaleRight,
      xCount,
      startY,
      partHeights,
      bands: chart.bands(),
      priceScale: panes[0]?.scale,
      direction: view.direction,
    }
  }

  destroy() {
    this.crosshair.destroy()
    this.chart.destroy()
  }

  /** Another kind of chart, or other indicators, begin with an empty surface. */
  private keepLayersOf(view: ChartView, hasBars: boolean) {
    const { mainIndicator, technicalIndicators, businessKlines } = view
    const isLine = isTimeSharing(view.type)
    // Compared as text, so new arrays with the same codes keep the layers, while another order of
    // codes clears them. A change between two kinds of candles does not count, since only isLine
    // is in the list.
    const choices = [hasBars, isLine, mainIndicator, technicalIndicators, businessKlines]
    const layers = JSON.stringify(choices)
    if (layers !== this.layers) this.chart.removeAll()
    this.layers = layers
  }

  /**
   * Reads days, so layOut has to run first. A single day takes the whole plot as one column; of
   * five days each has its own hours, with halfDays matched by index.
   */
  private extendedHoursOf({ hasExtendedHours, day, halfDays }: ChartView): Column[] {
    if (!hasExtendedHours) return []
    if (!this.days) return extendedHours(at(evenColumns(this.chart.plot, 1), 0), tradingHours(day))
    return this.days.flatMap((column, i) =>
      extendedHours(column, tradingHours({ ...day, isHalfDay: halfDays?.[i] })),
    )
  }

  /** Shares out the surface. Returns the heights of the panes. */
  private layOut(view: ChartView, data: readonly KLineBar[]): PaneHeights {
    const { chart } = this
    const isLine = isTimeSharing(view.type)
    // At most four indicators, and none for a line or without bars: slice is then not reached and
    // || gives the empty list.
    const codes = (!isLine && data.length && view.technicalIndicators?.slice(0, 4)) || []
    const partHeights = calcPartHeights(chart.height - TIME_ROW, isLine ? 1 : codes.length)

    this.subCharts = codes.map((code, i) => {
      const lines = this.indicatorValues.linesOf(code, view.bars, view.window, view)
      return new SubChart(chart, code, lines, getPartRange(partHeights, i + 1), view.lotSize)
    })
    this.traded = tradedIn(isLine ? data : [], view.lotSize)
    // The widest label decides, so the sub-charts and the traded amounts must exist by now.
    chart.scaleWidth = Math.max(
      columnWidth(data.at(-1)?.price || 0),
      columnWidthOf(this.traded.format(this.traded.range.max)),
      ...this.subCharts.map((subChart) => subChart.columnWidth),
    )
    chart.scaleRight = isLine && data.length ? PERCENT_COLUMN : 0
    chart.barCount = data.length
    const minutes = minutesIn(tradingHours(view.day))
    const isFiveDays = view.type === KLineType.TIME_SHARING_DAY5
    // A line gets a place for each minute of trading, also for those to come: with 391 minutes a
    // day, five days have 5 * 391 = 1955.
    chart.xCount = isLine ? (isFiveDays ? 5 : 1) * minutes : view.window.count
    // The last day may still be going on, so its length comes from the trading hours and not from
    // its points: 100 points can stand in a day of 391.
    const lastDay = tradingHours({ ...view.day, isHalfDay: view.halfDays?.at(-1) })
    this.days =
      isFiveDays && data.length ? dayColumns(data, chart.bands(), chart.plot, minutesIn(lastDay)) : undefined
    return partHeights
  }

  /** Returns the panes with their values, for the cross-hair. */
  private drawBars(
    view: ChartView,
    data: readonly KLineBar[],
    partHeights: PaneHeights,
    start: number,
    rows: number,
  ): CrossPane[] {
    const { chart } = this
    const { businessKlines } = view
    const isLine = isTimeSharing(view.type)
    const [end] = partHeights
    // Candles need 12 pixels at either end for labels. In 100 pixels that is 12 / (100 - 24),
    // about 0.158 of the span and more than the usual tenth; in 300 it is 0.043, and the tenth
    // holds. Under 36 pixels the divisor stays at 12, so the share is never above 1.
    const range = isLine
      ? widen(lineRange(data, view.day.market), PRICE_MARGIN)
      : widen(candleRange(data), Math.max(PRICE_MARGIN, labelMargin(end - start)))
    const scale = valueScale(range, end, start)
    const pane = { start, end, scale, format: (value: number) => formatStockPrice(value) }
    this.drawScales(view, data, range, pane, rows + 1)

    const hasMarks = businessKlines?.includes(BusinessKLineType.BKLT_TRANSACTION_POINT)
    // Placed before the candles are drawn: these get the marks too, so that the label of the
    // lowest price can move aside.
    const marks = placeMarks(chart, (hasMarks && view.tradeMarks) || [], data, { scale, isLine })
    // The price pane has to be first, since draw takes its scale from panes[0].
    const panes: CrossPane[] = [pane]
    if (isLine) {
      const volumePane = getPartRange(partHeights, 1)
      panes.push(drawTimeSharing(chart, { data, scale, volumePane, traded: this.traded }))
    } else {
      initKLine(chart, { layer: 'KLine', data, scale, marks })
      this.drawMainIndicator(view, data, scale)
      for (const subChart of this.subCharts) subChart.draw(data)
      panes.push(...this.subCharts)
    }
    if (businessKlines?.includes(BusinessKLineType.BKLT_CURRENT_PRICE))
      this.drawNewestPrice(view.bars.at(-1)!, pane)
    if (hasMarks) {
      // A pull also ends in a click; hasPulled keeps that from opening a mark.
      const onClick = (mark: TradeMark) => this.crosshair.hasPulled || this.onMarkClick(mark)
      const options = { layer: 'Line_BKLT_2', marks, scale, hasDots: !isLine, onClick }
      initBuySoldPoint(chart, options)
    }
    return panes
  }

  /**
   * Removing matters as much as drawing: the layer outlives a draw and would go on showing an
   * earlier price.
   */
  private drawNewestPrice({ price }: KLineBar, { start, end, scale }: CrossPane) {
    const y = scale.y(price)
    // Of older bars in view the newest price may be out of sight.
    if (y > start && y < end) initStraightLine(this.chart, 'Line_BKLT_0', y, '#FF9E0E')
    else this.chart.remove('Line_BKLT_0')
  }

  private drawScales(
    view: ChartView,
    data: readonly KLineBar[],
    range: Range,
    pane: CrossPane,
    count: number,
  ) {
    const { type, day } = view
    const prices = calcPriceScaleTicks(range, count, basePrice(data), isTimeSharing(type))
    initScale(this.chart, { layer: 'scaleY', data: prices, scale: pane.scale, pane })
    const labels = timeLabels(data, type, day)
    initTimeScale(this.chart, {
      layer: 'scaleX',
      labels,
      days: this.days,
      endsWithBars: !isTimeSharing(type),
    })
  }

  /** Lines over the candles, on their scale. */
  private drawMainIndicator(view: ChartView, bars: readonly KLineBar[], scale: ValueScale) {
    const code = view.mainIndicator
    if (!code) return
    const lines = this.indicatorValues.linesOf(code, view.bars, view.window, view)
    this.mainLegend = { code, lines }
    lines.forEach(({ values, color, isShown }, line) => {
      // A hidden line is drawn with no values, which empties its layer; skipping it would leave
      // the old line standing.
      const data = isShown ? values : []
      const layer = `Line_main_${line}`
      if (code === 'SAR') initCircles(this.chart, { layer, data, bars, scale })
      else initLine(this.chart, { layer, data, scale, stroke: color, isInner: true })
    })
  }

  /** What the indicators are at one bar in view. */
  private drawLegends(index: number) {
    const { mainLegend, subCharts } = this
    if (mainLegend) {
      const items = legendItems(mainLegend.code, mainLegend.lines, index)
      initText(this.chart, 'text_main', items, 0)
    }
    for (const subChart of subCharts) subChart.drawLegend(index)
  }
}
