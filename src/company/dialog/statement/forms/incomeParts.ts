import type { StatementForm } from './form'

/** What banks, insurers and securities firms earn beside their business. */
export const sideIncome: StatementForm['income'] = [
  ['plus_net_invest_inc', ['投资净收益', '投資淨收益']],
  [
    'incl_inc_invest_assoc_jv_entp',
    ['其中：对联营企业和合营企业的投资收益', '其中：對聯營企業和合營企業的投資收益'],
  ],
  ['net_exposure_hedging_benefits', ['净敞口套期收益', '淨敞口套期收益']],
  ['plus_net_gain_chg_fv', ['公允价值变动净收益', '公允價值變動淨收益']],
  ['plus_net_gain_fx_trans', ['汇兑净收益', '匯兌淨收益']],
  ['other_income', ['其他收益', '其他收益']],
  ['other_bus_inc', ['其他业务收入', '其他業務收入']],
  ['asset_disposal_income', ['资产处置收益', '資產處置收益']],
]

/** How the income statements of mainland banks, insurers and securities firms all end. */
export const incomeEnd: StatementForm['income'] = [
  ['spe_bal_oper_profit', ['加：营业利润差额（特殊报表科目）', '加：營業利潤差額（特殊報表科目）']],
  ['tot_bal_oper_profit', ['营业利润差额（合计平衡项目）', '營業利潤差額（合計平衡項目）']],
  ['oper_profit', ['营业利润', '營業利潤']],
  ['plus_non_oper_rev', ['加：营业外收入', '加：營業外收入']],
  ['less_non_oper_exp', ['减：营业外支出', '減：營業外支出']],
  ['il_net_loss_disp_noncur_asset', ['其中：非流动资产处置净损失', '其中：非流動資產處置淨損失']],
  ['spe_bal_tot_profit', ['利润总额差额（特殊报表科目）', '利潤總額差額（特殊報表科目）']],
  ['tot_bal_tot_profit', ['利润总额差额（合计平衡项目）', '利潤總額差額（合計平衡項目）']],
  ['tot_profit', ['利润总额', '利潤總額']],
  ['inc_tax', ['减：所得税', '減：所得稅']],
  ['unconfirmed_invest_loss', ['加：未确认的投资损失', '加：未確認的投資損失']],
  ['spe_bal_net_profit', ['加：净利润差额（特殊报表科目）', '加：淨利潤差額（特殊報表科目）']],
  ['tot_bal_net_profit', ['净利润差额（合计平衡项目）', '淨利潤差額（合計平衡項目）']],
  ['net_profit_incl_min_int_inc', ['净利润', '淨利潤']],
  ['minority_int_inc', ['减：少数股东损益', '減：少數股東損益']],
  ['net_profit_excl_min_int_inc', ['归属母公司所有者的净利润', '歸屬母公司所有者的淨利潤']],
  ['other_compreh_inc', ['加：其他综合收益', '加：其他綜合收益']],
  ['tot_compreh_inc', ['综合收益总额', '綜合收益總額']],
  ['tot_compreh_inc_min_shrhldr', ['减：归属少数股东的综合收益总额', '減：歸屬少數股東的綜合收益總額']],
  ['tot_compreh_inc_parent_comp', ['归属于母公司所有者的综合收益总额', '歸屬於母公司所有者的綜合收益總額']],
  ['s_fa_eps_basic', ['基本每股收益', '基本每股收益']],
  ['s_fa_eps_diluted', ['稀释每股收益', '稀釋每股收益']],
]
