/** US options. There are too many to list: each is made from its code when somebody asks for it. */
import { chance, seedOf } from './chance'
import type { Contract } from './contract'
import { dateNumber, dateOf, exchanges, readDay, type Day } from './exchanges'
import { closeOn } from './history'
import { ladders } from './priceLadder'
import { createSecurity, type Security } from './security'

const venue = {
  type3: 50401,
  exchange: 1003,
  hours: exchanges.us,
  ladder: ladders.usOptions,
  priceBase: 2,
}

/** The class, the day of expiry, call or put, the strike in thousandths. */
const CODE = /^([A-Z]+)(\d{6})([CP])(\d+)$/

/** `isWeekly`: on a day on which the monthly options end as well, those of a week have a class of their own. */
export const optionCode = (
  underlying: Security,
  expiry: Day,
  isCall: boolean,
  strike: number,
  isWeekly = false,
) =>
  underlying.symbol.replace('.', '') +
  (isWeekly && isStandard(expiry) ? 'W' : '') +
  String(dateNumber(dateOf(expiry))).slice(2) +
  (isCall ? 'C' : 'P') +
  Math.round(strike * 1000)

export function createOption(
  symbol: string,
  findUs: (symbol: string) => Security | undefined,
): Security | undefined {
  const [, name, date, side, strike] = symbol.match(CODE) ?? []
  const underlying = name && (findUs(name) ?? findUs(`.${name}`) ?? findUs(`.${name.replace(/W$/, '')}`))
  if (!underlying) return undefined
  const expiry = readDay(Number(`20${date}`))
  const isCall = side === 'C'
  const price = Number(strike) / 1000
  const contract: Contract = {
    underlying,
    kind: isCall ? 'call' : 'put',
    strike: Math.round(price * 10 ** underlying.priceBase),
    ratio: 1,
    expiry,
    volatility: underlying.swing * 16 * (1.05 + 0.2 * chance(seedOf(name + date + strike), 1)),
  }
  const title = `${name} ${date} ${price.toFixed(2)} ${isCall ? 'Call' : 'Put'}`
  return createSecurity('usoption', symbol, [title, title, title], venue, {
    contract,
    turnover: 2e5,
    firstDay: expiry - 250,
    lastDay: expiry,
  })
}

/** Of every month, the third Friday; the other Fridays end the options of a week. */
export const isStandard = (expiry: Day) => Math.ceil(dateOf(expiry).getUTCDate() / 7) === 3

/** The expiries that trade: every Friday for two months, then one a month for a year. */
export function expiriesAfter(today: Day): Day[] {
  const fridays = Array.from({ length: 52 }, (_, week) => Math.floor(today / 5) * 5 + 4 + week * 5)
  return fridays.filter((day, week) => week < 8 || isStandard(day))
}

const FUND = 20_102

/** The strikes of an underlying, lowest first, a third up and down from its price. Those of funds lie closer. */
export function strikesOf(underlying: Security, today: Day): number[] {
  const most = underlying.type3 === FUND ? 180 : 60
  const price = underlying.ladder.priceAt(closeOn(underlying, today - 1)) / 10 ** underlying.priceBase
  const step = [0.5, 1, 2.5, 5, 10, 25, 50, 100].find((step) => price / step < most) ?? 250
  const middle = Math.round(price / step)
  const reach = Math.ceil(price / 3 / step)
  return Array.from({ length: 2 * reach + 1 }, (_, i) => (middle - reach + i) * step).filter(
    (strike) => strike > 0,
  )
}
