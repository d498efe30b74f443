/*
 * Rebuilds an account's cash history from the deals, dividends and cash moves in the book. No
 * entry is stored with a balance, so the balances are worked out backwards from the cash held now.
 * A change to the cash that is in none of the three sources would therefore shift the balance of
 * older entries.
 */
import type Decimal from 'decimal.js'
import type { Security } from '../../market/market'
import type { Currency } from '../users'
import type { Book } from './book'
import { cashFlowOf } from './holding'
import type { Order } from './order'
import { venueOf } from './venues'

interface CashEntry {
  kind: 'allotted' | 'bought' | 'sold' | 'dividend' | 'exchanged' | 'transferred'
  time: number
  currency: Currency
  amount: Decimal
  /** The account's cash after it. */
  balance: Decimal
  security?: Security
}

/** New shares come at the moment of their allotment; nobody trades them before. */
const isAllotment = ({ security: { issue }, placedAt }: Order) => issue?.allotted === placedAt

/** What has moved the cash of an account, newest first. */
export function cashRecord({ orders, dividends, cashMoves, cash }: Book): CashEntry[] {
  const moves: Omit<CashEntry, 'balance'>[] = [
    ...orders.flatMap((order) =>
      order.deals.map(
        (deal) =>
          ({
            kind: isAllotment(order) ? 'allotted' : order.side === 'B' ? 'bought' : 'sold',
            time: deal.time,
            security: order.security,
            currency: venueOf(order.security).currency,
            amount: cashFlowOf(deal),
          }) as const,
      ),
    ),
    ...dividends.map((dividend) => ({
      ...dividend,
      kind: 'dividend' as const,
      currency: venueOf(dividend.security).currency,
    })),
    ...cashMoves.map((move) => ({ ...move, kind: move.isExchange ? 'exchanged' : 'transferred' }) as const),
  ]
  // A copy, because the walk below overwrites it and the book's own cash must stay as it is.
  const left = { ...cash }
  return moves
    .sort((a, b) => b.time - a.time)
    .map((move) => {
      // With 100 held now and a newest move of -30, that entry shows 100 and leaves 130 for the
      // next older one in the same currency.
      const balance = left[move.currency]
      left[move.currency] = balance.minus(move.amount)
      return { ...move, balance }
    })
}
