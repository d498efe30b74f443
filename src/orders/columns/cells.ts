import { h } from 'vue'
import { $env } from '../../core/environment/env'
import { formatNumberComma, isEmpty, type NumberLike } from '../../core/numbers'
import type { StockName } from '../../core/session/stockId'
import type { QuoteRow } from '../../net/records/quoteRow'
import { delayMark, greyMark, isDelayed, MarketBadge } from '../../quote'
import { stockOf } from '../../trade'
import { tradeTexts as t } from '../texts'

/** The name of a stock behind the sign of its market. */
export function nameCell(stock: StockName & { symbolName: string }) {
  const { market } = stockOf(stock)
  return [h(MarketBadge, { market: market === 'usoption' ? 'us' : market }), ` ${stock.symbolName}`]
}

/** Names and codes of options differ at their ends. The edition that trades nothing else has a wider font. */
export const nameWidth = $env.isQuelvar ? 200 : 170
export const codeWidth = $env.isQuelvar ? 160 : 140
/** For headers that are long in English. */
export const longWidth = $env.isLangEn ? 190 : 140

export const nameColumn = { key: 'symbolName', label: t.stockName, width: nameWidth, format: nameCell }

interface Coded {
  symbol: string
  tradePeriod?: string
  /** Where the row shows its price. */
  quote?: Partial<QuoteRow>
}

export function codeCell({ symbol, tradePeriod, quote }: Coded) {
  if (tradePeriod === 'G' || quote?.greyFlag) return [symbol, greyMark()]
  // As a component it is a sign, which no exported code must end with.
  return quote && isDelayed(quote) ? [symbol, h(delayMark)] : symbol
}

/** A price of an order, to three decimals, or four of a US stock below 1. */
export function priceText(price: NumberLike, { market }: { market: string }): string {
  const isPenny = market.toLowerCase() === 'us' && Number(price) > 0 && Number(price) < 1
  return formatNumberComma(price, { decimal: isPenny ? 4 : 3 })
}

export const moneyText = (money: NumberLike, options?: Parameters<typeof formatNumberComma>[1]) =>
  formatNumberComma(money, { decimal: 3, ...options })

/** To two decimals, without commas. */
export const filledText = (quantity: NumberLike) => (isEmpty(quantity) ? '' : Number(quantity).toFixed(2))
