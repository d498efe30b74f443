/*
 * Holds the wording for the analysis of brokers, short selling and Connect holdings in one table,
 * and derives the list of weekdays from it. Other modules take entries by key and use them as
 * ordinary strings, some of them while they load, as histories.ts does for its labels.
 */
import { makeI18n } from '../../core/texts'

/**
 * Each entry has its texts in a fixed order: simplified Chinese, traditional Chinese, English. A
 * swapped pair would still compile, as all three are strings. Some entries are bound to how
 * figures are shown: lotsOfShares names ten thousand shares as the unit, so figures under it have
 * to be in that unit, and share is put straight after a number without a space.
 */
export const analysisTexts = makeI18n({
  rankings: ['十大净买入/卖出经纪商', '十大淨買入/賣出經紀商', 'Top 10 net buy/sell brokers'],
  updated: ['更新：', '更新：', 'Update:'],
  lotsOfShares: ['单位：万股', '單位：萬股', 'Unit: 10,000 shares'],
  buying: ['净买入', '淨買入', 'Net buying'],
  selling: ['净卖出', '淨賣出', 'Net sales'],
  settled: ['(交易所数据，T+2日结算)', '(交易所數據，T+2日結算)', '(Exchange data, T+2 day settlement)'],
  today: ['实时', '實時', 'Real-time'],
  day: ['近1日', '近1日', '1D'],
  days5: ['近5日', '近5日', '5D'],
  days20: ['近20日', '近20日', '20D'],
  days60: ['近60日', '近60日', '60D'],

  stake: ['经纪商持股比例', '經紀商持股比例', 'Shareholding proportion of broker agency'],
  stakeList: ['经纪商持股比例榜单', '經紀商持股比例榜單', 'Shareholding proportion of broker agency list'],
  brokers: ['经纪商参与数', '經紀商參與數', 'Broker agency participation number'],
  heldTogether: ['持股总比例', '持股總比例', 'Total shareholding proportion'],

  shortSelling: ['卖空成交及比例', '沽空成交及比例', 'Short Selling Volume and Ratio'],
  shortSellingNote: [
    '1、卖空成交比例=卖空股数/总成交股数 2、卖空比例高，一方面反映投资者看跌后市股价，另一方面由于后期需要买入股票平仓也会刺激后市股价提升',
    '1、沽空成交比例=賣空股數/總成交股數 2、沽空比例高，一方麵反映投資者看跌後市股價，另一方麵由於後期需要買入股票平倉也會刺激後市股價提升',
    '',
  ],
  connect: ['港股通持股比例', '港股通持股比例', 'HK Connect percentage of shareholding'],
  connectNote: [
    '1、港股通持股比例=内地港股通账号持仓股数/已发行股数。2、持股比例高，一定程度反映内地投资者看好后市股价。',
    '1、港股通持股比例=內地港股通賬號持倉股數/已發行股數。2、持股比例高，一定程度反映內地投資者看好後市股價。',
    '1. Shareholding ratio of Hong Kong Stock Connect = Number of shares held by Mainland Hong Kong Stock Connect account/number of issued shares. 2. The high shareholding ratio reflects, to some extent, that mainland investors are optimistic about future stock prices.',
  ],

  date: ['日期', '日期', 'Date'],
  netShares: ['净卖买股数', '淨賣買股數', 'Net selling and buying'],
  netAmount: ['净卖买金额', '淨買賣金額', 'Net selling and buying'],
  partOfShares: ['股数占比', '股數佔比', 'Shares proportion'],
  share: ['股', '股', ''],
  held: ['持股数量', '持股數量', 'Shareholding amount'],
  heldPart: ['持股比例', '持股比例', 'Shareholding proportion'],
  heldChange: ['持股变化', '持股變化', 'Shareholding change'],
  netTraded: ['净买卖股数', '淨買賣股數', 'Net amount of shares bought and sold'],
  shortPart: ['卖空比例', '沽空比例', 'Short proportion'],
  shortShares: ['卖空数量', '沽空數量', 'Short amount'],
  volume: ['成交股数', '成交股數', 'Turnover amount'],
  open: ['开盘价', '開盤價', 'Opening Price'],
  close: ['收盘价', '收盤價', 'Closing Price'],
  change: ['涨跌幅', '升跌幅', 'Chg'],
  part: ['比例', '比例', 'Proportion'],
  price: ['价格', '價格', 'Price'],

  sunday: ['周日', '週日', 'Sunday'],
  monday: ['周一', '週一', 'Monday'],
  tuesday: ['周二', '週二', 'Tuesday'],
  wednesday: ['周三', '週三', 'Wednesday'],
  thursday: ['周四', '週四', 'Thursday'],
  friday: ['周五', '週五', 'Friday'],
  saturday: ['周六', '週六', 'Saturday'],
})

const t = analysisTexts
/**
 * Sunday comes first, to match getDay() of a Date, which gives 0 for Sunday and 6 for Saturday:
 * weekdays[3] is Wednesday. The entries are read once, when this module loads.
 */
export const weekdays = [t.sunday, t.monday, t.tuesday, t.wednesday, t.thursday, t.friday, t.saturday]
