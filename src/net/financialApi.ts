import { qdHttp } from './clients'

const service = qdHttp.createPrefix('/financial-service')

/** Financial statements. */
export const financialApi = {
  balanceSheetBrief: service.get('/api/v1/a/balancesheetbrief'),
  cashFlowBrief: service.get('/api/v1/a/cashflowbrief'),
  incomeStatementBrief: service.get('/api/v1/a/incomestatementbrief'),
  balanceSheet: service.get('/api/v1/balancesheet'),
  cashFlow: service.get('/api/v1/cashflow'),
  financeIndicatorChart: service.get('/api/v1/financeindicatorchart'),
  incomeStatement: service.get('/api/v1/incomestatement'),
  balanceSheetChart: service.get('/api/v2/balancesheetchart'),
  balanceSheetList: service.get('/api/v2/balancesheetlist'),
  fetchCashFlowChart: service.get('/api/v2/cashflowchart'),
  cashFlowList: service.get('/api/v2/cashflowlist'),
  incomeStatementChart: service.get('/api/v2/incomestatementchart'),
  incomeStatementList: service.get('/api/v2/incomestatementlist'),
}
