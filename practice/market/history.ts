/**
 * The days of a security. Its price wanders, and the price of any day is found in a few steps: by halving
 * the whole time again and again. Opening, high, low and volume of the day follow from it.
 */
import { bell, chance, Dice, pickIndex, seedOf } from './chance'
import { followPrice, type Contract } from './contract'
import type { Day } from './exchanges'
import { createPart } from './run'
import { FIRST_DAY, RECEIPT, type Security } from './security'
import { within } from './within'

/** Days in all, a power of 2: from 2005 to 2036. */
const DAYS = 8192

/** Over more days than this, prices drift no further apart. */
const MEMORY = 1024

/** A random walk in steps of about 1. */
function wander(seed: number, day: Day): number {
  const target = within(day - FIRST_DAY, 0, DAYS - 1)
  let from = 0
  let start = 0
  let end = 0
  for (let length = DAYS; length > 1; length /= 2) {
    const half = length / 2
    const middle = (start + end) / 2 + bell(seed, from + half) * Math.sqrt(Math.min(length, MEMORY) / 4)
    if (target < from + half) end = middle
    else {
      from += half
      start = middle
    }
  }
  return start
}

/** Of the moods of the markets. */
const marketSeeds = {
  hk: seedOf('hk'),
  us: seedOf('us'),
  sh: seedOf('cn'),
  sz: seedOf('cn'),
  sg: seedOf('sg'),
  usoption: seedOf('us'),
}

/** Where the price tends to on a day. The exchange may not admit just that price. */
function tendencyOf(security: Security, day: Day): number {
  const { price, swing, follows, fate, market, type3, sector, dividend, split } = security
  const mood = wander(marketSeeds[type3 === RECEIPT ? 'hk' : market], day)
  const common = sector ? 0.8 * mood + 0.6 * wander(seedOf(sector), day) : mood
  const own = follows < 1 ? wander(fate, day) : 0
  const change = swing * (follows * common + Math.sqrt(1 - follows * follows) * own)
  const news = newsOn(security, day).good ? newsSize(security) : 0
  const earned = (dividend.yield * daysSinceDividend(security, day)) / YEAR
  return price * Math.exp(change + news + earned) * (split && day < split.day ? split.into : 1)
}

/** Within so many days there is one with news, good and bad in turn, which moves the price for long. */
const NEWS = 64

function newsOn({ fate }: Security, day: Day) {
  const period = Math.floor(day / NEWS)
  const newsDay = period * NEWS + 8 + pickIndex(fate, period, NEWS - 16)
  return { isToday: day === newsDay, good: ((period + fate + (day < newsDay ? 1 : 0)) & 1) === 0 }
}

/** Only single companies make news. Where a price may move no further in a day, they move it that far. */
function newsSize({ follows, dailyLimit, swing, fate }: Security): number {
  if (Math.abs(follows) > 0.8) return 0
  return dailyLimit ? Math.log(1 + dailyLimit) : swing * (3 + 7 * chance(fate, 1))
}

const YEAR = 250

const daysSinceDividend = ({ dividend }: Security, day: Day) => (day + dividend.phase) % YEAR

/** Closing price, as a number on the ladder. */
export function closeOn(security: Security, day: Day): number {
  const last = Math.min(day, security.lastDay)
  const { contract } = security
  if (contract) return followPrice(security, contract, underlyingCloseOn(contract, last), last)
  const { dailyLimit, ladder } = security
  const tendency = tendencyOf(security, last)
  const close = ladder.indexOf(tendency)
  if (!dailyLimit) return close
  const news = newsOn(security, last)
  const isNews = newsSize(security) > 0 && news.isToday
  const isQuiet = !isNews && !newsOn(security, last - 1).isToday
  const change = tendency / tendencyOf(security, last - 1) - 1
  if (isQuiet && Math.abs(change) < 0.9 * dailyLimit) return close
  const { lower, upper } = limitsOn(security, preCloseOn(security, last))
  if (isNews) return news.good ? upper : lower
  return within(close, lower, upper)
}

/** The price of its underlying by which a contract is worth what it is at the end of a day. */
export const underlyingCloseOn = ({ underlying, called }: Contract, day: Day) =>
  called && day >= called.day ? called.furthest : closeOn(underlying, day)

/** What a share loses before the day begins: a dividend, and its parts when it is split. */
function actionOn(security: Security, day: Day) {
  const { dividend, split, ladder } = security
  const pays = dividend.yield > 0 && daysSinceDividend(security, day) === 0 && day <= security.lastDay
  const close = pays ? ladder.priceAt(closeOn(security, day - 1)) : 0
  return { dividend: Math.round(close * dividend.yield), into: split?.day === day ? split.into : 1 }
}

