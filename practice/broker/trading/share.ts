import type Decimal from 'decimal.js'
import type { Text } from '../../../src/core/texts/texts'
import type { Currency } from '../users'

/** Units of a fund or a bond. Their price follows from the day. */
export interface Share {
  market: 'FUND' | 'BOND'
  symbol: string
  name: Text
  currency: Currency
  quantity: Decimal
  costPrice: Decimal
  priceOn(day: number): Decimal
}
