/*
 * Builds the answers about company accounts: charts over several years, a brief look at the newest
 * period, full statements with growth, and yearly indicators. Each handler begins with `open`,
 * which settles the security, the period, the years to show and a reader of accounts. The handlers
 * then turn accounts into named figures, work out growth from the raw values, and round or scale
 * last. Mainland companies and others differ in field names, units and date format, so that choice
 * runs through nearly every step. A security without a company has no years, and its answer stays
 * empty.
 */
import type {
  GrowthMode,
  IndicatorRow,
  StatementBrief,
  StatementChart,
  StatementColumn,
  StatementList,
} from '../../src/net/calls/financialApi'
import { accountsOf, endOf, newestYear, type Accounts, type Quarter } from '../market/accounts'
import { dateOf } from '../market/exchanges'
import { companyKind, mainlandStatements } from '../market/statements'
import { otherStatements } from '../market/statementsAbroad'
import type { Call, Service } from '../service'
import { currencyNames, isMainland } from './companyRecords'
import type { QuoteDesk } from './desk'
import { quoteFields } from './quoteFields'
import { Reading } from './reading'

type Statement = 'income' | 'balance' | 'cash'
type Figures = Record<string, number>

/**
 * 40 of 200 gives 20. A whole of zero gives no finite number, which is why growthOf turns it away
 * first.
 */
const percent = (part: number, whole: number) => (100 * part) / whole

/** Figures under the names that the service gives them for companies of the mainland, and for others. */
const figures: Record<Statement, Record<'mainland' | 'others', (accounts: Accounts) => Figures>> = {
  income: {
    // The helpers used in this table are declared further down. That works because these functions
    // run only on a request, when the whole module has loaded. Where hasGoods is false, the spread
    // adds no fields at all.
    mainland: (a) => ({
      total_revenues: a.sales,
      ...(hasGoods(a) && { total_profit: a.gross, total_profit_rate: percent(a.gross, a.sales) }),
      retained_profits: a.profit,
      retained_profits_rate: percent(a.profit, a.sales),
      ...returns(a),
    }),
    others: (a) => ({
      operating_income: a.sales,
      total_revenues: a.sales,
      ...(hasGoods(a) && { gross_profit: a.gross, gross_margin: percent(a.gross, a.sales) }),
      ebitda: a.earnings,
      ebitda_margin: percent(a.earnings, a.sales),
      net_income: a.profit,
      net_income_margin: percent(a.profit, a.sales),
      ...returns(a),
    }),
  },
  balance: {
    // The current rate is a percentage too: current assets of 30 against liabilities of 20 give
    // 150, not 1.5.
    mainland: (a) => ({
      ...balance(a),
      // Banks and their like don't tell what is due within a year.
      ...(hasGoods(a) && { ...current(a), current_rate: percent(a.currentAssets, a.currentLiabilities) }),
      total_liabilities_rate: percent(a.liabilities, a.assets),
    }),
    // Unlike the mainland form, this one gives the current figures for companies without goods as
    // well.
    others: (a) => ({
      ...balance(a),
      ...current(a),
      current_ratio: percent(a.currentAssets, a.currentLiabilities),
      total_liabilities_ratio: percent(a.liabilities, a.assets),
    }),
  },
  cash: {
    mainland: (a) => ({
      operations_cash: a.operating,
      investing_cash: a.investing,
      financing_cash: a.financing,
      total_cash: a.operating + a.investing + a.financing,
    }),
    // The net change is a plain sum, so money flowing out has to arrive as a negative number.
    others: (a) => ({
      cash_from_operations: a.operating,
      cash_from_investing: a.investing,
      cash_from_financing: a.financing,
      net_change_in_cash: a.operating + a.investing + a.financing,
    }),
  },
}

/** Others have no gross profit. */
const hasGoods = ({ gross, sales }: Accounts) => gross < sales

const returns = ({ profit, assets, equity, shares }: Accounts) => ({
  roa: percent(profit, assets),
  roe: percent(profit, equity),
  eps: profit / shares,
})

const current = ({ currentAssets, currentLiabilities }: Accounts) => ({
  total_current_assets: currentAssets,
  total_current_liabilities: currentLiabilities,
})

const balance = ({ assets, liabilities, equity }: Accounts) => ({
  total_assets: assets,
  total_liabilities: liabilities,
  total_equity: equity,
})

/** These are no amounts. */
const isRatio = (name: string) => /(_rate|_ratio|_margin|^roa|^roe|^eps)$/.test(name)

/** Mainland companies report in whole money, others in millions. */
const MILLIONS = 2

/**
 * How many years the charts and indicators show, the newest included.
 */
const YEARS = 5
/** Of whole statements there are more. */
const COLUMNS = 9

