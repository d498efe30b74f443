import { moneyOf } from '../../core/price'
import type { StockName } from '../../core/stockId'
import { BEST_LEVEL } from '../../net/quoteFeeds'
import { quoteApi } from '../../net/quoteApi'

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
