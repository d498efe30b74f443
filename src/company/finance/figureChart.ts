import type { EChartsCoreOption } from 'echarts/core'
import { at } from '../../core/at'
import { $color } from '../../core/theme/color'
import { makeI18n } from '../../core/texts/texts'
import { tipBox, tipLook } from '../tipBox'
import { round } from './figure'

export interface FigureSeries {
  name: string
  colour: string
  type: 'bar' | 'line'
  /** A missing value leaves a gap. */
  values: (number | undefined)[]
  /** In percent, with an axis of its own on the right. */
  isPercent?: boolean
  /** Its axis begins at zero, as that of bars does. */
  isOnZero?: boolean
}

const t = makeI18n({
  data: ['数据视图', '數據視圖', 'Data'],
  close: ['关闭', '關閉', 'Close'],
  refresh: ['刷新', '刷新', 'Refresh'],
  restore: ['还原', '還原', 'Restore'],
  save: ['保存为图片', '保存為圖片', 'Save as Image'],
})

const LINE_MARK = 'path://M0,0H10V1H0Z'

/** An axis over all values, with labels at both ends and in the middle. */
function axisOf(series: FigureSeries[], isPercent: boolean) {
  const values = series.flatMap((one) => one.values.filter((value) => value !== undefined))
  const isLevel = new Set(values).size === 1
  const ground = isLevel || series.some(({ type, isOnZero }) => isOnZero || type === 'bar') ? [0] : []
  const [min, max] = [Math.min(...values, ...ground), Math.max(...values, ...ground)]
  return {
    type: 'value',
    position: isPercent ? 'right' : 'left',
    ...(values.length && min < max && { min, max, interval: (max - min) / 2 }),
    splitLine: { show: false },
    axisLine: { show: false },
    axisTick: { show: false },
    axisLabel: { formatter: (value: number) => `${round(value)}${isPercent ? '%' : ''}` },
  }
}

const textStyle = () => ({ color: $color.fontWhite2, fontSize: 12 })

function axesOf(series: FigureSeries[]) {
  const onLeft = series.filter(({ isPercent }) => !isPercent)
  const onRight = series.filter(({ isPercent }) => isPercent)
  const axes = [axisOf(onLeft, false), ...(onRight.length ? [axisOf(onRight, true)] : [])]
  return axes.map((axis) => ({ ...axis, axisLabel: { ...textStyle(), ...axis.axisLabel } }))
}

/** As the chart library has values: a gap is a dash. */
type Drawn = (number | '-')[]
const drawn = (values: FigureSeries['values']): Drawn => values.map((value) => value ?? '-')

/** The figures behind a chart, each year with its own. The user can try others. */
function figureTable(years: string[], series: FigureSeries[]): HTMLElement {
  const table = document.createElement('table')
  table.style.cssText = `width: calc(100% - 40px); margin: 0 20px; color: ${$color.fontWhite1}; font-size: 12px`
  const addRow = (name: string, texts: string[]) => {
    const row = table.insertRow()
    for (const text of [name, ...texts]) row.insertCell().textContent = text
    for (const cell of [...row.cells].slice(1)) cell.style.textAlign = 'right'
    return row
  }
  addRow(
    '',
    series.map(({ name }) => name),
  )
  for (const [place, year] of years.entries()) {
    const row = addRow(
      year,
      series.map(({ values, isPercent }) => {
        const value = values[place]
        return value === undefined ? '--' : `${value}${isPercent ? '%' : ''}`
      }),
    )
    for (const cell of [...row.cells].slice(1)) cell.contentEditable = 'plaintext-only'
  }
  return table
}

/** What the user has made of the table. What is no number is missing. */
function readTable(view: HTMLElement, series: FigureSeries[]): FigureSeries[] {
  const rows = [...view.querySelectorAll('tr')].slice(1)
  const valueOf = (text = '') => (Number.isNaN(parseFloat(text)) ? undefined : parseFloat(text))
  return series.map((one, i) => ({
    ...one,
    values: rows.map(({ cells }) => valueOf(cells[i + 1]?.textContent)),
  }))
}

/** Figures of some years side by side: amounts by the axis on the left, shares and changes by that on the right. */
export function figureChart(years: string[], series: FigureSeries[]): EChartsCoreOption {
  const text = textStyle()
  return {
    animation: false,
    grid: {
      left: 12,
      right: 12,
      top: 44,
      bottom: 48,
      outerBoundsMode: 'same',
      outerBoundsContain: 'axisLabel',
    },
    legend: {
      bottom: 0,
      itemWidth: 10,
      itemHeight: 10,
      itemGap: 12,
      textStyle: text,
      data: series.map(({ name, type }) => ({ name, icon: type === 'bar' ? 'rect' : LINE_MARK })),
    },
    tooltip: {
      ...tipLook(text.fontSize),
      formatter: ({ name, value, seriesIndex }: { name: string; value: number; seriesIndex: number }) =>
        tipBox([{ label: name, text: `${value}${series[seriesIndex]?.isPercent ? '%' : ''}` }]),
    },
    toolbox: {
      right: 8,
      top: 0,
      itemSize: 12,
      iconStyle: { borderColor: $color.fontWhite2 },
      feature: {
        dataView: {
          title: t.data,
          lang: [t.data, t.close, t.refresh],
          optionToContent: (shown: { series: { data: Drawn }[] }) =>
            figureTable(
              years,
              series.map((one, i) => ({
                ...one,
                values: at(shown.series, i).data.map((value) => (value === '-' ? undefined : value)),
              })),
            ),
          contentToOption(view: HTMLElement) {
            const typed = readTable(view, series)
            return {
              yAxis: axesOf(typed),
              series: typed.map(({ name, values }) => ({ name, data: drawn(values) })),
            }
          },
          backgroundColor: $color.foreground,
          textColor: $color.fontWhite1,
          buttonColor: $color.blueBtn,
        },
        restore: { title: t.restore },
        saveAsImage: { title: t.save, backgroundColor: $color.foreground },
      },
    },
    xAxis: {
      type: 'category',
      data: years,
      axisLine: { onZero: false, lineStyle: { color: $color.fontWhite4 } },
      axisTick: { show: false },
      axisLabel: { ...text, interval: 0, hideOverlap: true },
    },
    yAxis: axesOf(series),
    series: series.map(({ name, colour, type, values, isPercent }) => ({
      name,
      type,
      yAxisIndex: isPercent ? 1 : 0,
      color: colour,
      data: drawn(values),
      ...(type === 'bar'
        ? { barWidth: 8, barGap: '12%', barMinHeight: 3 }
        : { lineStyle: { width: 1 }, symbolSize: 5 }),
    })),
  }
}
