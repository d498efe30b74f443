import { moneyOf } from '../../core/price'
import type { StockName } from '../../core/session/stockId'
import type { OptionExpiryDate } from '../../net/records/optionChain'
import { BEST_LEVEL } from '../../net/quotes/quoteFeeds'
import { quoteApi } from '../../net/calls/quoteApi'
import { readChain, type ChainSide } from './chainRows'
import { separateSeries } from './expiries'

/** Which strikes of an expiry are wanted. */
export interface ChainFilters {
  count: number
  callPutType: ChainSide
  /** 0 all, 1 in the money, 2 out of the money. */
  moneyType: number
}

/** The price in dollars around which the strikes of a chain lie. */
export async function askLatestPrice({ market, symbol }: StockName): Promise<number> {
  const { list } = await quoteApi.quoteDetail({
    ids: [{ market, symbol }],
    props: ['latestPrice', 'priceBase'],
    level: BEST_LEVEL,
  })
  const price = moneyOf(list[0]?.latestPrice, list[0]?.priceBase)
  if (!Number.isFinite(price)) throw new Error(`No price of ${market}${symbol}`)
  return price
}

export async function askExpiries({ market, symbol }: StockName): Promise<OptionExpiryDate[]> {
  const { list = [] } = await quoteApi.optionDate({ market, code: symbol })
  return separateSeries(list)
}

/** The strikes next to the price, with the quotes of their contracts. */
export async function askChain(
  { market, symbol }: StockName,
  { maturityDate, maturityPeriodType }: OptionExpiryDate,
  latestPrice: number,
  filters: ChainFilters,
) {
  const reply = await quoteApi.optionChain({
    market,
    code: symbol,
    nextPageBegin: latestPrice,
    direction: 2,
    ...filters,
    maturityDate,
    maturityPeriodType,
  })
  return readChain(reply)
}
