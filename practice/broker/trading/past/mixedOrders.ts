import Decimal from 'decimal.js'
import { chance, seedOf } from '../../../market/chance'
import { familiarCodes } from '../../../market/codes'
import type { PracticeMarket } from '../../../market/market'
import { readOrderBook } from '../../../market/orderBook'
import { connectLinks } from '../../../market/permissions'
import type { Market } from '../../../market/security'
import type { Book } from '../book'
import { cancelCondition, placeCondition } from '../conditions'
import { attachOrder, cancelOrder, placeOrder } from '../desk'
import type { Wish } from '../order'
import { priceNow, priceOf } from '../prices'
import type { Share } from '../share'

/** Orders and conditions in every state, and what no exchange trades. */
export function mixedOrders(book: Book, market: PracticeMarket) {
  const { now } = book
  /** `distance`: of the limit from the last price. */
  function wish(code: Market, symbol: string, distance: number, part: Partial<Wish> = {}): Wish {
    const security = market.find(code, symbol)!
    return {
      ...{ security, side: 'B', type: code === 'hk' ? 'ELMT' : 'LMT', quantity: security.lot },
      ...{ validity: 'DAY', expiryDate: null, shortSell: false, period: code === 'us' ? 'N' : undefined },
      price: priceAway(code, symbol, distance),
      ...part,
    }
  }
  function priceAway(code: Market, symbol: string, distance: number) {
    const security = market.find(code, symbol)!
    return security.ladder.priceAt(security.ladder.indexOf(priceNow(security, now) * (1 + distance)))
  }
  const inAMonth = new Date(now + 30 * 86_400_000).toISOString().slice(0, 10)

  placeOrder(book, wish('us', 'AAPL', -0.12, { period: 'AB', validity: 'GTD', expiryDate: inAMonth }))
  const mainland = familiarCodes.sh.find((symbol) => connectLinks(market.find('sh', symbol)!))!
  placeOrder(book, wish('sh', mainland, -0.08))
  placeOrder(book, wish('sh', mainland, -0.3)) // Beyond the limits of the day: it fails.
  placeOrder(book, wish('hk', '00700', 0.2, { side: 'S', validity: 'GTC' }))
  placeOrder(book, wish('hk', '00005', 0, { type: 'MKT' }))
  cancelOrder(book, placeOrder(book, wish('hk', '09988', -0.1)).orderId)
  const main = placeOrder(book, wish('hk', '00005', -0.12, { quantity: 2 * wish('hk', '00005', 0).quantity }))
  for (const distance of [0.1, 0.2])
    attachOrder(book, main.orderId, wish('hk', '00005', distance, { side: 'S', validity: 'GTC' }))

  // A quiet stock has not enough on offer: one order gets a part and waits, the other drops the rest.
  const quiet = quietStock(market)
  const { asks } = readOrderBook(quiet, now)
  for (const [i, type] of (['ELMT', 'SP'] as const).entries()) {
    const { price, size } = asks[i]!
    const more = quiet.lot * Math.ceil(100_000 / priceOf(price * quiet.lot, quiet).toNumber())
    placeOrder(book, wish('hk', quiet.symbol, 0, { type, price, quantity: size + more }))
  }

  const condition = (conditionType: 30 | 31 | 33, distance: number, part: Partial<Wish> = {}) =>
    placeCondition(book, {
      ...wish('hk', '00700', conditionType === 33 ? 0.25 : distance, part),
      ...{ conditionType, conditionPrice: priceAway('hk', '00700', distance) },
      stopPrice: conditionType === 33 ? priceAway('hk', '00700', distance - 0.02) : undefined,
    })
  condition(30, 0.15)
  condition(33, -0.2, { side: 'S' })
  cancelCondition(book, condition(31, -0.15).orderId)
  condition(30, -0.1) // The price is there already.

  book.shares = shares
}

const quietStock = (market: PracticeMarket) =>
  [...market.listings.values()]
    .filter(({ market, board, lastDay }) => market === 'hk' && board === GEM && lastDay === Infinity)
    .reduce((one, other) => (other.turnover < one.turnover ? other : one))

const GEM = 3

const share = (
  market: Share['market'],
  symbol: string,
  name: Share['name'],
  part: Pick<Share, 'currency'> & { price: number; quantity: string; swing: number },
): Share => ({
  ...{ market, symbol, name, currency: part.currency },
  quantity: new Decimal(part.quantity),
  costPrice: new Decimal(part.price),
  priceOn: (day) =>
    new Decimal(part.price).times(1.03 + part.swing * (chance(seedOf(symbol), day) - 0.5)).toDecimalPlaces(4),
})

const shares: Share[] = [
  share('FUND', 'HK0000101', ['港元货币基金', '港元貨幣基金', 'HKD Money Market Fund'], {
    ...{ currency: 'HKD', price: 10.42, quantity: '1520.35', swing: 0.0002 },
  }),
  share('FUND', 'LU0000202', ['环球股票基金', '環球股票基金', 'Global Equity Fund'], {
    ...{ currency: 'USD', price: 24.7, quantity: '310.5', swing: 0.02 },
  }),
  share('BOND', 'US0000303', ['美国国债 4.25% 2034', '美國國債 4.25% 2034', 'US Treasury 4.25% 2034'], {
    ...{ currency: 'USD', price: 0.985, quantity: '10000', swing: 0.004 },
  }),
]
