import { financialApi, type StatementBrief, type StatementChart } from '../../net/calls/financialApi'
import { Section } from '../sections'
import { financeTexts as t } from './financeTexts'

export type StatementKind = 'income' | 'balance' | 'cashflow'
/** Companies of the mainland have other fields than all others. */
export type Layout = 'mainland' | 'others'

type ChartRecord = NonNullable<StatementChart['list']>[number]
type Ask<Answer> = (query: { stock: string; quarter: number; periodtype: number }) => Promise<Answer>

interface ChartSeries {
  name: string
  colour: string
  type: 'bar' | 'line'
  /** The amount to draw. */
  field: Record<Layout, string>
}

interface Row {
  label: string
  /** Without a field for it, a layout has no such row. */
  field: Partial<Record<Layout, string>>
  as: 'amount' | 'percent' | 'perShare'
}

interface Statement {
  title: string
  section: Section
  askChart: Ask<StatementChart>
  /** Hong Kong and US companies have addresses of their own. */
  askBrief: Record<'hkUs' | 'rest', Ask<StatementBrief>>
  year: Record<Layout, keyof ChartRecord>
  series: ChartSeries[]
  /** Drawn as a line over the amounts: a field in percent, or one amount as a part of another. */
  ratio?: { name: string; field: string; part: string; whole: string; isOnZero?: boolean }
  rows: Row[]
}

const both = (field: string) => ({ mainland: field, others: field })

export const statements: Record<StatementKind, Statement> = {
  income: {
    title: t.income,
    section: Section.income,
    askChart: financialApi.incomeStatementChart,
    askBrief: { hkUs: financialApi.incomeStatement, rest: financialApi.incomeStatementBrief },
    year: { mainland: 'year', others: 'calendar_year' },
    series: [
      {
        name: t.revenue,
        colour: '#3B68DE',
        type: 'bar',
        field: { mainland: 'total_revenues', others: 'operating_income' },
      },
      {
        name: t.netProfit,
        colour: '#0CAFDB',
        type: 'bar',
        field: { mainland: 'retained_profits', others: 'net_income' },
      },
    ],
    ratio: {
      name: t.netMargin,
      field: 'retained_profits_rate',
      part: 'net_income',
      whole: 'operating_income',
    },
    rows: [
      { label: t.totalRevenue, field: both('total_revenues'), as: 'amount' },
      { label: t.grossProfit, field: { mainland: 'total_profit', others: 'gross_profit' }, as: 'amount' },
      {
        label: t.grossMargin,
        field: { mainland: 'total_profit_rate', others: 'gross_margin' },
        as: 'percent',
      },
      { label: t.ebitda, field: { others: 'ebitda' }, as: 'amount' },
      { label: t.ebitdaMargin, field: { others: 'ebitda_margin' }, as: 'percent' },
      { label: t.netProfit, field: { mainland: 'retained_profits', others: 'net_income' }, as: 'amount' },
      {
        label: t.netMargin,
        field: { mainland: 'retained_profits_rate', others: 'net_income_margin' },
        as: 'percent',
      },
      { label: t.returnOnAssets, field: both('roa'), as: 'percent' },
      { label: t.returnOnEquity, field: both('roe'), as: 'percent' },
      { label: t.earningsPerShare, field: both('eps'), as: 'perShare' },
    ],
  },
  balance: {
    title: t.balance,
    section: Section.balance,
    askChart: financialApi.balanceSheetChart,
    askBrief: { hkUs: financialApi.balanceSheet, rest: financialApi.balanceSheetBrief },
    year: { mainland: 'year', others: 'fiscal_year' },
    series: [
      { name: t.totalAssets, colour: '#3B68DE', type: 'bar', field: both('total_assets') },
      { name: t.totalLiabilities, colour: '#0CAFDB', type: 'bar', field: both('total_liabilities') },
    ],
    ratio: {
      name: t.debtRatio,
      field: 'total_liabilities_rate',
      part: 'total_liabilities',
      whole: 'total_assets',
      isOnZero: true,
    },
    rows: [
      { label: t.currentAssets, field: both('total_current_assets'), as: 'amount' },
      { label: t.currentLiabilities, field: both('total_current_liabilities'), as: 'amount' },
      { label: t.currentRatio, field: { mainland: 'current_rate', others: 'current_ratio' }, as: 'percent' },
      { label: t.totalAssets, field: both('total_assets'), as: 'amount' },
      { label: t.totalLiabilities, field: both('total_liabilities'), as: 'amount' },
      {
        label: t.debtRatio,
        field: { mainland: 'total_liabilities_rate', others: 'total_liabilities_ratio' },
        as: 'percent',
      },
      { label: t.totalEquity, field: both('total_equity'), as: 'amount' },
    ],
  },
  cashflow: {
    title: t.cashflow,
    section: Section.cashflow,
    askChart: financialApi.fetchCashFlowChart,
    askBrief: { hkUs: financialApi.cashFlow, rest: financialApi.cashFlowBrief },
    year: { mainland: 'year', others: 'calendar_year' },
    series: [
      {
        name: t.operatingCash,
        colour: '#3760CA',
        type: 'line',
        field: { mainland: 'operations_cash', others: 'cash_from_operations' },
      },
      {
        name: t.investingCash,
        colour: '#0DA0C7',
        type: 'line',
        field: { mainland: 'investing_cash', others: 'cash_from_investing' },
      },
      {
        name: t.financingCash,
        colour: '#FF9E0E',
        type: 'line',
        field: { mainland: 'financing_cash', others: 'cash_from_financing' },
      },
    ],
    rows: [
      {
        label: t.cashFromOperations,
        field: { mainland: 'operations_cash', others: 'cash_from_operations' },
        as: 'amount',
      },
      {
        label: t.cashFromInvesting,
        field: { mainland: 'investing_cash', others: 'cash_from_investing' },
        as: 'amount',
      },
      {
        label: t.cashFromFinancing,
        field: { mainland: 'financing_cash', others: 'cash_from_financing' },
        as: 'amount',
      },
      { label: t.totalCash, field: { mainland: 'total_cash', others: 'net_change_in_cash' }, as: 'amount' },
    ],
  },
}
