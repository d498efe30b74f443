/** What a company earns, pays and is worth by its books, for each share and in the share's price units. */
import { chance } from './chance'
import type { Security } from './security'

/** At the price around which the share wanders. Below zero: a loss. */
function priceEarnings(fate: number): number {
  const luck = chance(fate, 30)
  return luck < 0.12 ? -80 * (luck + 0.05) : 6 + 50 * luck ** 2
}

/** Dividends of a year, as a share of the price: most companies pay out a part of their profit. */
export function dividendYield(fate: number): number {
  const ratio = priceEarnings(fate)
  return ratio > 0 && chance(fate, 34) < 0.7 ? (0.1 + 0.3 * chance(fate, 35)) / ratio : 0
}

export function readCompany({ type3, price, fate }: Security) {
  const isStock = type3 < 20_000
  if (!isStock) return undefined
  const eps = price / priceEarnings(fate)
  return {
    eps,
    sales: Math.abs(eps) / (0.04 + 0.21 * chance(fate, 33)),
    /** Of the last four quarters. */
    epsTTM: eps * (0.85 + 0.4 * chance(fate, 31)),
    bookValue: price / (0.5 + 6 * chance(fate, 32) ** 2),
  }
}
