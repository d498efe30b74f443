import type { Security } from '../market/market'
import { readQuote } from '../market/quote'
import { percentOf } from './percent'

/** Hong Kong dollars for one unit of a market's money. */
const rates = { hk: 1, us: 7.8, sh: 1.09, sz: 1.09, sg: 6, usoption: 7.8 }

const inHongKongDollars = ({ market, priceBase }: Security, price: number) =>
  (price * rates[market]) / 10 ** priceBase

/** A depositary receipt against the Hong Kong share, whichever of the two is asked for. */
export function compareReceipt(security: Security, time: number) {
  const { other, shares } = security.receipt!
  const [receipt, share] = security.market === 'us' ? [security, other] : [other, security]
  const quote = readQuote(receipt, time)
  const sharePrice = readQuote(share, time).price
  const converted = (price: number) =>
    Math.round((inHongKongDollars(receipt, price) / shares) * 10 ** share.priceBase)
  const convPrice = converted(quote.price)
  return {
    receipt,
    share,
    quote,
    /** In the price units of the Hong Kong share. */
    convPrice,
    relaNetchng: convPrice - sharePrice,
    relaPctchng: percentOf(convPrice - sharePrice, sharePrice),
  }
}

/** By how much the Hong Kong share costs more than the mainland one. */
export function premiumOfTwins(security: Security, time: number): number {
  const twin = security.twin!
  const [h, a] = security.market === 'hk' ? [security, twin] : [twin, security]
  const price = (one: Security) => inHongKongDollars(one, readQuote(one, time).price)
  return percentOf(price(h) - price(a), price(a))
}
