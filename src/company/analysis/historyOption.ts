/*
 * Builds the ECharts option for a history of holdings: two lines in an upper grid and bars in a
 * lower one. The ranges come first, from endsOf for the lines and from the largest absolute count
 * for the bars, and axis makes a value axis of each. Categories, series data and the tooltip's
 * dataIndex all go by position in the same array, so the days are drawn in the order given.
 */
import type { EChartsCoreOption } from 'echarts/core'
import { $color } from '../../core/theme/color'
import { formatBigNumber } from '../../core/texts/formatters'
import { tipLook } from '../tipBox'
import type { HistoryDay } from './histories'

const BLUE = '#0bc0f1'
/**
 * ECharts reads '-' as no data, so a line breaks there instead of falling to 0.
 */
const GAP = '-'
const fading = {
  type: 'linear',
  ...{ x: 0, y: 0, x2: 0, y2: 1 },
  colorStops: [
    { offset: 0, color: 'rgba(15, 196, 223, 0.3)' },
    { offset: 1, color: 'rgba(15, 196, 223, 0)' },
  ],
}

/** The two ends of an axis, with some room for the line. What is missing leaves a gap in it. */
function endsOf(values: (number | undefined)[], room: number) {
  // An undefined among the arguments would make Math.min and Math.max return NaN.
  const known = values.filter((value) => value !== undefined)
  const [low, high] = known.length ? [Math.min(...known), Math.max(...known)] : [0, 0]
  // Equal values have no spread, so their size takes its place, or 1 if they are 0; the two ends
  // then still differ. With room 0.1, values from 10 to 20 give an axis from 9 to 21, and a lone
  // 10 one from 9 to 11.
  const spare = (high - low || Math.abs(high) || 1) * room
  return { min: low - spare, max: high + spare, low, high }
}

/** Days, oldest first: a share as an area and the price as a line, with bars of shares below. */
export function historyOption(days: HistoryDay[], tip: (day: HistoryDay) => HTMLElement): EChartsCoreOption {
  const text = { color: $color.fontWhite2, fontSize: 11 }
  const part = endsOf(
    days.map((day) => day.part),
    0.1,
  )
  const close = endsOf(
    days.map((day) => day.close),
    0.1,
  )
  const largest = Math.max(...days.map(({ shares = 0 }) => Math.abs(shares))) || 1
  // One negative day is enough to mirror the bar axis: shares of -20 and 10 give -20 to 20, with
  // zero in the middle.
  const hasSales = days.some(({ shares = 0 }) => shares < 0)

  /** Labels at the ends only; they say what the highest and the lowest value are. */
  const axis = ({ min, max, low, high }: ReturnType<typeof endsOf>, write: (value: number) => string) => ({
    type: 'value',
    ...{ min, max, interval: max - min },
    splitLine: { show: false },
    axisLabel: {
      ...text,
      inside: true,
      margin: 2,
      // The interval spans the whole axis, so labels stand at its two ends, but they name the real
      // extremes: 10 and 20 on an axis from 9 to 21.
      formatter: (value: number) => write(value === min ? low : high),
      verticalAlignMinLabel: 'bottom',
      verticalAlignMaxLabel: 'top',
    },
    z: 5,
  })
  const dates = {
    type: 'category',
    data: days.map(({ date }) => date),
    axisLine: { lineStyle: { color: $color.fontWhite4 } },
    axisTick: { show: false },
  }
  const side = { left: 0, right: 0 }
  return {
    animation: false,
    grid: [
      { ...side, top: 4, bottom: '34%', show: true, borderColor: $color.fontWhite4 },
      { ...side, top: '70%', bottom: 20 },
    ],
    axisPointer: { link: [{ xAxisIndex: 'all' }] },
    tooltip: {
      trigger: 'axis',
      ...tipLook(text.fontSize),
      // The entries of an axis tooltip share one position, so the first is enough to find the day.
      formatter: ([{ dataIndex }]: [{ dataIndex: number }]) => tip(days[dataIndex]!),
    },
    xAxis: [
      { ...dates, gridIndex: 0, axisLabel: { show: false } },
      {
        ...dates,
        gridIndex: 1,
        axisLine: { ...dates.axisLine, onZero: true },
        axisLabel: {
          ...text,
          interval: (index: number) => !index || index === days.length - 1,
          alignMinLabel: 'left',
          alignMaxLabel: 'right',
        },
      },
    ],
    yAxis: [
      axis(part, (value) => value.toFixed(2)),
      { ...axis(close, (value) => value.toFixed(3)), position: 'right' },
      {
        ...axis(
          { min: hasSales ? -largest : 0, max: largest, low: hasSales ? -largest : 0, high: largest },
          (value) => (value ? formatBigNumber(Math.round(value)) : ''),
        ),
        gridIndex: 1,
      },
    ],
    series: [
      {
        type: 'line',
        showSymbol: false,
        lineStyle: { width: 1 },
        color: BLUE,
        areaStyle: { color: fading, origin: 'start' },
        data: days.map(({ part = GAP }) => part),
      },
      {
        type: 'line',
        yAxisIndex: 1,
        showSymbol: false,
        lineStyle: { width: 1 },
        color: $color.fontWhite2,
        data: days.map(({ close = GAP }) => close),
      },
      {
        type: 'bar',
        xAxisIndex: 1,
        yAxisIndex: 2,
        color: BLUE,
        barWidth: '50%',
        data: days.map(({ shares = GAP }) => shares),
      },
    ],
  }
}
