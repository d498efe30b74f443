/** What the accounts of the practice users did before the practice services began. */
import type { PracticeMarket } from '../../../market/market'
import type { FundAccount } from '../../users'
import type { Book } from '../book'
import type { Subscription } from '../subscription'
import { manyOrders } from './manyOrders'
import { mixedOrders } from './mixedOrders'
import { optionTrades } from './optionTrades'
import type { PastOrder } from './pastOrder'
import { shortSales } from './shortSales'
import { usualOrders } from './usualOrders'
import { usualSubscriptions } from './usualSubscriptions'

/**
 * An account without a `past` gets `usual`; `none` has to be asked for.
 */
export type PastKind = 'none' | 'usual' | 'many' | 'mixed' | 'short' | 'options'

/**
 * `openBook` replays the orders and subscriptions first, then sets the cash, and only then calls
 * `lately` on the book.
 */
export interface Past {
  orders(market: PracticeMarket, account: FundAccount, now: number): PastOrder[]
  subscriptions?(market: PracticeMarket, account: FundAccount, now: number): Subscription[]
  /** What the customer does just before practice begins. */
  lately?(book: Book, market: PracticeMarket): void
}

/**
 * The record type demands an entry for every kind. `mixed` has the orders of `usual` but not its
 * subscriptions, and `openBook` takes missing subscriptions as an empty list.
 */
export const pasts: Record<PastKind, Past> = {
  none: { orders: () => [] },
  usual: { orders: usualOrders, subscriptions: usualSubscriptions },
  many: { orders: manyOrders },
  mixed: { orders: usualOrders, lately: mixedOrders },
  short: { orders: shortSales },
  options: optionTrades,
}