/** What a US dollar costs. */
const dollar: Record<string, number> = { hk: 7.8, us: 1, sh: 7.15, sz: 7.15, sg: 1.3 }

/**
 * The keys become field names in each column of a statement, and the values say how many years
 * back to compare.
 */
const growthYears: Record<GrowthMode, number> = { yoy: 1, yoy2: 2, yoy3: 3, yoy5: 5 }

/** The service has this number for none. */
const MISSING = 999999.999999

/** In percent a year. Over several years it has a meaning only where there was a profit at both ends. */
function growthOf(now: number, before: number, years: number): number {
  // Catches zero as well as a figure that the earlier year doesn't have.
  if (!before) return MISSING
  // Dividing by the size of the earlier figure keeps the sign right after a loss: from -80 to 120
  // is +250, where dividing by -80 would show a fall.
  if (years === 1) return round(percent(now - before, Math.abs(before)))
  // The yearly rate that compounds to the whole change: from 1 to 8 in three years the cube root
  // of 8 is 2, which gives 100 percent a year.
  return now > 0 && before > 0 ? round(100 * ((now / before) ** (1 / years) - 1)) : MISSING
}

/**
 * 20240331 becomes 2024-03-31. It needs all eight digits.
 */
const dateText = (digits: number) => String(digits).replace(/(....)(..)(..)/, '$1-$2-$3')

/**
 * Makes a new object and lets `read` change both name and value, so the same helper rounds figures
 * and adds suffixes such as `_yoy`.
 */
const mapFigures = (all: Figures, read: (name: string, value: number) => [string, number]) =>
  Object.fromEntries(Object.entries(all).map(([name, value]) => read(name, value)))

const round = (value: number) => Math.round(value * 1000) / 1000

