/** The whole statements of a mainland company, line by line, under the names of the form in which its kind reports. */
import type { Accounts } from './accounts'
import { industries, industrySymbol } from './sectors'
import type { Security } from './security'

/**
 * Amounts by the name of their line. Several of these are spread into one object, where a name
 * that comes twice keeps the later amount.
 */
type Lines = Record<string, number>
/** What a sum consists of, in hundredths of it. */
export type Parts = Record<string, number>

/**
 * Of a sum of 200, a part of 35 is 70. The parts may come to more than 100, since some lines break
 * up another: accounts_receivable_bill with 28 is notes_rcv with 4 and acct_rcv with 24. Nothing
 * is rounded, and a negative sum gives lines of the opposite sign.
 */
export const share = (sum: number, parts: Parts): Lines =>
  Object.fromEntries(Object.entries(parts).map(([name, part]) => [name, (sum * part) / 100]))

/** Codes of the kinds of companies. Those abroad have one form for all. */
export const CompanyKind = { general: 1, bank: 2, insurer: 3, securities: 4 } as const
/**
 * The union of the four codes, under the same name as the object. A fifth code would not compile
 * until business, wealth and cashOfBusiness have an entry for it.
 */
export type CompanyKind = (typeof CompanyKind)[keyof typeof CompanyKind]

/**
 * The keys must match the English names in industries to the letter. A renamed industry would
 * raise no error: its companies would quietly report as general ones.
 */
const kinds: Record<string, CompanyKind> = {
  Banks: CompanyKind.bank,
  Insurance: CompanyKind.insurer,
  Brokerage: CompanyKind.securities,
}

/**
 * Goes back from the symbol of the sector to the industry, and from its English name to the kind:
 * BK1006 is place 5, Banks, so the code is 2.
 */
export function companyKind({ sector }: Security): CompanyKind {
  // Symbols are made anew and compared, so that their format is known in sectors.ts alone. A
  // missing sector, or that of a theme, matches none.
  const industry = industries.find((_, which) => industrySymbol(which) === sector)
  // Both a company without an industry and one whose industry has no form of its own end up as
  // general.
  return kinds[industry?.name[2] ?? ''] ?? CompanyKind.general
}

/** Where the revenue comes from, and where all of it goes that is no profit. */
const business: Record<CompanyKind, { revenue: Parts; costs: Parts }> = {
  [CompanyKind.general]: {
    revenue: { oper_rev: 100 },
    costs: {
      less_oper_cost: 70,
      less_taxes_surcharges_ops: 2,
      less_selling_dist_exp: 10,
      less_gerl_admin_exp: 9,
      rd_expense: 6,
      less_fin_exp: 3,
    },
  },
  [CompanyKind.bank]: {
    revenue: {
      net_int_inc: 74,
      int_inc: 168,
      less_int_exp: 94,
      net_handling_chrg_comm_inc: 15,
      handling_chrg_comm_inc: 18,
      less_handling_chrg_comm_exp: 3,
      plus_net_invest_inc: 9,
      other_bus_inc: 2,
    },
    costs: {
      less_taxes_surcharges_ops: 3,
      less_gerl_admin_exp: 52,
      credit_impairment_loss: 43,
      other_bus_cost: 2,
    },
  },
  [CompanyKind.insurer]: {
    revenue: {
      insur_prem_unearned: 82,
      prem_inc: 86,
      less_ceded_out_prem: 3,
      chg_unearned_prem_res: 1,
      plus_net_invest_inc: 16,
      other_bus_inc: 2,
    },
    costs: {
      prepay_surr: 8,
      tot_claim_exp: 35,
      chg_insur_cont_rsrv: 32,
      dvd_exp_insured: 3,
      less_taxes_surcharges_ops: 1,
      less_handling_chrg_comm_exp: 10,
      less_gerl_admin_exp: 9,
      other_bus_cost: 2,
    },
  },
  [CompanyKind.securities]: {
    revenue: {
      net_handling_chrg_comm_inc: 55,
      net_inc_sec_trading_brok_bus: 32,
      net_inc_sec_uw_bus: 13,
      net_inc_ec_asset_mgmt_bus: 10,
      net_int_inc: 15,
      plus_net_invest_inc: 28,
      other_bus_inc: 2,
    },
    costs: {
      less_taxes_surcharges_ops: 2,
      less_gerl_admin_exp: 88,
      credit_impairment_loss: 7,
      other_bus_cost: 3,
    },
  },
}

/**
 * General companies are left out, as theirs is built from current and long-term sums. Each list
 * comes to 100, but for the assets of securities firms: there the other lines make 100 already,
 * and the 18 of clients_cap_deposit come on top as a part of the money.
 */
