/*
 * Links the market of a security to what the broker needs for orders in it: code, screen number,
 * currency and name. `venueOf` goes from a security to its venue, and `marketOf` goes back from an
 * order's code, so `HGT` leads to `sh`; an unknown code gives undefined.
 */
import type { Text } from '../../../src/core/texts/texts'
import type { TradeMarket } from '../../../src/net/trade/orderRecords'
import type { Security } from '../../market/market'
import type { Market } from '../../market/security'
import type { Currency } from '../users'

interface Venue {
  code: TradeMarket
  /** Number of the market among order screens. */
  exchangeType: number
  currency: Currency
  name: Text
}

/** Where the broker trades for his customers. */
const venues: Partial<Record<Market, Venue>> = {
  hk: { code: 'HK', exchangeType: 0, currency: 'HKD', name: ['港股', '港股', 'HK'] },
  us: { code: 'US', exchangeType: 5, currency: 'USD', name: ['美股', '美股', 'US'] },
  sh: { code: 'HGT', exchangeType: 6, currency: 'CNY', name: ['沪股通', '滬股通', 'Shanghai Connect'] },
  sz: { code: 'SGT', exchangeType: 7, currency: 'CNY', name: ['深股通', '深股通', 'Shenzhen Connect'] },
  usoption: { code: 'OP', exchangeType: 51, currency: 'USD', name: ['美股期权', '美股期權', 'US options'] },
}

/**
 * The security must belong to a market in the table, since the lookup does not check.
 */
export const venueOf = ({ market }: Security): Venue => venues[market]!

/** The market whose code orders carry. */
export const marketOf = (code: unknown): Market | undefined =>
  (Object.keys(venues) as Market[]).find((market) => venues[market]!.code === code)
