/** The accounts of a company, year by year. They lead up to what its shares earn and are worth by its books today. */
import { dividendsOf } from './business'
import { chance, throwDice } from './chance'
import { readCompany } from './company'
import { readDay, type Day } from './exchanges'
import { closeOn } from './history'
import type { Security } from './security'
import { CompanyKind, companyKind } from './statements'

/** 1 to 4: the first so many quarters. */
export type Quarter = 1 | 2 | 3 | 4

const lastDays = { 1: 331, 2: 630, 3: 930, 4: 1231 }

/** YYYYMMDD */
export const endOf = (year: number, quarter: Quarter) => year * 10_000 + lastDays[quarter]

/** Accounts come out so many trading days after the end of their period. */
const WORK = 50

/** The newest year of which the accounts of a period are out. */
export function newestYear(today: Day, year: number, quarter: Quarter): number {
  return readDay(endOf(year, quarter)) + WORK <= today ? year : newestYear(today, year - 1, quarter)
}

export type Accounts = NonNullable<ReturnType<typeof accountsOf>>

/** All in money. Nothing for what is no company. `newest` is the year at whose end it stands as its quote says. */
export function accountsOf(security: Security, year: number, newest: number, quarter: Quarter = 4) {
  const company = readCompany(security)
  if (!company) return undefined
  const { fate, issuedShares, priceBase, ladder, split } = security
  const money = (perShare: number) => (perShare / 10 ** priceBase) * issuedShares
  const luck = (which: number) => chance(throwDice(fate, 2000 + year), which)
  /** What hardly changes from one year to the next. */
  const about = (usual: number, which: number) => usual * (0.95 + 0.1 * luck(which))

  let growth = 1
  for (let y = Math.min(year, newest) + 1; y <= Math.max(year, newest); y++)
    growth *= 0.95 + 0.25 * chance(throwDice(fate, 2000 + y), 1)
  if (year < newest) growth = 1 / growth
  const steady = year === newest ? 1 : 0.8 + 0.4 * luck(2)

  const part = quarter === 4 ? 1 : quarter * (0.22 + 0.03 * luck(3))
  const sales = money(company.sales) * growth * part
  const profit = money(company.eps) * growth * steady * part
  // Banks and insurers sell no goods, and work with the money of others.
  const isFinancial = companyKind(security) !== CompanyKind.general
  const gross = isFinancial ? sales : Math.max(profit * 1.4, sales * about(0.15 + 0.3 * chance(fate, 90), 7))
  const equity = money(company.bookValue) * growth
  const debtRatio = isFinancial ? 0.8 + 0.13 * chance(fate, 91) : 0.25 + 0.45 * chance(fate, 91)
  const assets = about(equity / (1 - debtRatio), 8)
  const liabilities = assets - equity
  const operating = profit + sales * 0.05 * (0.5 + luck(4))
  const investing = -Math.abs(operating) * (0.4 + 0.5 * luck(5))
  const day = readDay(endOf(year, quarter))
  const shares = issuedShares / (split && day < split.day ? split.into : 1)
  const dividends = dividendsOf(security, day)
    .filter((dividend) => dividend.day >= readDay(year * 10_000 + 101))
    .reduce((sum, { amount }) => sum + (amount / 10 ** priceBase) * shares, 0)
  const financing = -operating * (0.4 * luck(6)) - dividends
  return {
    ...{ sales, gross, profit, equity, assets, liabilities, shares },
    ...{ operating, investing, financing, dividends },
    earnings: profit + sales * 0.08,
    currentAssets: assets * about(0.3 + 0.3 * chance(fate, 92), 9),
    currentLiabilities: liabilities * about(0.5 + 0.3 * chance(fate, 93), 10),
    /** What all shares cost at the end of the period. */
    capital: (ladder.priceAt(closeOn(security, day)) / 10 ** priceBase) * shares,
  }
}
