import type { StatementForm } from './form'

/** What the business of any mainland company has brought in. */
export const inflowTotals: StatementForm['cashflow'] = [
  [
    'spe_bal_cash_inflows_oper',
    ['经营活动现金流入差额（特殊报表科目）', '經營活動現金流入差額（特殊報表科目）'],
  ],
  [
    'tot_bal_cash_inflows_oper',
    ['经营活动现金流入差额（合计平衡项目）', '經營活動現金流入差額（合計平衡項目）'],
  ],
  ['stot_cash_inflows_oper_act', ['经营活动现金流入小计', '經營活動現金流入小計']],
]

/** What it has cost, and what is left. */
export const operatingResult: StatementForm['cashflow'] = [
  [
    'spe_bal_cash_outflows_oper',
    ['经营活动现金流出差额（特殊报表科目）', '經營活動現金流出差額（特殊報表科目）'],
  ],
  [
    'tot_bal_cash_outflows_oper',
    ['经营活动现金流出差额（合计平衡项目）', '經營活動現金流出差額（合計平衡項目）'],
  ],
  ['stot_cash_outflows_oper_act', ['经营活动现金流出小计', '經營活動現金流出小計']],
  [
    'tot_bal_netcash_outflows_oper',
    ['经营活动产生的现金流量净额差额（合计平衡项目）', '經營活動產生的現金流量淨額差額（合計平衡項目）'],
  ],
  ['net_cash_flows_oper_act', ['经营活动产生的现金流量净额', '經營活動產生的現金流量淨額']],
]

/** The same, and what investments have brought in: banks, insurers and securities firms. */
export const resultAndInvestments: StatementForm['cashflow'] = [
  ...operatingResult,
  ['cash_recp_disp_withdrwl_invest', ['收回投资收到的现金', '收回投資收到的現金']],
  ['cash_recp_return_invest', ['取得投资收益收到的现金', '取得投資收益收到的現金']],
  [
    'net_cash_recp_disp_fiolta',
    [
      '处置固定资产、无形资产和其他长期资产收回的现金净额',
      '處置固定資產、無形資產和其他長期資產收回的現金淨額',
    ],
  ],
  ['other_cash_recp_ral_inv_act', ['收到其他与投资活动有关的现金', '收到其他與投資活動有關的現金']],
  [
    'spe_bal_cash_inflows_inv',
    ['投资活动现金流入差额（特殊报表科目）', '投資活動現金流入差額（特殊報表科目）'],
  ],
  [
    'tot_bal_cash_inflows_inv',
    ['投资活动现金流入差额（合计平衡项目）', '投資活動現金流入差額（合計平衡項目）'],
  ],
  ['stot_cash_inflows_inv_act', ['投资活动现金流入小计', '投資活動現金流入小計']],
]

/** What the same companies have spent on investments, and how they have financed themselves. */
export const spentAndRaised: StatementForm['cashflow'] = [
  [
    'cash_pay_acq_const_fiolta',
    ['购建固定资产、无形资产和其他长期资产支付的现金', '購建固定資產、無形資產和其他長期資產支付的現金'],
  ],
  ['cash_paid_invest', ['投资支付的现金', '投資支付的現金']],
  ['other_cash_pay_ral_inv_act', ['支付其他与投资活动有关的现金', '支付其他與投資活動有關的現金']],
  [
    'spe_bal_cash_outflows_inv',
    ['投资活动现金流出差额（特殊报表科目）', '投資活動現金流出差額（特殊報表科目）'],
  ],
  [
    'tot_bal_cash_outflows_inv',
    ['投资活动现金流出差额（合计平衡项目）', '投資活動現金流出差額（合計平衡項目）'],
  ],
  ['stot_cash_outflows_inv_act', ['投资活动现金流出小计', '投資活動現金流出小計']],
  [
    'tot_bal_netcash_outflows_inv',
    ['投资活动产生的现金流量净额差额（合计平衡项目）', '投資活動產生的現金流量淨額差額（合計平衡項目）'],
  ],
  ['net_cash_flows_inv_act', ['投资活动产生的现金流量净额', '投資活動產生的現金流量淨額']],
  ['cash_recp_cap_contrib', ['吸收投资收到的现金', '吸收投資收到的現金']],
  ['cash_recp_borrow', ['取得借款收到的现金', '取得借款收到的現金']],
  ['other_cash_recp_ral_fnc_act', ['收到其他与筹资活动有关的现金', '收到其他與籌資活動有關的現金']],
  ['proc_issue_bonds', ['发行债券收到的现金', '發行債券收到的現金']],
  [
    'spe_bal_cash_inflows_fnc',
    ['筹资活动现金流入差额（特殊报表科目）', '籌資活動現金流入差額（特殊報表科目）'],
  ],
  [
    'tot_bal_cash_inflows_fnc',
    ['筹资活动现金流入差额（合计平衡项目）', '籌資活動現金流入差額（合計平衡項目）'],
  ],
  ['stot_cash_inflows_fnc_act', ['筹资活动现金流入小计', '籌資活動現金流入小計']],
  ['cash_prepay_amt_borr', ['偿还债务支付的现金', '償還債務支付的現金']],
  [
    'cash_pay_dist_dpcp_int_exp',
    ['分配股利、利润或偿付利息支付的现金', '分配股利、利潤或償付利息支付的現金'],
  ],
]

