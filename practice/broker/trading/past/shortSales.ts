import { familiarCodes } from '../../../market/codes'
import type { PracticeMarket } from '../../../market/market'
import { shortSelling } from '../../../market/permissions'
import type { FundAccount } from '../../users'
import { filledOrder, type PastOrder } from './pastOrder'

/** Two weeks ago the account bought one US stock, and sold two that it does not have. */
export function shortSales(market: PracticeMarket, _account: FundAccount, now: number): PastOrder[] {
  const stocks = familiarCodes.us.map((symbol) => market.find('us', symbol)!)
  const borrowed = stocks.filter((stock) => shortSelling(stock).canBorrow).slice(0, 2)
  const bought = stocks.find((stock) => !borrowed.includes(stock))!
  const day = bought.hours.dayAt(now) - 10
  const time = bought.hours.stretches(day).find(({ session }) => session === 'regular')!.closes - 1
  return [
    ...borrowed.map((security) => ({ security, side: 'S', shortSell: true }) as const),
    { security: bought, side: 'B' } as const,
  ].flatMap((order) => filledOrder({ ...order, lots: 100, day, time }) ?? [])
}
