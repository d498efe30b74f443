import { createVNode, render, type CSSProperties } from 'vue'
import { formatBigNumber, formatStockPrice } from '../../core/texts/formatters'
import type { KLineType } from '../../net/records/klineTypes'
import { isMainland } from '../../quote'
import {
  BarValues,
  calcPriceScaleTicks,
  ChartBase,
  columnFor,
  Crosshair,
  type CrossPane,
  drawFrame,
  drawValueLabels,
  initBar,
  initStraightLine,
  type PaneRange,
  type PointerPosition,
  type Range,
  rangeOf,
  type ScaleLabel,
  type TimeMark,
  type ValueScale,
  valueScale,
} from '../../plot'
import type { KLineBar } from '../model/klineBar'
import { formatPointTime, lotsOf, pointRows } from './pointTexts'
import './smallChart.css'
import { texts } from './texts'

export interface SmallChartLook {
  /** Value labels stand beside the plot, not over it. */
  yAxisLabelOuter: boolean
  /** Share of the height that the price pane takes. */
  lineChartHeightRatio: number
  /** Where the box with a point's values lies: at one side of the plot, or at the pointer. */
  tooltipType: 'side' | 'follow'
}

/** What each kind of chart draws in its own way. */
export interface Drawing {
  marks: readonly TimeMark[]
  /** What the price pane has room for. `splits`: lines across it. */
  prices(splits: number): Range
  /** What changes are counted from. Candles have no such scale. */
  base?: number
  /** Of the line at the latest price. */
  latestColor: string
  /** Of what was traded. */
  colorOf(bar: KLineBar, index: number): string
  drawPrices(chart: ChartBase, scale: ValueScale, pane: PaneRange): void
}

interface Picture extends Drawing {
  market: string
  bars: readonly KLineBar[]
  /** The period of candles; none: a line of minutes. */
  type?: KLineType
  /** Places for bars across the plot. */
  places: number
}

const TIME_ROW = 16
const GAP = 10
const SPLIT_HEIGHT = 40
/** As in the style sheet, but for the distance to the pointer. */
const TIP = { width: 150, row: 20, padding: 10, distance: 10 }

/** Lines across the price pane. Mainland charts have one in the middle, which is at yesterday's close. */
function getPriceSplitCount({ start, end }: PaneRange, market: string): number {
  const count = Math.floor((end - start) / SPLIT_HEIGHT) - 1
  return Math.max(1, isMainland(market) && count % 2 === 0 ? count - 1 : count)
}

function priceLabels({ base = NaN, type }: Picture, range: Range, count: number): ScaleLabel[] {
  const labels = calcPriceScaleTicks(range, count, base, !type)
  return type ? labels.map(({ value, text }) => ({ value, text })) : labels
}

/** The picture of a small chart: prices, what was traded, and the cross-hair with its box. */
export class SmallChartView {
  private readonly host = document.createElement('div')
  private readonly tip = document.createElement('div')
  private readonly chart: ChartBase
  private readonly crosshair: Crosshair<KLineBar>
  private picture?: Picture
  private hasVolume = true

  constructor(
    root: HTMLElement,
    id: string,
    private readonly look: SmallChartLook,
  ) {
    this.host.className = 'small-chart'
    root.replaceChildren(this.host)
    this.chart = new ChartBase(this.host, `small-${id}`, { hasLogo: false })
    this.crosshair = new Crosshair(this.chart, {
      onMove: (bar, pointer) => this.showTip(bar, pointer),
      onHide: () => render(null, this.tip),
      onDblClick() {},
      onDrag() {},
    })
    this.host.append(this.tip)
  }