/** The statements of companies. */
export function financials({ findById, viewOf }: QuoteDesk): Service {
  // What all handlers share. Call `accounts` only when `years` has entries: its result is asserted
  // to exist, and the handlers keep to this by mapping over `years` or returning early.
  function open(call: Call) {
    const security = findById(call.params.stock)
    const reading = new Reading(security, viewOf(security, call))
    // The day comes from the quote and not from the computer's clock, so the newest statement fits
    // the market time that this user sees.
    const today = reading.quote.day
    const thisYear = dateOf(today).getUTCFullYear()
    // Anything but 1, 2 or 3, a missing value included, means the whole year.
    const quarter = (
      [1, 2, 3].includes(Number(call.params.quarter)) ? Number(call.params.quarter) : 4
    ) as Quarter
    // Stays tied to quarter 4 whatever was asked, so it can differ from `newest`. accountsOf needs
    // both this year and the quarter.
    const newestWhole = newestYear(today, thisYear, 4)
    const newest = newestYear(today, thisYear, quarter)
    return {
      security,
      quarter,
      years: reading.company ? Array.from({ length: YEARS }, (_, back) => newest - back) : [],
      accounts: (year: number) => accountsOf(security, year, newestWhole, quarter)!,
      currency: reading.text(currencyNames[security.market]),
      currencyCode: quoteFields.currency(reading),
    }
  }

  const chart =
    (statement: Statement) =>
    (call: Call): StatementChart => {
      const { security, quarter, years, accounts, currency } = open(call)
      return {
        list: years.map((year) => {
          // Mainland rows send the digits as they are, the others with dashes.
          const end = String(endOf(year, quarter))
          return isMainland(security)
            ? {
                ...mapFigures(figures[statement].mainland(accounts(year)), (name, value) => [
                  name,
                  round(value),
                ]),
                ...{ year, report_period: end, curr_name: currency },
              }
            : {
                ...inMillions(figures[statement].others(accounts(year))),
                ...{ calendar_year: year, fiscal_year: year, curr_name: currency, curr_unit: MILLIONS },
                end_date: dateText(Number(end)),
              }
        }),
      } as StatementChart
    }

  const brief =
    (statement: Statement) =>
    (call: Call): StatementBrief => {
      const { security, years, accounts, currency, currencyCode } = open(call)
      const [newest] = years
      // No years means no company, and the answer is an empty object.
      if (!newest) return {}
      // One reader serves both years, so that their field names can be matched for the growth.
      const read = figures[statement][isMainland(security) ? 'mainland' : 'others']
      const [now, before] = [read(accounts(newest)), read(accounts(newest - 1))]
      // Uses the figures before rounding and scaling. Ratios get relative growth too: a margin
      // that goes from 20 to 25 shows 25, not 5.
      const yoy = mapFigures(now, (name, value) => [
        `${name}_yoy`,
        round(percent(value - before[name]!, Math.abs(before[name]!))),
      ])
      return isMainland(security)
        ? {
            list: mapFigures(now, (name, value) => [name, round(value)]),
            yoy,
            compinfo: { crncy_code: currency },
          }
        : {
            list: { ...inMillions(now), curr_name: currency, curr_unit: MILLIONS } as StatementBrief['list'],
            yoy,
            compinfo: { crncy_code: currencyCode },
          }
    }

  // `cashflow` is a key of the full statements here, while the table of figures above calls its
  // part `cash`.
  const list =
    (statement: 'income' | 'balance' | 'cashflow') =>
    (call: Call): StatementList => {
      const { security, quarter, years, accounts, currencyCode } = open(call)
      const [newest] = years
      if (!newest) return {}
      const isHome = isMainland(security)
      const kind = companyKind(security)
      // Builds all statements of a year and picks one.
      const read = (year: number): Figures =>
        (isHome ? mainlandStatements : otherStatements)(accounts(year), kind)[statement]
      const columnOf = (year: number): StatementColumn => {
        const now = read(year)
        const end = endOf(year, quarter)
        // Reads up to five years before the column's own. With nine columns that reaches 13 years
        // behind the newest, so accounts must exist that far back. Names end in `_yoy` for every
        // span, and only the mode around them tells the spans apart.
        const growth = Object.entries(growthYears).map(([mode, span]) => {
          const before = read(year - span)
          return [
            mode,
            mapFigures(now, (name, value) => [`${name}_yoy`, growthOf(value, before[name]!, span)]),
          ]
        })
        return {
          fin: {
            ...(isHome ? mapFigures(now, (name, value) => [name, round(value)]) : inMillions(now)),
            ...(isHome ? { report_period: String(end) } : { end_date: `${dateText(end)} 00:00:00` }),
            ...{
              usd_to_curr_currency: dollar[security.market] ?? 1,
              usd_to_cny: dollar.sh,
              usd_to_hkd: dollar.hk,
            },
          },
          ...Object.fromEntries(growth),
        }
      }
      // The unit must agree with columnOf: 0 goes with mainland figures in whole money, the other
      // with figures divided by a million.
      return {
        compinfo: {
          crncy_unit: isHome ? 0 : MILLIONS,
          crncy_code: currencyCode,
          ...(isHome && { comp_type_code: kind }),
        },
        list: Array.from({ length: COLUMNS }, (_, back) => columnOf(newest - back)),
      }
    }

  function indicators(call: Call): { list: IndicatorRow[] } {
    const { years, accounts, currencyCode } = open(call)
    const read = (year: number) => {
      const a = accounts(year)
      return {
        ...{ roe: percent(a.profit, a.equity), roa: percent(a.profit, a.assets) },
        ...{ pe: a.capital / a.profit, pb: a.capital / a.equity },
        ...{ eps: a.profit / a.shares, bps: a.equity / a.shares },
        ...{ ocfps: a.operating / a.shares, grps: a.sales / a.shares },
      }
    }
    return {
      list: years.map((year) => {
        // The year before the oldest one shown is read as well, so that the last row has growth
        // too.
        const [now, before] = [read(year), read(year - 1)] as [Figures, Figures]
        return {
          year,
          crncy_code: currencyCode,
          ...mapFigures(now, (name, value) => [`${name}_annual`, round(value)]),
          ...mapFigures(now, (name, value) => [
            `${name}_annual_yoy`,
            round((value - before[name]!) / Math.abs(before[name]!)),
          ]),
        } as IndicatorRow
      }),
    }
  }

  return {
    'GET /financial-service/api/v1/financeindicatorchart': indicators,
    'GET /financial-service/api/v2/incomestatementchart': chart('income'),
    'GET /financial-service/api/v2/balancesheetchart': chart('balance'),
    'GET /financial-service/api/v2/cashflowchart': chart('cash'),
    'GET /financial-service/api/v2/incomestatementlist': list('income'),
    'GET /financial-service/api/v2/balancesheetlist': list('balance'),
    'GET /financial-service/api/v2/cashflowlist': list('cashflow'),
    'GET /financial-service/api/v1/incomestatement': brief('income'),
    'GET /financial-service/api/v1/balancesheet': brief('balance'),
    'GET /financial-service/api/v1/cashflow': brief('cash'),
    'GET /financial-service/api/v1/a/incomestatementbrief': brief('income'),
    'GET /financial-service/api/v1/a/balancesheetbrief': brief('balance'),
    'GET /financial-service/api/v1/a/cashflowbrief': brief('cash'),
  }
}

/**
 * Amounts are divided by a million, and names that isRatio knows stay as they are. A new
 * percentage or per-share figure needs a name that fits its pattern, or it shrinks to almost
 * nothing.
 */
const inMillions = (all: Figures) =>
  mapFigures(all, (name, value) => [name, round(isRatio(name) ? value : value / 1e6)])
