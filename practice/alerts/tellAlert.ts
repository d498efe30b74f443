/*
 * Writes the message for an alert that is due, with the same sentence in three languages and a
 * link to the stock. The words come from the tables that also test the alert, and the price is
 * read at the given time.
 */
import type { Text } from '../../src/core/texts/texts'
import type { StockAlertRule } from '../../src/net/records/alertRules'
import type { Security } from '../market/market'
import { readQuote } from '../market/quote'
import { events, figures } from './occasions'

const now: Text = ['最新价', '最新價', 'Latest price']

/** The message of an alert, in three languages. */
export function tellAlert(
  security: Security,
  time: number,
  { ntfType, ntfValue = 0, formShowType = NaN }: StockAlertRule,
) {
  const { market, symbol, name, priceBase } = security
  const figure = figures[ntfType ?? NaN]
  // A figure goes before an event. NaN is a key of neither table, so a rule needs one known code,
  // or this line throws.
  const { text } = figure ?? events[formShowType]!
  const value = figure ? ` ${figure.write(ntfValue)}` : ''
  const latest = (readQuote(security, time).price / 10 ** priceBase).toFixed(3)
  const inLanguage = (language: 0 | 1 | 2) => {
    const end = language === 2 ? '.' : '。'
    const gap = language === 2 ? ' ' : ''
    return `${name[language] ?? name[0]} (${symbol}.${market.toUpperCase()}): ${text[language]}${value}${end}${gap}${now[language]} ${latest}`
  }
  return {
    title: ['到价提醒', '到價提醒', 'Price Alert'] satisfies Text as Text,
    content: [inLanguage(0), inLanguage(1), inLanguage(2)] satisfies Text as Text,
    pushPloy: { jumpPageUrl: `lumodesk-goto://stock?market=${market}&code=${symbol}` },
  }
}
