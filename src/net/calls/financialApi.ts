import { listOrNone, number, recordOrNone, type Check } from '../../core/checked'
import { qdHttp } from '../http/clients'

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

/** Whole statements, newest period first. */
export interface StatementList {
  compinfo?: {
    /** The figures are in units (0), thousands (1) or millions (2). */
    crncy_unit?: number
    /** 1 CNY, 2 USD, 3 HKD. */
    crncy_code?: number
    /** Mainland companies: 1 general, 2 bank, 3 insurer, 4 securities firm. */
    comp_type_code?: number
  }
  list?: StatementColumn[]
}

export type GrowthMode = 'yoy' | 'yoy2' | 'yoy3' | 'yoy5'

/** One period, with its growth over 1, 2, 3 and 5 years in percent, under the names of the figures followed by "_yoy". */
export type StatementColumn = Partial<Record<GrowthMode, Figures>> & {
  /**
   * The figures. Among them stand the end of the period, `end_date` or for mainland companies `report_period`
   * (`ReportPeriod` in some), and what a US dollar cost: `usd_to_curr_currency`, `usd_to_cny` and `usd_to_hkd`.
   */
  fin: Record<string, number | string | undefined>
}

const service = qdHttp.createPrefix('/financial-service')
const get =
  <Answer>(check: Check<Answer>) =>
  (path: string) =>
    service.get<StatementQuery, Answer>(path, { check })

const brief = get<StatementBrief>(
  recordOrNone([], { list: recordOrNone(), yoy: recordOrNone(), compinfo: recordOrNone() }),
)
const chart = get<StatementChart>(recordOrNone([], { list: listOrNone() }))
const periods: Check<StatementList> = recordOrNone([], {
  compinfo: recordOrNone(),
  list: listOrNone([], { fin: recordOrNone() }),
})
/** Without their unit, amounts could be a million times what they seem. */
const whole = get<StatementList>((value) => {
  const answer = periods(value)
  return answer?.list?.length && number(answer.compinfo?.crncy_unit) === undefined ? undefined : answer
})
const indicators = get<{ list?: IndicatorRow[] }>(recordOrNone([], { list: listOrNone() }))

/** Financial statements. Paths with "/a/" are about mainland stocks. */
export const financialApi = {
  balanceSheet: brief('/api/v1/balancesheet'),
  balanceSheetBrief: brief('/api/v1/a/balancesheetbrief'),
  balanceSheetChart: chart('/api/v2/balancesheetchart'),
  balanceSheetList: whole('/api/v2/balancesheetlist'),
  cashFlow: brief('/api/v1/cashflow'),
  cashFlowBrief: brief('/api/v1/a/cashflowbrief'),
  fetchCashFlowChart: chart('/api/v2/cashflowchart'),
  cashFlowList: whole('/api/v2/cashflowlist'),
  incomeStatement: brief('/api/v1/incomestatement'),
  incomeStatementBrief: brief('/api/v1/a/incomestatementbrief'),
  incomeStatementChart: chart('/api/v2/incomestatementchart'),
  incomeStatementList: whole('/api/v2/incomestatementlist'),
  financeIndicatorChart: indicators('/api/v1/financeindicatorchart'),
}
