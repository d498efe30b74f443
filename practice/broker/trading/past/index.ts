/** What the accounts of the practice users did before the practice services began. */
import { seedOf } from '../../../market/chance'
import { familiarCodes } from '../../../market/codes'
import type { PracticeMarket } from '../../../market/market'
import type { FundAccount } from '../../users'
import type { Book } from '../book'
import type { PastOrder } from './pastOrder'
import { usualPast } from './usualPast'

export type PastKind = 'none' | 'usual'

interface Past {
  orders(market: PracticeMarket, account: FundAccount, now: number): PastOrder[]
  /** What stands in the market when practice begins. */
  today?(book: Book, market: PracticeMarket): void
}

/** What every account has traded in since its first day, and still holds some of. */
const heldStocks = (['hk', 'us', 'sh', 'sz'] as const).flatMap((market) =>
  familiarCodes[market].slice(0, 3).map((symbol) => ({ market, symbol })),
)

const usual: Past = {
  orders: (market, { fundAccount }, now) =>
    heldStocks.flatMap(({ market: code, symbol }) =>
      usualPast(market.find(code, symbol)!, now, seedOf(fundAccount + symbol)),
    ),
}

export const pasts: Record<PastKind, Past> = {
  none: { orders: () => [] },
  usual,
}
