import { $t, makeI18n } from '../core/texts/texts'

/** Words for what a security is, where it trades and how its quote was had. */
export const titleDetailTexts = makeI18n({
  option: ['期权', '期權', 'Option'],
  stock: ['股票', '股票', 'Stock'],
  etf: ['ETF'],
  reit: ['房地产信托', '房地產信託', 'REITs'],
  fund: ['基金', '基金', 'Fund'],
  etn: ['ETN'],
  efn: ['EFN'],
  bond: ['债券', '債券', 'Bond'],
  sector: ['板块', '板塊', 'Plate'],
  hkWarrant: ['认股证', '認股證', 'Warrants'],
  cbbc: ['牛熊证', '牛熊證', 'CBBCs'],
  inlineWarrant: ['界内证', '界內證', 'Inline Warrants'],
  rightsWarrant: ['权证', '權證', 'Warrants'],
  coveredWarrant: ['窝轮', '渦輪', 'Warrants'],
  dlc: ['每日杠杆证书', '每日槓桿證書', 'DLCs'],
  sgWarrant: ['认股权证', '認股權證', 'Warrants'],
  index: ['指数', '指數', 'Index'],

  connectBadge: ['通', '通', ''],
  connectBoth: ['沪港通&深港通', '滬港通&深港通', 'Stock Connect'],
  connectShanghai: ['沪港通', '滬港通', 'Shanghai Connect'],
  connectShenzhen: ['深港通', '深港通', 'Shenzhen Connect'],

  suspended: ['停牌', '停牌', 'Suspended'],
  circuitBreaker: ['熔断', '熔斷', 'Circuit Breaker'],
  unlisted: ['未上市', '未上市', 'Unlisted'],
  listingSuspended: ['暂停上市', '暫停上市', 'Listing Suspended'],
  delisted: ['退市', '退市', 'Delist'],
  waitingToOpen: ['待开盘', '待開盤', ''],
  closingPrice: ['收盘价', '收盤價', 'close Price'],
  preMarket: ['盘前', '盤前', 'Pre'],
  afterMarket: ['盘后', '盤後', 'Post'],

  delayBadge: ['延', '延', 'Delay'],
  referenceBadge: ['参', '參', 'REF'],
  delayed15: ['延时15分钟行情', '延時15分鐘行情', '15 minutes delayed quotes'],
  level1: ['Lv1基础行情', 'Lv1基礎行情', 'LV1 Quotes'],
  basic: ['BMP行情', 'BMP行情', 'BMP Service'],
  level2: ['L2高级行情', 'Lv2高級行情', 'LV2 Advanced Quotes'],
  delayed: ['延时行情', '延時行情', 'Delayed quote'],
  nasdaqBasic: ['纳斯达克Basic', '納斯達克Basic', 'Nasdaq Basic'],
  arcabook: ['美股Arcabook', '美股Arcabook', 'NYSE Arcabook'],
  national: ['全美综合报价', '全美綜合報價', 'National LV1'],
  optionRealTime: ['期权实时行情', '期權實時行情', 'Option Real-time Quote'],
  reference: [
    '当前为参考行情，与交易所真实报价可能会有偏差，仅供参考。',
    '當前為參考報價，與交易所真實報價可能會有偏差，僅供參考。',
    'It is currently Reference Quotes, which may deviate from the actual quotation of the exchange and are for reference only.',
  ],
  referenceWithPurchase: [
    '当前为参考行情，与交易所真实报价可能会有偏差，仅供参考。点击图标可前往购买实时行情。',
    '當前為參考報價，與交易所真實報價可能會有偏差，僅供參考。點擊圖標可前往購買實時報價。',
    'It is currently Reference Quotes, which may deviate from the actual quotation of the exchange and are for reference only. Click on the icon to go to buy real-time quotes.',
  ],
})

/** By the `exchange` of a quote row. */
export const ExchangeCodes: Record<number, string | undefined> = {
  101: $t(['上交所', '上交所', 'Shanghai Stock Exchange']),
  102: $t(['深交所', '深交所', 'Shenzhen Stock Exchange']),
  111: $t(['三板交易市场', '三板交易市場', 'Third Market']),
  201: $t(['港交所', '港交所', 'Hong Kong Stock Exchange']),
  301: $t(['纳斯达克', '納斯達克', 'NASDAQ']),
  302: $t(['纽交所', '紐交所', 'New York Stock Exchange']),
  303: $t(['纽交所增长板', '紐交所增長版', 'New York Stock Exchange Growth Board']),
  304: $t(['美交所', '美交所', 'American Stock Exchange']),
  305: $t(['巴兹全球', '巴茲全球', 'BATS Global Markets']),
  306: $t(['柜台交易市场', '櫃檯交易市場', 'Over-the-counter Market']),
  308: $t(['IEX']),
  401: $t(['新加坡股票交易所', '新加坡股票交易所', 'Singapore Stock Exchange']),
  1000: $t(['纽约期权交易所', '紐約期權交易所', 'New York Options Exchange']),
  1001: $t(['费城期权交易所', '費城期權交易所', 'Philadelphia Options Exchange']),
  1002: $t(['纽约期权增长板', '紐約期權增長板', 'New York Options Growth Board']),
  1003: $t(['芝加哥期权交易所', '芝加哥期權交易所', 'Chicago Board Options Exchange']),
  1004: $t(['国际证券交易所', '國際證券交易所', 'International Stock Exchange']),
  1005: $t(['波士顿期权交易所', '波士頓期權交易所', 'Boston Options Exchange']),
  1006: $t(['期权BBO', '期權BBO', 'Option BBO']),
  1007: $t(['纳斯达克期权市场', '納斯達克期權市場', 'Nasdaq Optios Market']),
  1008: $t(['Cboe C2期权交易所', 'Cboe C2期權交易所', 'Cboe C2 Options Exchange']),
  1009: $t(['BZX交易所', 'BZX交易所', 'BZX Exchange']),
  1010: $t(['迈阿密期权交易所', '邁阿密期權交易所', 'Miami Options Exchange']),
  1011: $t(['纳斯达克OMX BX', '納斯達克OMX BX', 'NASDAQ OMX BX']),
  1012: $t(['加密货币交易所', '加密貨幣交易所', 'Cryptocurrency exchange']),
  1013: $t(['纳斯达克水星交易所', '納斯達克水星交易所', 'Nasdaq Mercury Exchange']),
  1014: $t(['EDGX期权交易所', 'EDGX期權交易所', 'EDGX Options Exchange']),
  1015: $t(['MIAX珍珠期权交易所', 'MIAX珍珠期權交易所', 'MIAX Pearl Options Exchange']),
  1016: $t(['MIAX翡翠期权交易所', 'MIAX翡翠期權交易所', 'MIAX Emerald Options Exchange']),
  2000: $t(['粉单市场', '粉單市場', 'Pink Sheets']),
  2001: $t(['场外柜台交易', '場外櫃檯交易', 'Over-the-counter Transactions']),
}

/** US indices belong to no exchange (code 0). */
export const usIndexNames: Record<string, string | undefined> = {
  '.IXIC': '纳斯达克',
  '.DJI': '道琼斯',
  '.SPX': '标普500',
}

/** By the `listSector` of a quote row. */
export const boardWords: Record<number, string | undefined> = {
  1: $t(['主板', '主板', 'Motherboard']),
  3: $t(['创业板', '創業板', 'GEM']),
  5: $t(['凯利板', '凱利板', 'Catalist']),
  12: $t(['科创板', '科創板', 'STAR Market']),
}
