import type { IndicatorRow } from '../../net/calls/financialApi'
import { figureOf, round } from './figure'
import { figureChart } from './figureChart'
import { financeTexts as t } from './financeTexts'

/** The main figures by which a company is judged. */
export const indicators = [
  { key: 'roe', label: 'ROE' },
  { key: 'roa', label: 'ROA' },
  { key: 'pe', label: 'PE' },
  { key: 'pb', label: 'PB' },
  { key: 'eps', label: 'EPS', isMoney: true },
  { key: 'bps', label: t.bps, isMoney: true },
  { key: 'ocfps', label: t.ocfps, isMoney: true },
  { key: 'grps', label: t.grps, isMoney: true },
] as const
export type Indicator = (typeof indicators)[number]

/** An indicator in each year, the oldest first, and how it has grown. */
export function indicatorChart(rows: IndicatorRow[], { key, label }: Indicator) {
  const years = rows.toReversed()
  const growthOf = (row: IndicatorRow) => {
    const growth = figureOf(row[`${key}_annual_yoy`])
    return growth === undefined ? undefined : round(growth * 100)
  }
  return figureChart(
    years.map(({ year }) => String(year)),
    [
      {
        name: label,
        colour: '#3B68DE',
        type: 'bar',
        values: years.map((row) => round(figureOf(row[`${key}_annual`]))),
      },
      { name: t.growth, colour: '#FF9E0E', type: 'line', isPercent: true, values: years.map(growthOf) },
    ],
  )
}
