/*
 * Builds an ECharts option with bars for shares bought and sold and a line for the opening price,
 * each kind on its own value axis. tradesChart first sorts the trades by date; categories, series
 * and tooltip all read that sorted list, so a dataIndex leads to the right trade. For that trade,
 * tell works out the day's price change and writes the rows of the tooltip. Both pass prices
 * through priceOf, which makes a price of 0 a missing one.
 */
import type { EChartsCoreOption } from 'echarts/core'
import { $color } from '../../../core/theme/color'
import {
  formatBigNumber,
  formatPercent,
  formatStockPrice,
  riseFallClass,
} from '../../../core/texts/formatters'
import type { HoldingTrade } from '../../../net/records/companyRecords'
import { figureOf } from '../../finance/figure'
import { tipBox, tipLook } from '../../tipBox'
import { dialogTexts as t } from '../dialogTexts'

/** Nothing costs nothing. */
const priceOf = (price: number) => figureOf(price) || undefined

function tell({ date, add, sub, ...prices }: HoldingTrade) {
  const [open, close] = [priceOf(prices.open), priceOf(prices.close)]
  // Stays undefined unless both prices are known, which also rules out a division by 0. Opening at
  // 10 and closing at 10.5 gives 5, already in percent, hence the divisor of 1 below.
  const change = open && close && ((close - open) / open) * 100
  const className = riseFallClass(change)
  return tipBox([
    { label: String(date), text: '' },
    { label: t.increase, text: formatBigNumber(add) },
    { label: t.reduction, text: formatBigNumber(sub) },
    { label: t.open, text: formatStockPrice(open), className },
    { label: t.close, text: formatStockPrice(close), className },
    { label: t.priceChange, text: formatPercent(change, { divisor: 1, hasSign: true }), className },
  ])
}

/** What large holders bought and sold on some days, and the share's price. */
export function tradesChart(trades: HoldingTrade[]): EChartsCoreOption {
  // toSorted leaves the caller's array as it was. Dates are compared as numbers, so they need a
  // form that Number can read, such as 20260105.
  const days = trades.toSorted((a, b) => Number(a.date) - Number(b.date))
  const text = { color: $color.fontWhite2, fontSize: 12 }
  // The same `write` serves the axis labels and the label of the pointer, so both show a value
  // alike.
  const axis = (name: string, write: (value: number) => string) => ({
    type: 'value',
    min: 0,
    name,
    nameTextStyle: text,
    splitLine: { lineStyle: { color: $color.fontWhite4 } },
    axisLabel: { ...text, formatter: write },
    axisPointer: { label: { formatter: ({ value }: { value: number }) => write(value) } },
  })
  // The minimum height keeps a small trade visible beside a large one. A count of 0 becomes '-' in
  // the series, so that a day without such a trade has no bar.
  const bar = { type: 'bar', barMaxWidth: 25, barMinHeight: 3 }
  return {
    animation: false,
    grid: {
      left: 12,
      right: 12,
      top: 30,
      bottom: 32,
      outerBoundsMode: 'same',
      outerBoundsContain: 'axisLabel',
    },
    legend: { bottom: 0, itemWidth: 10, itemHeight: 8, textStyle: text, selectedMode: false },
    tooltip: {
      trigger: 'axis',
      axisPointer: {
        type: 'cross',
        crossStyle: { color: $color.fontWhite2 },
        label: { backgroundColor: $color.fontWhite1, color: $color.foreground },
      },
      ...tipLook(text.fontSize),
      formatter: ([{ dataIndex }]: [{ dataIndex: number }]) => tell(days[dataIndex]!),
    },
    xAxis: {
      type: 'category',
      data: days.map(({ date }) => String(date)),
      axisLine: { lineStyle: { color: $color.fontWhite4 } },
      axisTick: { show: false },
      axisLabel: text,
    },
    yAxis: [
      axis(t.sharesAxis, (value) => formatBigNumber(Math.round(value))),
      { ...axis(t.price, (value) => formatStockPrice(value)), splitLine: { show: false } },
    ],
    series: [
      { ...bar, name: t.increase, color: '#D43939', data: days.map(({ add }) => add || '-') },
      { ...bar, name: t.reduction, color: '#02A958', data: days.map(({ sub }) => sub || '-') },
      {
        name: t.price,
        type: 'line',
        yAxisIndex: 1,
        smooth: 0.1,
        symbol: 'circle',
        color: '#FF9E0E',
        lineStyle: { width: 1 },
        data: days.map(({ open }) => priceOf(open) ?? '-'),
      },
    ],
  }
}
