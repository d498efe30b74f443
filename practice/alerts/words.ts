/*
 * Writes the message of an alert from its code: the table gives the phrase in three languages and,
 * for kinds that have a value, the way to write it. The sentence is put together once per language
 * around the same latest price, and goes out with a title and a link to the stock.
 */
import type { Text } from '../../src/core/texts'
import type { Security } from '../market/market'
import { readQuote } from '../market/quote'

const price = (value: number) => value.toFixed(3)
const percent = (value: number) => `${value.toFixed(2)}%`
/**
 * Groups the digits by thousands: 1000000 becomes 1,000,000.
 */
const amount = (value: number) => value.toLocaleString('en')

/** What an alert says has happened, by its code, and how its value is written. */
const words: Record<number, { text: Text; write?: (value: number) => string }> = {
  1: { text: ['股价涨到', '股價升到', 'The price has risen to'], write: price },
  2: { text: ['股价跌到', '股價跌到', 'The price has fallen to'], write: price },
  3: { text: ['日涨幅超过', '日升幅超過', 'Today the price has risen by more than'], write: percent },
  4: { text: ['日跌幅超过', '日跌幅超過', 'Today the price has fallen by more than'], write: percent },
  5: {
    text: ['5分钟涨幅超过', '5分鐘升幅超過', 'In 5 minutes the price has risen by more than'],
    write: percent,
  },
  6: {
    text: ['5分钟跌幅超过', '5分鐘跌幅超過', 'In 5 minutes the price has fallen by more than'],
    write: percent,
  },
  50: { text: ['成交量超过', '成交量超過', 'The volume exceeds'], write: amount },
  51: { text: ['成交额超过', '成交額超過', 'The turnover exceeds'], write: amount },
  52: { text: ['换手率高于', '換手率高於', 'The turnover rate exceeds'], write: percent },
  55: { text: ['买一价高于', '買盤一檔價高於', 'The best bid is above'], write: price },
  53: { text: ['卖一价低于', '賣盤一檔價低於', 'The best ask is below'], write: price },
  56: { text: ['买一量高于', '買盤一檔量高於', 'The volume at the best bid exceeds'], write: amount },
  54: { text: ['卖一量高于', '賣盤一檔量高於', 'The volume at the best ask exceeds'], write: amount },
  15: { text: ['有新公告', '有新公告', 'There is a new announcement'] },
  18: { text: ['有新财报', '有新財報', 'There is a new financial report'] },
  16: { text: ['出现利好形态信号', '出現利好形態信號', 'There is a long signal'] },
  17: { text: ['出现利空形态信号', '出現利空形態信號', 'There is a short signal'] },
  11: { text: ['出现经典形态', '出現經典形態', 'There is a classic form'] },
  12: { text: ['出现K线形态', '出現K線形態', 'There is a candlestick form'] },
  13: { text: ['出现指标形态', '出現指標形態', 'There is an indicator form'] },
  14: { text: ['出现震荡形态', '出現震盪形態', 'There is a shock form'] },
}

const now: Text = ['最新价', '最新價', 'Latest price']

/** The message of an alert, in three languages. */
export function tellAlert(security: Security, time: number, code: number, value?: number) {
  const { market, symbol, name, priceBase } = security
  // The code has to be in the table, otherwise taking text from undefined throws.
  const { text, write } = words[code]!
  // Quotes are in whole price units: with a priceBase of 3, 350200 is written 350.200.
  const latest = price(readQuote(security, time).price / 10 ** priceBase)
  const inLanguage = (language: 0 | 1 | 2) => {
    const end = language === 2 ? '.' : '。'
    // The Chinese full stop is full-width and needs no space behind it.
    const gap = language === 2 ? ' ' : ''
    // Compared with undefined, so that a value of 0 is still written. Kinds without a writer leave
    // a given value out.
    const figure = write && value !== undefined ? ` ${write(value)}` : ''
    // A security without a name in this language goes by its first one. For code 1 and the value
    // 350 the English text reads: (00700.HK): The price has risen to 350.000. Latest price
    // 350.200, with the name in front.
    return `${name[language] ?? name[0]} (${symbol}.${market.toUpperCase()}): ${text[language]}${figure}${end}${gap}${now[language]} ${latest}`
  }
  return {
    title: ['到价提醒', '到價提醒', 'Price Alert'] satisfies Text as Text,
    content: [inLanguage(0), inLanguage(1), inLanguage(2)] satisfies Text as Text,
    pushPloy: { jumpPageUrl: `lumodesk-goto://stock?market=${market}&code=${symbol}` },
  }
}