/** How the cash-flow statements of all mainland companies end. The field of the financial expenses differs. */
export const cashFlowEnd = (financialExpenses: 'fin_exp' | 'less_fin_exp'): StatementForm['cashflow'] => [
  ['other_cash_pay_ral_fnc_act', ['支付其他与筹资活动有关的现金', '支付其他與籌資活動有關的現金']],
  [
    'spe_bal_cash_outflows_fnc',
    ['筹资活动现金流出差额（特殊报表科目）', '籌資活動現金流出差額（特殊報表科目）'],
  ],
  [
    'tot_bal_cash_outflows_fnc',
    ['筹资活动现金流出差额（合计平衡项目）', '籌資活動現金流出差額（合計平衡項目）'],
  ],
  ['stot_cash_outflows_fnc_act', ['筹资活动现金流出小计', '籌資活動現金流出小計']],
  [
    'tot_bal_netcash_outflows_fnc',
    ['筹资活动产生的现金流量净额差额（合计平衡项目）', '籌資活動產生的現金流量淨額差額（合計平衡項目）'],
  ],
  ['net_cash_flows_fnc_act', ['筹资活动产生的现金流量净额', '籌資活動產生的現金流量淨額']],
  ['eff_fx_flu_cash', ['汇率变动对现金的影响', '匯率變動對現金的影響']],
  [
    'spe_bal_netcash_inc',
    ['现金及现金等价物净增加额差额（特殊报表科目）', '現金及現金等價物淨增加額差額（特殊報表科目）'],
  ],
  [
    'tot_bal_netcash_inc',
    ['现金及现金等价物净增加额差额（合计平衡项目）', '現金及現金等價物淨增加額差額（合計平衡項目）'],
  ],
  ['net_incr_cash_cash_equ', ['现金及现金等价物净增加额', '現金及現金等價物淨增加額']],
  ['cash_cash_equ_beg_period', ['期初现金及现金等价物余额', '期初現金及現金等價物餘額']],
  ['cash_cash_equ_end_period', ['期末现金及现金等价物余额', '期末現金及現金等價物餘額']],
  ['net_profit_incl_min_int_inc', ['净利润', '淨利潤']],
  ['plus_prov_depr_assets', ['加：资产减值准备', '加：資產減值準備']],
  [
    'depr_fa_coga_dpba',
    ['固定资产折旧、油气资产折耗、生产性生物资产折旧', '固定資產折舊、油氣資產折耗、生產性生物資產折舊'],
  ],
  ['amort_intang_assets', ['无形资产摊销', '無形資產攤銷']],
  ['amort_lt_deferred_exp', ['长期待摊费用摊销', '長期待攤費用攤銷']],
  ['decr_deferred_exp', ['待摊费用减少', '待攤費用減少']],
  ['incr_acc_exp', ['预提费用增加', '預提費用增加']],
  [
    'loss_disp_fiolta',
    ['处置固定资产、无形资产和其他长期资产的损失', '處置固定資產、無形資產和其他長期資產的損失'],
  ],
  ['loss_scr_fa', ['固定资产报废损失', '固定資產報廢損失']],
  ['loss_fv_chg', ['公允价值变动损失', '公允價值變動損失']],
  [financialExpenses, ['财务费用', '財務費用']],
  ['invest_loss', ['投资损失', '投資損失']],
  ['decr_deferred_inc_tax_assets', ['递延所得税资产减少', '遞延所得稅資產減少']],
  ['incr_deferred_inc_tax_liab', ['递延所得税负债增加', '遞延所得稅負債增加']],
  ['decr_inventories', ['存货的减少', '存貨的減少']],
  ['decr_oper_payable', ['经营性应收项目的减少', '經營性應收項目的減少']],
  ['incr_oper_payable', ['经营性应付项目的增加', '經營性應付項目的增加']],
  ['unconfirmed_invest_loss', ['未确认的投资损失', '未確認的投資損失']],
  ['others', ['其他', '其他']],
  [
    'spe_bal_netcash_equ_undir',
    ['经营活动现金流量净额差额（特殊报表科目）', '經營活動現金流量淨額差額（特殊報表科目）'],
  ],
  [
    'tot_bal_netcash_equ_undir',
    ['经营活动现金流量净额差额（合计平衡项目）', '經營活動現金流量淨額差額（合計平衡項目）'],
  ],
  ['net_cash_flows_oper_act', ['经营活动产生的现金流量净额', '經營活動產生的現金流量淨額']],
  ['conv_debt_into_cap', ['债务转为资本', '債務轉為資本']],
  ['conv_corp_bonds_due_within_1y', ['一年内到期的可转换公司债券', '一年內到期的可轉換公司債券']],
  ['fa_fnc_leases', ['融资租入固定资产', '融資租入固定資產']],
  ['end_bal_cash', ['现金的期末余额', '現金的期末餘額']],
  ['less_beg_bal_cash', ['减：现金的期初余额', '減：現金的期初餘額']],
  ['plus_end_bal_cash_equ', ['加：现金等价物的期末余额', '加：現金等價物的期末餘額']],
  ['less_beg_bal_cash_equ', ['减：现金等价物的期初余额', '減：現金等價物的期初餘額']],
  [
    'spe_bal_netcash_inc_undir',
    ['加：现金净增加额差额（特殊报表科目）', '加：現金淨增加額差額（特殊報表科目）'],
  ],
  ['tot_bal_netcash_inc_undir', ['现金净增加额差额（合计平衡项目）', '現金淨增加額差額（合計平衡項目）']],
  ['net_incr_cash_cash_equ', ['现金及现金等价物净增加额', '現金及現金等價物淨增加額']],
]
