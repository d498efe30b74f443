import { qdHttp } from './clients'

interface StatementQuery {
  /** Stock id. */
  stock: string
  /** Kind of period. */
  quarter?: number
  periodtype?: number
}

const service = qdHttp.createPrefix('/financial-service')
const get = <Answer>(path: string) => service.get<StatementQuery, Answer>(path)

/** Financial statements. Paths with "/a/" are about mainland stocks. */
export const financialApi = {
  balanceSheet: get('/api/v1/balancesheet'),
  balanceSheetBrief: get('/api/v1/a/balancesheetbrief'),
  balanceSheetChart: get('/api/v2/balancesheetchart'),
  balanceSheetList: get('/api/v2/balancesheetlist'),
  cashFlow: get('/api/v1/cashflow'),
  cashFlowBrief: get('/api/v1/a/cashflowbrief'),
  fetchCashFlowChart: get('/api/v2/cashflowchart'),
  cashFlowList: get('/api/v2/cashflowlist'),
  incomeStatement: get('/api/v1/incomestatement'),
  incomeStatementBrief: get('/api/v1/a/incomestatementbrief'),
  incomeStatementChart: get('/api/v2/incomestatementchart'),
  incomeStatementList: get('/api/v2/incomestatementlist'),
  financeIndicatorChart: get('/api/v1/financeindicatorchart'),
}
