import type { StatementForm } from './form'

/** The last liabilities of banks, insurers and securities firms, and their capital. */
export const lastLiabilitiesAndCapital: StatementForm['balance'] = [
  ['deferred_tax_liab', ['递延所得税负债', '遞延所得稅負債']],
  ['provisions', ['预计负债', '預計負債']],
  ['oth_liab', ['其他负债', '其他負債']],
  ['spe_bal_liab_diff', ['负债差额（特殊报表科目）', '負債差額（特殊報表科目）']],
  ['tot_bal_liab_diff', ['负债差额（合计平衡项目）', '負債差額（合計平衡項目）']],
  ['tot_liab', ['负债合计', '負債合計']],
  ['cap_stk', ['股本', '股本']],
  ['other_equity_investment', ['其他权益工具', '其他權益工具']],
  ['other_equity_tools_p_shr', ['优先股', '優先股']],
  ['other_sustainable_bond', ['永续债', '永續債']],
  ['cap_rsrv', ['资本公积金', '資本公積金']],
  ['less_tsy_stk', ['减：库存股', '減：庫存股']],
  ['other_comp_income', ['其他综合收益', '其他綜合收益']],
  ['surplus_rsrv', ['盈余公积金', '盈餘公積金']],
  ['undistributed_profit', ['未分配利润', '未分配利潤']],
  ['prov_nom_risks', ['一般风险准备', '一般風險準備']],
  ['cnvd_diff_foreign_curr_stat', ['外币报表折算差额', '外幣報表折算差額']],
]

/** How the balance sheets of insurers and securities firms end. */
export const balanceEnd: StatementForm['balance'] = [
  ...lastLiabilitiesAndCapital,
  ['unconfirmed_invest_loss', ['未确认投资损失', '未確認投資損失']],
  ['spe_bal_shrhldr_eqy_diff', ['股东权益差额（特殊报表科目）', '股東權益差額（特殊報表科目）']],
  ['tot_bal_shrhldr_eqy_diff', ['股东权益差额（合计平衡项目）', '股東權益差額（合計平衡項目）']],
  ['tot_shrhldr_eqy_excl_min_int', ['归属母公司所有者权益合计', '歸屬母公司所有者權益合計']],
  ['minority_int', ['少数股东权益', '少數股東權益']],
  ['tot_shrhldr_eqy_incl_min_int', ['所有者权益合计', '所有者權益合計']],
  ['spe_bal_liab_eqy_diff', ['负债及股东权益差额（特殊报表科目）', '負債及股東權益差額（特殊報表科目）']],
  ['tot_bal_liab_eqy_diff', ['负债及股东权益差额（合计平衡项目）', '負債及股東權益差額（合計平衡項目）']],
  ['tot_liab_shrhldr_eqy', ['负债及股东权益总计', '負債及股東權益總計']],
]