const wealth: Record<Exclude<CompanyKind, 1>, { assets: Parts; liabilities: Parts }> = {
  [CompanyKind.bank]: {
    assets: {
      cash_deposits_central_bank: 9,
      asset_dep_oth_banks_fin_inst: 2,
      loans_to_oth_banks: 3,
      tradable_fin_assets: 4,
      fin_assets_cost_sharing: 17,
      fin_assets_fair_value: 6,
      loans_and_adv_granted: 56,
      stm_bs_tot: 1,
      oth_assets: 2,
    },
    liabilities: {
      liab_dep_oth_banks_fin_inst: 8,
      borrow_central_bank: 3,
      loans_oth_banks: 2,
      cust_bank_dep: 76,
      empl_ben_payable: 1,
      bonds_payable: 8,
      oth_liab: 2,
    },
  },
  [CompanyKind.insurer]: {
    assets: {
      monetary_cap: 4,
      tradable_fin_assets: 20,
      fin_assets_cost_sharing: 22,
      fin_assets_fair_value: 28,
      prem_rcv: 2,
      long_term_eqy_invest: 8,
      time_deposits: 10,
      oth_assets: 6,
    },
    liabilities: {
      fund_sales_fin_assets_rp: 5,
      insured_deposit_invest: 12,
      unearned_prem_rsrv: 5,
      out_loss_rsrv: 5,
      life_insur_rsrv: 62,
      bonds_payable: 4,
      oth_liab: 7,
    },
  },
  [CompanyKind.securities]: {
    assets: {
      monetary_cap: 24,
      clients_cap_deposit: 18,
      settle_rsrv: 5,
      lending_funds: 16,
      tradable_fin_assets: 36,
      red_monetary_cap_for_sale: 6,
      fin_assets_fair_value: 9,
      oth_assets: 4,
    },
    liabilities: {
      st_financing_payable: 8,
      tradable_fin_liab: 6,
      fund_sales_fin_assets_rp: 24,
      acting_trading_sec: 32,
      bonds_payable: 24,
      oth_liab: 6,
    },
  },
}

/**
 * Shares of what equity is left once the share capital is taken off, not of the whole equity.
 */
const equityParts = { cap_rsrv: 30, surplus_rsrv: 15, undistributed_profit: 55 }

/** Before taxes: a loss pays none. */
export const beforeTax = ({ profit }: Accounts) => (profit > 0 ? profit / 0.82 : profit)

/**
 * Works backwards from sales and profit, which are given: whatever lies between them becomes cost
 * and tax. Earnings per share need a number of shares above zero.
 */
function mainlandIncome(a: Accounts, kind: CompanyKind): Lines {
  const result = beforeTax(a)
  const { revenue, costs } = business[kind]
  // With sales of 1000 and a profit of 82, the result before tax is 100, the cost 900 and the tax
  // 18. With a loss of 50 the cost is 1050 and the tax 0.
  const cost = a.sales - result
  const isGeneral = kind === CompanyKind.general
  // For a general company oper_rev comes from its revenue parts, at 100 of 100, so only the totals
  // are added here. The other kinds have no such part and get oper_rev directly.
  return {
    ...(isGeneral ? { tot_oper_rev: a.sales, tot_oper_cost: cost } : { oper_rev: a.sales, oper_exp: cost }),
    ...share(a.sales, revenue),
    ...share(cost, costs),
    oper_profit: result,
    tot_profit: result,
    inc_tax: result - a.profit,
    net_profit_incl_min_int_inc: a.profit,
    net_profit_excl_min_int_inc: a.profit,
    tot_compreh_inc: a.profit,
    tot_compreh_inc_parent_comp: a.profit,
    s_fa_eps_basic: a.profit / a.shares,
    s_fa_eps_diluted: a.profit / a.shares,
  }
}

/**
 * The last total is written as the assets, not added up, so the accounts must come in with
 * liabilities and equity equal to assets.
 */
