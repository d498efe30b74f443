import { expect, it } from 'vitest'
import type { StatementColumn, StatementList } from '../../../net/calls/financialApi'
import { Currency, endOf, statementRows } from './statementRows'

const MISSING = 999999.999999
const look = { isMainland: false, currency: Currency.base, growth: 'yoy' } as const

const column: StatementColumn = {
  fin: {
    ...{ end_date: '2025-12-31 00:00:00', report_period: '20260301' },
    ...{ usd_to_curr_currency: 8, usd_to_hkd: 8, usd_to_cny: 7 },
    ...{ revenues: 2000, total_revenues: MISSING, gross_profit: 0, net_income: -5 },
  },
  yoy: { revenues_yoy: 12.3, net_income_yoy: MISSING },
}
const inMillions: StatementList = { compinfo: { crncy_unit: 2, crncy_code: 3 } }

it('tells the figures in their unit, and in another currency at the rates of their period', () => {
  const cellOf = (field: number, currency: Currency = Currency.base) =>
    statementRows('income', inMillions, [column], { ...look, currency })[field]!.cells[0]!
  expect(cellOf(0)).toMatchObject({ text: '20.00億', growth: '12.30%' })
  expect(cellOf(0, Currency.usd).text).toBe('2.50億')
  expect(cellOf(0, Currency.cny).text).toBe('17.50億')
  expect([cellOf(2), cellOf(4)].map(({ text }) => text)).toEqual(['--', '--'])
  expect(cellOf(30)).toMatchObject({ text: '-500.00萬', growth: '--' })
  expect(endOf(column, false)).toBe('2025-12-31')
})

it('tells no figure in another currency without its rates, and none in an unknown unit', () => {
  const textOf = (crncy_unit: number, currency: Currency) =>
    statementRows('income', { compinfo: { crncy_unit } }, [{ fin: { revenues: 1 } }], {
      ...look,
      currency,
    })[0]!.cells[0]!.text
  expect([textOf(2, Currency.base), textOf(2, Currency.usd)]).toEqual(['100.00萬', '--'])
  expect(textOf(3, Currency.base)).toBe('--')
})

it.each([
  [false, 2, '營業收入', [33, 38, 28]],
  [true, 1, '營業總收入', [55, 127, 104]],
  [true, 2, '營業收入', [44, 71, 89]],
  [true, 3, '營業收入', [52, 87, 88]],
  [true, 4, '營業收入', [43, 76, 87]],
])('has the form of the kind of company: mainland %s, kind %d', (isMainland, kind, first, counts) => {
  const forms = (['income', 'balance', 'cashflow'] as const).map((statement) =>
    statementRows(statement, { compinfo: { comp_type_code: kind } }, [], { ...look, isMainland }),
  )
  expect(forms[0]![0]!.label).toBe(first)
  expect(forms.map(({ length }) => length)).toEqual(counts)
})
