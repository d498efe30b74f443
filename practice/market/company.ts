/** What a company earns, pays and is worth by its books, for each share and in the share's price units. */
import { chance } from './chance'
import type { Security } from './security'

export function readCompany({ type3, price, fate }: Security) {
  const isStock = type3 < 20_000
  if (!isStock) return undefined
  const luck = chance(fate, 30)
  const priceEarnings = luck < 0.12 ? -80 * (luck + 0.05) : 6 + 50 * luck ** 2
  const eps = price / priceEarnings
  return {
    eps,
    sales: Math.abs(eps) / (0.04 + 0.21 * chance(fate, 33)),
    /** Of the last four quarters. */
    epsTTM: eps * (0.85 + 0.4 * chance(fate, 31)),
    bookValue: price / (0.5 + 6 * chance(fate, 32) ** 2),
  }
}
