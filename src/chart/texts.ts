/*
 * Holds the chart's words for prices, trades and volumes.
 */
import { makeI18n } from '../core/texts'

/**
 * Each entry keeps the order Simplified Chinese, Traditional Chinese, English; a swap would show
 * the wrong language.
 */
export const texts = makeI18n({
  price: ['价格', '價格', 'Price'],
  open: ['开盘价', '開盤價', 'Open'],
  close: ['收盘价', '收盤價', 'Close'],
  high: ['最高价', '最高價', 'Highest'],
  low: ['最低价', '最低價', 'Lowest'],
  change: ['涨跌额', '升跌額', 'Chg Amt'],
  changeRate: ['涨跌幅', '升跌幅', 'Chg'],
  average: ['均价', '均價', 'Avg Price'],
  turnover: ['成交额', '成交額', 'Turnover'],
  fills: ['成交明细', '成交明細', 'Clinch a deal the detail'],
  time: ['时间', '時間', 'Time'],
  side: ['方向', '方向', 'Direction'],
  buy: ['买入', '買入', 'Buy'],
  sell: ['卖出', '賣出', 'Sell'],
  quantity: ['数量', '數量', 'Quantity'],
  amount: ['金额', '金額', 'Amount'],
  volume: ['成交量', '成交量', 'Vol'],
})
