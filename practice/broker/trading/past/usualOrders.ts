import { chance, pickIndex, seedOf } from '../../../market/chance'
import { familiarCodes } from '../../../market/codes'
import { readDay } from '../../../market/exchanges'
import { readQuote } from '../../../market/quote'
import type { PracticeMarket, Security } from '../../../market/market'
import type { FundAccount } from '../../users'
import { filledOrder, type PastOrder } from './pastOrder'

/** What every account has traded in since its first day, and still holds some of. */
const heldStocks = (['hk', 'us', 'sh', 'sz'] as const).flatMap((market) =>
  familiarCodes[market].slice(0, 3).map((symbol) => ({ market, symbol })),
)

const FIRST_DAY = readDay(20250102)
/** Of all days, for each stock. */
const BUSY_DAYS = 0.1
/** Money in an order, more or less. */
const USUAL_AMOUNT = 30_000

export const usualOrders = (market: PracticeMarket, { fundAccount }: FundAccount, now: number) =>
  heldStocks.flatMap(({ market: code, symbol }) =>
    ordersIn(market.find(code, symbol)!, now, seedOf(fundAccount + symbol)),
  )

/** Until now the account buys, and sells half of it now and then. */
function ordersIn(security: Security, now: number, seed: number): PastOrder[] {
  const { hours, lot, priceBase, split } = security
  const orders: PastOrder[] = []
  let held = 0
  for (let day = FIRST_DAY; day <= hours.dayAt(now); day++) {
    if (split?.day === day) held *= split.into
    if (chance(seed, day) >= BUSY_DAYS) continue
    const dice = seedOf(`${seed} ${day}`)
    const { opens, closes } = hours.stretches(day).find(({ session }) => session === 'regular')!
    const time = opens + (0.1 + 0.9 * chance(dice, 0)) * (closes - opens)
    if (time > now) continue
    const parts = 1 + pickIndex(dice, 1, 3)
    const lotsHeld = Math.floor(held / lot)
    const isSale = lotsHeld >= 2 * parts && chance(dice, 2) < 0.5
    const price = readQuote(security, time).price / 10 ** priceBase
    const lots = isSale ? Math.floor(lotsHeld / 2) : Math.max(parts, Math.round(USUAL_AMOUNT / price / lot))
    const past = filledOrder({ security, side: isSale ? 'S' : 'B', lots, day, time, parts })
    if (!past) continue
    held += (isSale ? -lots : lots) * lot
    orders.push(past)
  }
  return orders
}
