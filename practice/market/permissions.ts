/** What exchanges and lenders allow with a security. */
import { chance } from './chance'
import { familiarCodes } from './codes'
import { exchanges } from './exchanges'
import type { Security } from './security'

/** Not listed yet: only the grey market trades it. */
export const isGrey = ({ hours }: Security) => hours === exchanges.hkGrey

const familiar = new Set([...familiarCodes.sh, ...familiarCodes.sz])

/** What is new must prove itself first. */
const isStock = ({ type3, issue }: Security) => type3 < 20_000 && !issue

/** The links between Hong Kong and the mainland through which it trades, as bits: 1 and 4 Shanghai, 2 and 8 Shenzhen. */
export function connectLinks(security: Security): number {
  const { market, symbol, issuedShares, price, priceBase, fate } = security
  if (!isStock(security)) return 0
  if (market === 'hk') return issuedShares * price > 5e9 * 10 ** priceBase ? 12 : 0
  const isAdmitted = familiar.has(symbol) || chance(fate, 50) < 0.7
  return isAdmitted ? ({ sh: 1, sz: 2 }[market as string] ?? 0) : 0
}

/** Percent of its value up to which it secures a loan. */
export const marginRatio = (security: Security): number =>
  isStock(security) && chance(security.fate, 55) < 0.6
    ? 30 + 10 * Math.floor(chance(security.fate, 56) * 5)
    : 0

/** New York's night is for US stocks that trade much. */
export const supportsNight = ({ market, turnover }: Security) => market === 'us' && turnover > 2e7

/** Terms on which it can be borrowed to sell it short: shares of its value, and how many there are. */
export function shortSelling(security: Security) {
  const { market, fate, issuedShares } = security
  const canBorrow = market === 'us' && isStock(security) && chance(fate, 51) < 0.6
  return {
    canBorrow,
    margin: canBorrow ? 0.3 + Math.round(chance(fate, 52) * 7) / 10 : 0,
    interest: canBorrow ? 0.005 + Math.round(chance(fate, 53) ** 4 * 300) / 1000 : 0,
    available: canBorrow ? Math.round(issuedShares * 0.002 * chance(fate, 54)) : 0,
  }
}
