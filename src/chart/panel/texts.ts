import { makeI18n } from '../../core/texts/texts'

export const texts = makeI18n({
  timeSharing: ['分时', '分時', '1D'],
  fiveDays: ['5日', '5日', '5D'],
  day: ['日', '日', 'D'],
  week: ['周', '周', 'W'],
  month: ['月', '月', 'M'],
  quarter: ['季', '季', 'Q'],
  year: ['年', '年', 'Y'],
  minutes1: ['1分', '1分', '1 m'],
  minutes5: ['5分', '5分', '5 m'],
  minutes15: ['15分', '15分', '15 m'],
  minutes30: ['30分', '30分', '30 m'],
  minutes60: ['60分', '60分', '60 m'],
  minutes: ['分', '分', ' M'],

  show: ['显示', '顯示', 'Show'],
  currentPriceLine: ['现价线', '現價線', 'Nominal Price Curve'],
  positionCostLine: ['持仓成本线', '持倉成本線', 'Position Cost Curve'],
  transactionPoints: ['成交买卖点', '成交買賣點', 'Transaction Point'],
  forward: ['前复权', '前復權', 'Adj Fwd'],
  backward: ['后复权', '後復權', 'Adj Bwd'],
  unadjusted: ['不复权', '不復權', 'Actual'],
  fullHours: ['全部分时', '全部分時', 'Full Hours'],
  preHours: ['盘前分时', '盤前分時', 'Pre-Hours'],
  tradingHours: ['盘中分时', '盤中分時', 'Trading Hours'],
  afterHours: ['盘后分时', '盤後分時', 'After-Hours'],

  indicatorSettings: ['指标管理', '指標管理', 'Indicator Settings'],
  chips: ['筹码', '籌碼', 'Bargaining chip'],
  showTools: ['显示工具栏', '顯示工具欄', 'Show toolbar'],
  hideTools: ['隐藏工具栏', '隱藏工具欄', 'Hide toolbar'],

  usEastern: ['（美东）', '（美東）', ' Eastern United States'],

  waitingToOpen: ['待开盘', '待開盤', 'Stay open'],
})
