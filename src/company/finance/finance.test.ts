import { expect, it } from 'vitest'
import type { IndicatorRow, StatementChart } from '../../net/calls/financialApi'
import { indicatorChart, indicators } from './indicators'
import { readBrief, readChart } from './readStatement'
import { currencyName } from './reports'

const MISSING = 999999.999999
type Drawn = {
  xAxis: { data: string[] }
  yAxis: { min: number; max: number; interval: number }[]
  series: { data: (number | string)[] }[]
}
const drawn = (option: unknown) => {
  const { xAxis, yAxis, series } = option as Drawn
  return {
    years: xAxis.data,
    axes: yAxis.map(({ min, max, interval }) => [min, max, interval]),
    values: series.map(({ data }) => data),
  }
}

it('draws an indicator from the oldest year on; a missing value leaves a gap and no trace in the axes', () => {
  const rows = [
    { year: 2025, roe_annual: 6, roe_annual_yoy: 0.1234 },
    { year: 2024, roe_annual: MISSING, roe_annual_yoy: MISSING },
    { year: 2023, roe_annual: -2, roe_annual_yoy: -0.05 },
  ] as IndicatorRow[]
  expect(drawn(indicatorChart(rows, indicators[0]))).toEqual({
    years: ['2023', '2024', '2025'],
    axes: [
      [-2, 6, 4],
      [-5, 12.34, 8.67],
    ],
    values: [
      [-2, '-', 6],
      [-5, '-', 12.34],
    ],
  })
})

it('tells the figures behind a chart, and which there are not; the chart follows what the user types there', () => {
  const rows = [
    { year: 2025, roe_annual: 6, roe_annual_yoy: MISSING },
    { year: 2024, roe_annual: 5.5, roe_annual_yoy: 0.1 },
  ] as IndicatorRow[]
  interface Tools {
    optionToContent(shown: object): HTMLTableElement
    contentToOption(view: HTMLElement): object
  }
  const chart = indicatorChart(rows, indicators[0])
  const { dataView } = (chart as { toolbox: { feature: { dataView: Tools } } }).toolbox.feature
  const table = dataView.optionToContent(chart)
  const cells = [...table.rows].map((row) => [...row.cells].map((cell) => cell.textContent))
  expect(cells).toEqual([
    ['', 'ROE', '同比增長率'],
    ['2024', '5.5', '10%'],
    ['2025', '6', '--'],
  ])

  const [, , year] = table.rows
  year!.cells[1]!.textContent = '8'
  year!.cells[2]!.textContent = '12%'
  expect(dataView.contentToOption(table)).toMatchObject({
    yAxis: [{ max: 8 }, { max: 12 }],
    series: [{ data: [5.5, 8] }, { data: [10, 12] }],
  })
})

it('scales each period by its own unit, and draws the profit of a company without revenue', () => {
  const list = [
    { calendar_year: 2025, curr_unit: 2, curr_name: 'HKD', operating_income: 500, net_income: 60 },
    { calendar_year: 2024, curr_unit: 1, operating_income: 300_000, net_income: MISSING },
  ]
  const { option, unit } = readChart('income', 'others', { list } as unknown as StatementChart)
  expect(drawn(option).values).toEqual([
    [3, 5],
    ['-', 0.6],
    ['-', 12],
  ])
  expect(unit).toBe('億HKD')

  const poor = [{ calendar_year: 2025, operating_income: 0, net_income: -50_000 }]
  const { option: loss } = readChart('income', 'others', { list: poor } as unknown as StatementChart)
  expect(drawn(loss).values).toEqual([[0], [-5], ['-']])
})

it('tells the newest figures of either layout', () => {
  const others = readBrief('income', 'others', {
    list: { total_revenues: 9999, eps: 0, curr_unit: 1, curr_name: '港元' } as never,
    yoy: { total_revenues_yoy: 12.5 },
  })
  expect(others.unit).toBe('港元')
  expect(others.rows).toHaveLength(10)
  expect(others.rows[0]).toMatchObject({ value: '999.90萬', growth: '12.50%' })
  expect(others.rows.at(-1)).toMatchObject({ value: '--', growth: '--' })
  expect(readBrief('income', 'mainland', { list: {}, compinfo: { crncy_code: 1 } })).toMatchObject({
    rows: { length: 8 },
    unit: '人民幣',
  })
})

it('names a currency by its code or by what the record says', () => {
  expect([2, 4, 0, 'CNY', undefined].map(currencyName)).toEqual(['美元', '', '', 'CNY', ''])
})
