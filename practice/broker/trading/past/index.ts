/** What the accounts of the practice users did before the practice services began. */
import type { PracticeMarket } from '../../../market/market'
import type { FundAccount } from '../../users'
import type { Book } from '../book'
import { manyOrders } from './manyOrders'
import { mixedOrders } from './mixedOrders'
import { optionTrades } from './optionTrades'
import type { PastOrder } from './pastOrder'
import { shortSales } from './shortSales'
import { usualOrders } from './usualOrders'

export type PastKind = 'none' | 'usual' | 'many' | 'mixed' | 'short' | 'options'

export interface Past {
  orders(market: PracticeMarket, account: FundAccount, now: number): PastOrder[]
  /** What the customer does just before practice begins. */
  lately?(book: Book, market: PracticeMarket): void
}

export const pasts: Record<PastKind, Past> = {
  none: { orders: () => [] },
  usual: { orders: usualOrders },
  many: { orders: manyOrders },
  mixed: { orders: usualOrders, lately: mixedOrders },
  short: { orders: shortSales },
  options: optionTrades,
}
