/** Through whom the shares of a Hong Kong company are held, and who sells them short. */
import { chance, throwDice } from './chance'
import type { Day } from './exchanges'
import { hkBrokers } from './hkBrokers'
import { connectLinks } from './permissions'
import type { Security } from './security'

/** Over so many days a holder buys on or sells on. */
const MOOD = 12

/** From 0 to 1, a little further every day. */
function mood(seed: number, day: Day): number {
  const period = Math.floor(day / MOOD)
  const [from, to] = [chance(seed, period), chance(seed, period + 1)]
  return from + ((to - from) * (day % MOOD)) / MOOD + 0.04 * chance(seed, 1e6 + day)
}

/** Shares that usually change hands in a day. */
const usualVolume = ({ turnover, price, priceBase }: Security) => (turnover * 10 ** priceBase) / price

/** How many shares each broker holds for its customers at the end of a day. What one buys, others have sold. */
export function brokerHoldings(security: Security, day: Day): { code: string; shares: number }[] {
  const { fate, issuedShares } = security
  const all = issuedShares * (0.3 + 0.5 * chance(fate, 95))
  // All of them together move a part of what is traded.
  const activity = Math.min(0.8, (30 * usualVolume(security)) / all)
  const weights = hkBrokers.map(({ numbers }, broker) => {
    const seed = throwDice(fate, 3000 + broker)
    // Custodian banks are among the largest.
    return (numbers.length ? chance(seed, 1) ** 6 : 1 + chance(seed, 1)) * (1 + activity * mood(seed, day))
  })
  const sum = weights.reduce((total, weight) => total + weight, 0)
  return hkBrokers.map(({ settlement }, broker) => ({
    code: settlement,
    shares: Math.round((all * weights[broker]!) / sum),
  }))
}

/** What mainland investors hold through Stock Connect. Nothing where they may not trade. */
export function connectHolding(security: Security, day: Day): number | undefined {
  if (!connectLinks(security)) return undefined
  const { fate, issuedShares } = security
  const usual = issuedShares * (0.02 + 0.15 * chance(fate, 96))
  return Math.round(usual + usualVolume(security) * mood(throwDice(fate, 97), day))
}

/** The part of a day's trading that was sold short. */
export const shortPart = ({ fate }: Security, day: Day) =>
  0.03 + 0.1 * chance(fate, 98) + 0.12 * mood(throwDice(fate, 99), day)
