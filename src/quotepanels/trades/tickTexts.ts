/*
 * Holds the wording of the trade lists in simplified Chinese, traditional Chinese and English; the
 * names of the day's parts also label the session choices of trades and statistics.
 */
import { makeI18n } from '../../core/texts/texts'

export const tickTexts = makeI18n({
  title: ['成交明细', '交易明細', 'Transaction Details'],
  statistics: ['成交统计', '交易統計', 'Transaction Statistics'],
  more: ['更多', '更多', 'More'],
  loading: ['加载中……', '加載中……', 'Loading……'],
  time: ['时间', '時間', 'Time'],
  price: ['价格', '價格', 'Price'],
  volume: ['成交', '成交', 'Volume'],
  allDay: ['全部时段', '全部時段', 'All Time Slot'],
  regular: ['盘中时段', '交易時段', 'Trading Hours'],
  before: ['盘前时段', '開市前時段', 'Pre-opening Session'],
  after: ['盘后时段', '收市後時段', 'After-hours Trading'],
})
