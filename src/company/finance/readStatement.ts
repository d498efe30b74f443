import { bigUnit } from '../../core/texts/chartUnits'
import { $env } from '../../core/environment/env'
import { formatDate } from '../../core/texts/dates'
import { formatBigNumberBrief, formatPercent } from '../../core/texts/formatters'
import type { StatementBrief, StatementChart } from '../../net/calls/financialApi'
import { figureOf, round, scaleOf } from './figure'
import { figureChart, type FigureSeries } from './figureChart'
import { currencyName } from './reports'
import { statements, type Layout, type StatementKind } from './statements'

/** The main figures of a statement year by year, the oldest first, in one unit. */
export function readChart(kind: StatementKind, layout: Layout, { list = [] }: StatementChart) {
  const { year, series, ratio } = statements[kind]
  const years = list.toReversed()
  const amounts = series.map(({ field }) =>
    years.map((record) => {
      const amount = figureOf(record[field[layout]])
      return amount === undefined ? undefined : amount * scaleOf(record.curr_unit)
    }),
  )
  const unit = bigUnit(amounts.flat().filter((amount) => amount !== undefined))

  const lines: FigureSeries[] = series.map(({ name, colour, type }, place) => ({
    name,
    colour,
    type,
    values: amounts[place]!.map((amount) =>
      amount === undefined ? undefined : round(amount / (unit?.divisor ?? 1)),
    ),
  }))
  if (ratio) {
    const values = years.map((record) => {
      if (layout === 'mainland') return round(figureOf(record[ratio.field]))
      const [part, whole] = [figureOf(record[ratio.part]), figureOf(record[ratio.whole])]
      return part === undefined || !whole ? undefined : Math.round((100 * part) / whole)
    })
    const { name, isOnZero } = ratio
    lines.push({ name, colour: '#FF9E0E', type: 'line', isPercent: true, isOnZero, values })
  }
  const newest = list[0]
  return {
    option: figureChart(
      years.map((record) => String(record[year[layout]] ?? '')),
      lines,
    ),
    unit: [unit?.word, newest?.curr_name].filter(Boolean).join($env.isLangEn ? ' ' : ''),
    newest: formatDate(newest?.report_period ?? newest?.end_date),
  }
}

/** The newest figures of a statement as texts, and how they have changed in a year. */
export function readBrief(kind: StatementKind, layout: Layout, { list, yoy, compinfo }: StatementBrief) {
  if (!list) return { rows: [], unit: '' }
  const texts = {
    amount: (value?: number) => formatBigNumberBrief(value, { base: list.curr_unit ?? 0 }),
    percent: (value?: number) => formatPercent(value, { divisor: 1 }),
    perShare: (value?: number) => (figureOf(value) || undefined)?.toFixed(2) ?? '--',
  }
  return {
    rows: statements[kind].rows.flatMap(({ label, field, as }) => {
      const name = field[layout]
      return name
        ? [{ label, value: texts[as](list[name]), growth: texts.percent(yoy?.[`${name}_yoy`]) }]
        : []
    }),
    unit: currencyName(layout === 'mainland' ? compinfo?.crncy_code : list.curr_name),
  }
}
