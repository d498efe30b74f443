import { idOf, parseStockIdStr, type StockName } from '../core/session/stockId'
import type { QuoteRow } from '../net/records/quoteRow'
import type { TradeMarket } from '../net/trade/orderRecords'
import { ConnectLinks, isMainland } from '../quote'
import { EXCHANGE_TYPE, type ExchangeType } from './codes'

/** Each market under its three names: of the quote service, of orders, of the ticket. */
const markets: readonly { market: string; tradeMarket: TradeMarket; exchangeType: ExchangeType }[] = [
  { market: 'hk', tradeMarket: 'HK', exchangeType: EXCHANGE_TYPE.HK },
  { market: 'us', tradeMarket: 'US', exchangeType: EXCHANGE_TYPE.US },
  { market: 'sh', tradeMarket: 'HGT', exchangeType: EXCHANGE_TYPE.SH },
  { market: 'sz', tradeMarket: 'SGT', exchangeType: EXCHANGE_TYPE.SZ },
  { market: 'usoption', tradeMarket: 'OP', exchangeType: EXCHANGE_TYPE.USOP },
]

export const MARKET_TO_EXCHANGE_TYPE: Readonly<Record<string, ExchangeType | undefined>> = {
  ...Object.fromEntries(markets.map(({ market, exchangeType }) => [market, exchangeType])),
  op: EXCHANGE_TYPE.USOP,
}

export const EXCHANGE_TYPE_TO_MARKET = Object.fromEntries(
  markets.map(({ market, exchangeType }) => [exchangeType, market]),
) as Readonly<Record<ExchangeType, string>>

/** The market as orders name it; nothing for one in which no orders are taken. */
export const tradeMarketOf = (exchangeType: ExchangeType | undefined) =>
  markets.find((one) => one.exchangeType === exchangeType)?.tradeMarket

/** A mainland stock that has left Stock Connect can only be sold. */
export const isSellOnly = ({ market, scmType }: Partial<QuoteRow> = {}) =>
  isMainland(market) && !(scmType! & ConnectLinks.northbound)

/**
 * The stock of an order, deal or position under the names of the quote service. What has no quotes, such as a fund,
 * keeps its own.
 */
export function stockOf({ market, symbol }: StockName): StockName {
  const own = market.toLowerCase()
  const parsed = parseStockIdStr(own + symbol)
  return parsed.symbol === symbol ? { market: parsed.market, symbol } : { market: own, symbol }
}

/** Its id, as quotes, charts and the watch list have it. */
export const stockIdOf = (record: StockName) => idOf(stockOf(record))