function mainlandBalance(a: Accounts, kind: CompanyKind): Lines {
  const longAssets = a.assets - a.currentAssets
  const longLiabilities = a.liabilities - a.currentLiabilities
  // The comparison also narrows the type: only in its other branch may the kind be looked up in
  // wealth, which has no entry for 1.
  const lines =
    kind === CompanyKind.general
      ? {
          ...share(a.currentAssets, {
            monetary_cap: 35,
            accounts_receivable_bill: 28,
            notes_rcv: 4,
            acct_rcv: 24,
            prepay: 5,
            inventories: 26,
            oth_cur_assets: 6,
          }),
          tot_cur_assets: a.currentAssets,
          ...share(longAssets, {
            long_term_eqy_invest: 12,
            stm_bs_tot: 52,
            fix_assets: 52,
            const_in_prog_tot: 10,
            const_in_prog: 10,
            intang_assets: 12,
            goodwill: 8,
            deferred_tax_assets: 2,
            oth_non_cur_assets: 4,
          }),
          tot_non_cur_assets: longAssets,
          ...share(a.currentLiabilities, {
            st_borrow: 25,
            accounts_payable: 45,
            notes_payable: 10,
            acct_payable: 35,
            contract_liabilities: 10,
            empl_ben_payable: 5,
            taxes_surcharges_payable: 5,
            oth_cur_liab: 10,
          }),
          tot_cur_liab: a.currentLiabilities,
          ...share(longLiabilities, {
            lt_borrow: 60,
            bonds_payable: 30,
            deferred_tax_liab: 4,
            provisions: 6,
          }),
          tot_non_cur_liab: longLiabilities,
        }
      : { ...share(a.assets, wealth[kind].assets), ...share(a.liabilities, wealth[kind].liabilities) }
  // One unit of money for each share, but at most 30% of equity, so that reserves remain. With 100
  // shares and equity of 200 it is 60, and the other 140 split into 42, 21 and 77.
  const stock = Math.min(a.shares, a.equity * 0.3)
  return {
    ...lines,
    tot_assets: a.assets,
    tot_liab: a.liabilities,
    cap_stk: stock,
    ...share(a.equity - stock, equityParts),
    tot_shrhldr_eqy_excl_min_int: a.equity,
    tot_shrhldr_eqy_incl_min_int: a.equity,
    tot_liab_shrhldr_eqy: a.assets,
  }
}

/** From whom the money of the business comes, and to whom it goes. */
const cashOfBusiness: Record<CompanyKind, [from: string, to: string]> = {
  [CompanyKind.general]: ['cash_recp_sg_and_rs', 'cash_pay_goods_purch_serv_rec'],
  [CompanyKind.bank]: ['net_incr_dep_cob', 'net_incr_clients_loan_adv'],
  [CompanyKind.insurer]: ['cash_recp_prem_orig_inco', 'cash_pay_claims_orig_inco'],
  [CompanyKind.securities]: ['net_incr_int_handling_chrg', 'handling_chrg_paid'],
}

/**
 * Only the net flows are known. For each of the three activities an inflow is assumed, and the
 * outflow is that less the net flow, so the difference is right whatever the assumption.
 */
function mainlandCash(a: Accounts, kind: CompanyKind): Lines {
  const change = a.operating + a.investing + a.financing
  const [from, to] = cashOfBusiness[kind]
  // The second figure keeps payments above zero when the business earns nearly all that it sells:
  // with sales of 100 and 95 from operations, 114 come in and 19 go out.
  const received = Math.max(a.sales * 1.05, a.operating * 1.2)
  const sold = Math.abs(a.investing) * 0.4
  // Half as much again as the net flow, so that the outflow is not negative for either sign:
  // financing of 100 gives 150 in and 50 out, financing of -100 gives 150 in and 250 out. Of those
  // 250, with dividends of 50, 180 repay loans and 70 are dividends and interest.
  const borrowed = Math.abs(a.financing) * 1.5
  // The same 35 in 100 that monetary_cap has in the balance of a general company; change both
  // together, or cash differs between the two statements. The opening cash is reckoned back from
  // it.
  const atEnd = a.currentAssets * 0.35
  return {
    ...share(received, { [from]: 95, other_cash_recp_ral_oper_act: 5 }),
    stot_cash_inflows_oper_act: received,
    ...share(received - a.operating, {
      [to]: 72,
      cash_pay_beh_empl: 14,
      pay_all_typ_tax: 8,
      other_cash_pay_ral_oper_act: 6,
    }),
    stot_cash_outflows_oper_act: received - a.operating,
    net_cash_flows_oper_act: a.operating,
    ...share(sold, { cash_recp_disp_withdrwl_invest: 80, cash_recp_return_invest: 20 }),
    stot_cash_inflows_inv_act: sold,
    ...share(sold - a.investing, { cash_pay_acq_const_fiolta: 60, cash_paid_invest: 40 }),
    stot_cash_outflows_inv_act: sold - a.investing,
    net_cash_flows_inv_act: a.investing,
    cash_recp_borrow: borrowed,
    stot_cash_inflows_fnc_act: borrowed,
    cash_prepay_amt_borr: (borrowed - a.financing - a.dividends) * 0.9,
    /** Dividends and interest. */
    cash_pay_dist_dpcp_int_exp: (borrowed - a.financing) * 0.1 + a.dividends * 0.9,
    stot_cash_outflows_fnc_act: borrowed - a.financing,
    net_cash_flows_fnc_act: a.financing,
    net_incr_cash_cash_equ: change,
    cash_cash_equ_beg_period: atEnd - change,
    cash_cash_equ_end_period: atEnd,
  }
}

/**
 * All three take the same accounts and the same kind, or their lines would belong to different
 * forms.
 */
export const mainlandStatements = (a: Accounts, kind: CompanyKind) => ({
  income: mainlandIncome(a, kind),
  balance: mainlandBalance(a, kind),
  cashflow: mainlandCash(a, kind),
})
