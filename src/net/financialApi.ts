import { qdHttp } from './clients'

interface StatementQuery {
  /** Stock id. */
  stock: string
  /** Kind of period: 1 first quarter, 2 half a year, 3 third quarter, 4 year. */
  quarter?: number
  periodtype?: number
}

type Indicator = 'roe' | 'roa' | 'pe' | 'pb' | 'eps' | 'bps' | 'ocfps' | 'grps'

/** One year of the main indicators. The changes are fractions. */
export type IndicatorRow = Record<`${Indicator}_annual` | `${Indicator}_annual_yoy`, number> & {
  year: number | string
  crncy_code: number
}

/** Figures of a statement by their names, which differ between mainland companies and others. */
type Figures = Record<string, number | undefined>

/** Periods, newest first, with the main figures of a statement. */
export interface StatementChart {
  list?: (Figures & StatementPeriod)[]
}

interface StatementPeriod {
  curr_name: string
  /** Mainland companies. Their amounts are whole. */
  year?: number
  /** YYYYMMDD */
  report_period?: string
  /** Others: the amounts are in units (0), thousands (1) or millions (2). */
  curr_unit?: number
  calendar_year?: number
  fiscal_year?: number
  end_date?: string
}

/** The newest period of a statement, one record. */
export interface StatementBrief {
  list?: Figures & { curr_unit?: number; curr_name?: string }
  /** Changes in a year, in percent, under the names of the figures followed by "_yoy". */
  yoy?: Figures
  compinfo?: { crncy_code?: number | string }
}

const service = qdHttp.createPrefix('/financial-service')
const get = <Answer>(path: string) => service.get<StatementQuery, Answer>(path)

/** Financial statements. Paths with "/a/" are about mainland stocks. */
export const financialApi = {
  balanceSheet: get<StatementBrief>('/api/v1/balancesheet'),
  balanceSheetBrief: get<StatementBrief>('/api/v1/a/balancesheetbrief'),
  balanceSheetChart: get<StatementChart>('/api/v2/balancesheetchart'),
  balanceSheetList: get('/api/v2/balancesheetlist'),
  cashFlow: get<StatementBrief>('/api/v1/cashflow'),
  cashFlowBrief: get<StatementBrief>('/api/v1/a/cashflowbrief'),
  fetchCashFlowChart: get<StatementChart>('/api/v2/cashflowchart'),
  cashFlowList: get('/api/v2/cashflowlist'),
  incomeStatement: get<StatementBrief>('/api/v1/incomestatement'),
  incomeStatementBrief: get<StatementBrief>('/api/v1/a/incomestatementbrief'),
  incomeStatementChart: get<StatementChart>('/api/v2/incomestatementchart'),
  incomeStatementList: get('/api/v2/incomestatementlist'),
  financeIndicatorChart: get<{ list?: IndicatorRow[] }>('/api/v1/financeindicatorchart'),
}
