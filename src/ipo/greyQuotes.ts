import { $bus } from '../core/session/bus'
import type { GreyStock } from '../core/settings/user'
import { BEST_LEVEL } from '../net/quotes/quoteFeeds'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import { tradeApi } from '../net/trade/tradeApi'

const props = ['latestPrice', 'priceBase', 'pctchng', 'greyFlag', 'msInfo', 'level', 'showLevel'] as const

/** A stock of today's grey market; without a quote it has no price. */
export type GreyQuote = GreyStock & Partial<Pick<QuoteRow, (typeof props)[number]>>

export async function askGreyQuotes(): Promise<GreyQuote[]> {
  const { greyIpoInfoDTOS: stocks } = (await tradeApi.queryIpoGrey()) ?? {}
  if (!stocks?.length) return []
  const nameOf = ({ exchangeType, stockCode }: GreyStock) => ({
    market: exchangeType.toLowerCase(),
    symbol: stockCode,
  })
  const ids = stocks.map((stock) => ({ ...nameOf(stock), greyMarket: $bus.greyMarket }))
  const { list } = await quoteApi.quoteDetail({ ids, props, level: BEST_LEVEL })
  return stocks.map((stock) => {
    const { market, symbol } = nameOf(stock)
    return { ...stock, ...list.findLast((quote) => quote.market === market && quote.symbol === symbol) }
  })
}
