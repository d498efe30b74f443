/*
 * Holds the words of the small charts in Simplified Chinese, Traditional Chinese and English, in
 * that order. A period without an entry in the second table may give undefined, which callers have
 * to allow for.
 */
import { makeI18n } from '../../core/texts/texts'
import { KLineType } from '../../net/records/klineTypes'

/**
 * The failure text ends in a comma and a space because the retry text follows it directly. Units
 * are joined to the number, as in 5手, and are empty in English.
 */
export const texts = makeI18n({
  loading: ['加载中...', '加載中...', 'Loading...'],
  failed: ['加载失败, ', '加載失敗, ', 'Loading failed, '],
  retry: ['点击重试', '點擊重試', 'click retry'],
  noRight: ['暂无权限', '暫無權限', 'No permission'],
  noOptionRight: ['暂无期权权限', '暫無期權行情權限', 'No permission right of options quote'],
  unsupported: [
    (period: string) => `期权不支持${period}`,
    (period: string) => `期權不支持${period}`,
    (period: string) => `Option doesn't support ${period}.`,
  ],

  open: ['开盘价', '開盤價', 'Opening'],
  close: ['收盘价', '收盤價', 'Closing'],
  high: ['最高价', '最高價', 'High'],
  low: ['最低价', '最低價', 'Low'],
  price: ['价格', '價格', 'Price'],
  netchng: ['涨跌额', '升跌額', 'Chg Amount'],
  pctchng: ['涨跌幅', '升跌幅', 'Chg'],
  avg: ['均价', '均價', 'Avg Price'],
  amount: ['成交额', '成交額', 'Turnover'],
  volume: ['成交量', '成交量', 'Vol'],
  lots: ['手', '手', ''],
  shares: ['股', '股', ''],
})

/** The periods that options have no bars of. */
export const longPeriods: Record<number, string | undefined> = makeI18n({
  [KLineType.KT_WEEK]: ['周K', '週K', 'week K-line'],
  [KLineType.KT_MONTH]: ['月K', '月K', 'month K-line'],
  [KLineType.KT_MNT3]: ['季K', '季K', 'quarter K-line'],
  [KLineType.KT_MNT12]: ['年K', '年K', 'year K-line'],
})
