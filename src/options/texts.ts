import { makeI18n, type Text } from '../core/texts/texts'

export const optionTexts = makeI18n({
  optionTrading: ['期权交易', '期權交易', 'Option trading'],
  todayOrders: ['今日订单', '今日訂單', "Today's Order"],
  positions: ['持仓', '持倉', 'Positions'],
  optionPositions: ['期权持仓', '期權持倉', 'Option holdings'],
  exerciseRecords: ['行权记录', '行權記錄', 'Exercise Record'],
  close: ['关闭', '關閉', 'Close'],
  stockDetails: ['盘口', '盤口', 'Bid/Ask'],

  // The exercise of an option
  exercise: ['期权行权', '期權行權', 'Option exercise'],
  exerciseType: ['行权类型', '行權類型', 'Exercise type'],
  early: ['提前行权', '提前行權', 'Exercise rights in advance'],
  underlying: ['关联股票', '關聯股票', 'Related stocks'],
  optionName: ['期权名称', '期權名稱', 'Option name'],
  optionCode: ['期权代码', '期權代碼', 'Option code'],
  exerciseQuantity: ['行权数量', '行權數量', 'Exercise quantity'],
  /** The number follows, and in Chinese the next word. */
  atMost: ['最多可行权', '最多可行權', 'The maximum number of available rights is '],
  contracts: ['张', '張', ''],
  eastern: ['美东', '美東', 'Eastern United States'],
  pre: ['盘前', '盤前', 'Pre'],
  post: ['盘后', '盤後', 'Post'],
  outOfTheMoney: ['【价外风险提示】：', '【價外風險提示】：', '【 Out-of-the-money Risk 】: '],
  outOfTheMoneyRisk: [
    '若该期权为虚值期权，提前行权可能导致亏损！',
    '若該期權為價外期權，提前行權可能導致虧損！',
    'If the option is an out-of-the-money option, exercising it early may result in a loss',
  ],
  inTheMoney: ['【价内风险提示】：', '【價內風險提示】：', '【 In-the-money Risk 】: '],
  inTheMoneyRisk: [
    '若该期权到期时为实值期权，放弃行权可能导致不必要的损失！',
    '若該期權到期時為價內期權，放棄行權可能造成不必要之損失！',
    'If the option becomes an in-the-money option at expiration, giving up exercising it may result in unnecessary losses',
  ],
  lateApplications: [
    '超过香港17:00提交的申请，将于下一个交易日处理',
    '超過香港17:00提交的申請，將於下一個交易日處理',
    'Applications submitted after 17:00 in Hong Kong will be filed on the next trading day',
  ],
  submit: ['提交', '提交', 'Submit'],
  cancel: ['取消', '取消', 'Cancel'],
  submitted: ['提交成功', '提交成功', 'Submission successful'],

  // Applications for it
  operate: ['操作', '操作', 'Operate'],
  tradeDate: ['交易日期', '交易日期', 'Transaction Date'],
  status: ['状态', '狀態', 'Status'],
  optionType: ['期权类型', '期權類型', 'Option type'],
  securitiesCode: ['证券代码', '證券代碼', 'Securities code'],
  quantity: ['委托数量', '委託數量', 'Entrusted quantity'],
  subject: ['关联标的', '關聯標的', 'Related subject matter'],
  strikePrice: ['行权价', '行使價', 'Strike price'],
  expiry: ['到期日', '到期日', 'Expiration date'],
  frozenShares: ['标的冻结', '標的凍結', 'The subject matter is frozen'],
  frozenMoney: ['标的冻结金额', '標的凍結金額', 'The frozen amount of the subject matter'],
  orderNumber: ['订单号', '訂單號', 'Order Number'],
  code: ['代码', '代碼', 'Code'],
  waiting: ['待申报', '待申報', 'To be declared'],
  declared: ['已申报', '已申報', 'Declared'],
  completed: ['已完成', '已完成', 'Completed'],
  cancelled: ['已取消', '已取消', 'Canceled'],
  done: ['操作成功', '操作成功', 'Success'],
})

/** Of an exercise or its cancellation, when no answer came. */
export const unknownExercise: Text = [
  '结果未知，请先查看行权记录',
  '結果未知，請先查看行權記錄',
  'Result unknown. Check the exercise records first',
]