  draw(picture: Picture, { width, height }: { width: number; height: number }) {
    const { chart, look } = this
    const { market, bars, places, marks } = picture
    this.picture = picture
    const priceHeight = Math.round((height - TIME_ROW - 1) * look.lineChartHeightRatio)
    const price = { start: 1, end: priceHeight + 1 - GAP }
    const volume = { start: priceHeight + 1, end: height - TIME_ROW }
    const splits = getPriceSplitCount(price, market)
    const range = picture.prices(splits)
    const scale = valueScale(range, price.end, price.start)
    const labels = priceLabels(picture, range, splits + 2)
    const traded = this.tradedOf(picture, volume)

    chart.changeViewBox(width, height)
    chart.xCount = places
    chart.barCount = bars.length
    if (look.yAxisLabelOuter) {
      // The plot keeps its place when a price has a digit less.
      chart.scaleWidth = Math.max(chart.scaleWidth, columnFor([...labels, ...traded.labels], 'text'))
      chart.scaleRight = Math.max(chart.scaleRight, columnFor(labels, 'percent'))
    }
    chart.clip(0, volume.end)
    drawFrame(chart, { price, volume, splits, marks })
    picture.drawPrices(chart, scale, price)
    this.drawLatest(picture, scale)
    initBar(chart, { layer: 'bar', data: traded.data, scale: traded.pane.scale })
    drawValueLabels(chart, { layer: 'prices', labels, scale, pane: price })
    drawValueLabels(chart, {
      layer: 'volumes',
      labels: traded.labels,
      scale: traded.pane.scale,
      pane: volume,
    })
    this.updateCrosshair(picture, [
      { ...price, scale, format: (value) => formatStockPrice(value) },
      { start: price.end, end: volume.start, scale, format: () => '' },
      traded.pane,
    ])
  }

  destroy() {
    this.crosshair.destroy()
    render(null, this.tip)
  }

  private drawLatest({ bars, latestColor: stroke }: Picture, scale: ValueScale) {
    const last = bars.at(-1)
    if (!last) return this.chart.remove('latest')
    initStraightLine(this.chart, 'latest', scale.y(last.price), stroke)
  }

  /** What was traded in each bar: volumes, or the turnover where only that is known. */
  private tradedOf({ market, bars, colorOf }: Picture, { start, end }: PaneRange) {
    this.hasVolume = bars.some(({ volume }) => volume) || !bars.some(({ amount }) => amount)
    const data = bars.map((bar, i) => ({
      value: this.hasVolume ? bar.volume : bar.amount,
      color: colorOf(bar, i),
    }))
    const { max } = rangeOf(data.map(({ value }) => value))
    const unit = isMainland(market) ? texts.lots : texts.shares
    const format = (value: number) =>
      this.hasVolume
        ? formatBigNumber(lotsOf(market, value)) + (value ? unit : '')
        : formatBigNumber(Math.round(value))
    const scale = valueScale({ min: 0, max: max || 1 }, end - 1, start)
    const pane: CrossPane = { start, end, scale, format }
    const labels = [...new Set([0, max])].map((value) => ({ value, text: format(value) }))
    return { data, pane, labels }
  }

  private updateCrosshair({ bars, base, type }: Picture, panes: readonly [CrossPane, ...CrossPane[]]) {
    this.crosshair.update({
      data: bars,
      panes,
      top: panes[0].start,
      base,
      staysInside: true,
      label: (bar) => formatPointTime(bar, type),
      point: type ? undefined : (bar) => bar.price,
    })
  }

  private showTip(bar: KLineBar, pointer: PointerPosition) {
    const { market, type } = this.picture!
    const rows = pointRows(bar, { market, isLine: !type, hasVolume: this.hasVolume })
    const style = this.placeTip(pointer, TIP.row * (rows.length + 1) + TIP.padding)
    const time = formatPointTime(bar, type)
    render(createVNode(BarValues, { class: 'small-chart-tip', style, time, rows }), this.tip)
  }

  /** On the side where the pointer is not. */
  private placeTip([x, y]: PointerPosition, height: number): CSSProperties {
    const { left, right, width } = this.chart.plot
    const isLeft = x < left + width / 2
    if (this.look.tooltipType === 'side')
      return { top: '1px', left: `${isLeft ? right - TIP.width : left}px` }
    const box = this.host.getBoundingClientRect()
    const beside = box.left + x + (isLeft ? TIP.distance : -TIP.distance - TIP.width)
    return {
      position: 'fixed',
      top: `${Math.max(0, box.top + y - TIP.distance - height)}px`,
      left: `${Math.max(0, Math.min(innerWidth - TIP.width, beside))}px`,
    }
  }
}
