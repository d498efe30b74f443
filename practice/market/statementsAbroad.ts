/*
 * Turns the same few accounts that the mainland statements start from into an income statement, a
 * balance and a cash flow under another set of line names. Known sums are split by fixed
 * percentages through share, and what is not known is either assumed as a small share of sales or
 * left as the remainder, so that the lines add up to the given totals. Negative percentages stand
 * for lines that are taken off, such as accumulated depreciation.
 */
import type { Accounts } from './accounts'
import { beforeTax, CompanyKind, share, type Parts } from './statements'

/** Outside the mainland all report in one form. Banks and their like have no goods in it, and no costs of them. */
const abroad: Record<'trade' | 'finance', Record<'costs' | 'current' | 'long' | 'debts', Parts>> = {
  trade: {
    costs: { saa_expenses: 62, rad_expenses: 25, daa_total: 13 },
    current: {
      cash_and_short_invest: 48,
      cash_and_equ: 34,
      short_term_invest: 14,
      total_receivalble: 24,
      accounts_receivable: 21,
      other_receivable: 3,
      inventory: 18,
      prepaid_expenses: 4,
      other_current_assets_total: 6,
    },
    long: {
      net_ppe: 46,
      gross_ppe: 72,
      accumulated_depreciation: -26,
      long_term_investments: 26,
      goodwill: 12,
      other_intangibles: 9,
      other_assets_total: 7,
    },
    debts: {
      accounts_payable: 42,
      short_term_borrowings: 16,
      accrued_expenses: 18,
      long_term_debt_or_capital_leases: 8,
      other_current_liabilities_total: 16,
    },
  },
  finance: {
    costs: { saa_expenses: 93, daa_total: 7 },
    current: {
      cash_and_short_invest: 38,
      cash_and_equ: 20,
      tradeing_asset_secu: 18,
      total_receivalble: 57,
      accounts_receivable: 54,
      other_receivable: 3,
      other_current_assets_total: 5,
    },
    long: {
      net_ppe: 3,
      gross_ppe: 5,
      accumulated_depreciation: -2,
      long_term_investments: 89,
      goodwill: 3,
      other_intangibles: 1,
      other_assets_total: 4,
    },
    debts: {
      accounts_payable: 70,
      short_term_borrowings: 14,
      accrued_expenses: 4,
      long_term_debt_or_capital_leases: 2,
      other_current_liabilities_total: 10,
    },
  },
}

/**
 * Gives the same three keys as mainlandStatements, though the lines inside have other names.
 */
export function otherStatements(a: Accounts, kind: CompanyKind) {
  // Banks, insurers and securities firms all share the finance lists.
  const isTrade = kind === CompanyKind.general
  const parts = abroad[isTrade ? 'trade' : 'finance']
  const result = beforeTax(a)
  const interest = a.sales * 0.01
  // Chosen so that operating income less interest is the result before tax: with sales of 1000,
  // gross of 400 and a result of 100, interest is 10, expenses are 290 and operating income is
  // 110.
  const expenses = a.gross - result - interest
  const longAssets = a.assets - a.currentAssets
  const longLiabilities = a.liabilities - a.currentLiabilities
  // Added back to profit, as it costs no cash; change_in_noa takes the rest. With 50 written off,
  // a profit of 82 and 120 from operations, it is -12.
  const writtenOff = a.sales * 0.05
  // The three parts come to -100, so the lines add up to the net flow as long as that is not above
  // zero.
  const invested = Math.abs(a.investing)
  // Financing of -100 with dividends of 30 means 150 issued, 176 repaid and 44 spent on own
  // shares: 150 - 176 - 44 - 30 is -100 again.
  const issued = Math.abs(a.financing) * 1.5
  // Spreading false adds nothing, so finance companies have no lines at all for cost of revenues
  // and gross profit, rather than zeros.
  return {
    income: {
      revenues: a.sales,
      total_revenues: a.sales,
      ...(isTrade && { cost_of_revenues: a.sales - a.gross, gross_profit: a.gross }),
      ooe_total: expenses,
      ...share(expenses, parts.costs),
      total_operating_expenses: a.sales - a.gross + expenses,
      operating_income: a.gross - expenses,
      net_interest_expenses: -interest,
      interest_expense: -interest,
      ebt_excl_unusual_items: result,
      ebt_incl_unusual_items: result,
      income_tax_expense: result - a.profit,
      earnings_from_co: a.profit,
      net_income_to_company: a.profit,
      net_income: a.profit,
      nitc_incl_extra_items: a.profit,
    },
    balance: {
      ...share(a.currentAssets, parts.current),
      total_current_assets: a.currentAssets,
      ...share(longAssets, parts.long),
      total_assets: a.assets,
      ...share(a.currentLiabilities, parts.debts),
      total_current_liabilities: a.currentLiabilities,
      ...share(longLiabilities, { long_term_debt: 72, capital_leases: 8, other_liabilities_total: 20 }),
      total_liabilities: a.liabilities,
      ...share(a.equity, { common_stock_apic: 28, retained_earnings: 75, treasury_stock_other: -3 }),
      total_common_equity: a.equity,
      total_equity: a.equity,
      total_liabilities_and_equity: a.assets,
    },
    cashflow: {
      net_income: a.profit,
      dda_total: writtenOff,
      change_in_noa: a.operating - a.profit - writtenOff,
      cash_from_operations: a.operating,
      ...share(invested, { capital_expenditure: -70, cash_acquisitions: -12, oia_total: -18 }),
      cash_from_investing: a.investing,
      total_debet_issued: issued,
      long_term_debt_issued: issued,
      ...share(issued - a.financing - a.dividends, {
        total_debet_repaid: -80,
        long_term_debt_repaid: -80,
        repurchase_of_cs: -20,
      }),
      total_dividends_paid: -a.dividends,
      cash_from_financing: a.financing,
      net_change_in_cash: a.operating + a.investing + a.financing,
    },
  }
}
