/*
 * Holds the wording of the stock header, each entry in simplified Chinese, traditional Chinese and
 * English, in that order.
 */
import { makeI18n } from '../../core/texts/texts'

/**
 * The order within a triple decides which language shows a text. The English usEastern begins with
 * a space because it follows the time directly, where the Chinese brackets need none.
 */
export const headerTexts = makeI18n({
  intraday: ['查看盘中分时走势', '查看盤中分時走勢', 'View Intraday Trend'],
  preMarket: ['查看盘前分时走势', '查看盤前分時走勢', 'View Pre-Market Trend'],
  afterHours: ['查看盘后分时走势', '查看盤後分時走勢', 'View Post-Market Trend'],
  usEastern: ['（美东）', '（美東）', ' Eastern United States'],
  high: ['最高价', '最高價', 'Highest'],
  low: ['最低价', '最低價', 'Lowest'],
  volume: ['成交量', '成交量', 'vol'],
  noMatching: ['暂无自动对盘数据', '暫無自動對盤數據', 'No auto-matching data'],
  margin: ['融', '孖', 'M'],
  marginTip: ['支持融资，融资抵押率：', '支持融資，孖展抵押率：', 'Margin Ratio: '],
  short: ['空', '空', 'Short'],
  shortTip: ['支持卖空，卖空保证金比率：', '支持沽空,沽空保證金比率：', 'Short Selling Margin Ratio: '],
  night: ['夜', '夜', 'Night'],
  nightTip: ['支持夜盘', '支持夜盤', 'Support night market'],
  fastTrade: ['快捷交易', '快捷交易', 'Fast trade'],
  priceAlert: ['到价提醒', '到價提醒', 'Price Alert'],
  buy: ['买', '買', 'B'],
  sell: ['卖', '賣', 'S'],
})