/** The dividend of the last year. */
export function lastDividend(security: Security, day: Day): number {
  return actionOn(security, day - daysSinceDividend(security, day)).dividend
}

/** By how much the actions after one day and up to another have lowered the price. */
export function dilution(security: Security, from: Day, to: Day): number {
  const { dividend, split, firstDay, lastDay } = security
  const days = split ? [split.day] : []
  const first = Math.max(from, firstDay) + 1
  if (dividend.yield)
    for (let day = first + ((YEAR - daysSinceDividend(security, first)) % YEAR); day <= to; day += YEAR)
      days.push(day)
  return [...new Set(days)]
    .filter((day) => day >= first && day <= Math.min(to, lastDay))
    .reduce(
      (all, day) => (all * preCloseOn(security, day)) / security.ladder.priceAt(closeOn(security, day - 1)),
      1,
    )
}

/** The price to which the day's prices are compared. */
export function preCloseOn(security: Security, day: Day): number {
  const { issue, firstDay } = security
  // New shares begin at the price at which they were sold. Before that day only the range is known.
  if (issue && day <= firstDay) return day < firstDay ? issue.highest : issue.price
  const close = security.ladder.priceAt(closeOn(security, day - 1))
  const { dividend, into } = actionOn(security, day)
  return Math.round((close - dividend) / into)
}

/** The lowest and the highest price that the exchange admits on a day, as numbers on the ladder. */
export function limitsOn({ dailyLimit, ladder }: Security, preClose: number) {
  if (!dailyLimit) return { lower: 1, upper: Infinity }
  return {
    lower: ladder.indexOf(preClose * (1 - dailyLimit)),
    upper: ladder.indexOf(preClose * (1 + dailyLimit)),
  }
}

/** The same as prices. Nothing where the exchange sets no limits. */
export function limitPricesOn(security: Security, preClose: number) {
  if (!security.dailyLimit) return undefined
  const { lower, upper } = limitsOn(security, preClose)
  return { lower: security.ladder.priceAt(lower), upper: security.ladder.priceAt(upper) }
}

export type Trading = NonNullable<ReturnType<typeof tradingOn>>

/** All trades within the regular hours of a day as one. Nothing on a day without trading. */
export function tradingOn(security: Security, day: Day) {
  if (day < security.firstDay || day > security.lastDay) return undefined
  const { ladder, swing, lot, priceBase, turnover } = security
  const dice = new Dice(security.seed, marketSeeds[security.market], security.follows).of(day)
  const luck = (which: number) => bell(dice.throw(which), which)
  const preClose = preCloseOn(security, day)
  const limits = limitsOn(security, preClose)
  const close = closeOn(security, day)
  const closePrice = ladder.priceAt(close)
  const move = (price: number, times: number) =>
    within(ladder.indexOf(price * Math.exp(times * swing)), limits.lower, limits.upper)

  const change = Math.log(closePrice / preClose) / swing
  // Great news are in the price before the first trade.
  const isAtLimit = close === limits.lower || close === limits.upper
  const open = isAtLimit && chance(dice.seed, 7) < 0.4 ? close : move(preClose, 0.3 * change + 0.3 * luck(1))
  const high = Math.max(open, close, move(ladder.priceAt(Math.max(open, close)), 0.5 * Math.abs(luck(2))))
  const low = Math.min(open, close, move(ladder.priceAt(Math.min(open, close)), -0.5 * Math.abs(luck(3))))

  const interest = Math.exp(0.4 * luck(4)) * (1 + Math.abs(change) / 3)
  const volume = Math.round((turnover * interest * 10 ** priceBase) / closePrice / lot)
  const usual = (Math.sqrt(turnover) / 6) * interest
  const trades = within(Math.round(Math.min(usual, volume / 5)), 20, 20_000)
  // Buyers are in a hurry on days that end high.
  const lead = high > low ? (2 * close - high - low) / (high - low) : 0
  const whole = createPart({ open, high, low, close }, trades, volume, 0.5 + 0.12 * lead)
  const auctions = {
    opening: Math.ceil(volume * 0.01 * (0.5 + chance(dice.seed, 5))),
    closing: Math.ceil(volume * 0.02 * (0.5 + chance(dice.seed, 6))),
  }
  return { dice, preClose, limits, whole, auctions }
}
