import { expect, it } from 'vitest'
import { createMarket } from '../../market/market'
import { practiceUsers } from '../users'
import { cashRecord } from './cashRecord'
import { placeOrder } from './desk'
import { withdrawable } from './funds'
import { createTrading } from './index'
import { costPricesOf } from './holding'
import { priceNow } from './prices'
import { cancelSubscription, refundOf, subscribe, subscriptionCost } from './subscriptions'

const HOUR = 3_600_000
const market = createMarket(() => 0)

function openDesk() {
  market.setClock(Date.parse('2026-07-08T03:00Z'))
  const account = { ...practiceUsers[0]!.clients[0]!.accounts[0]!, past: 'none' as const }
  const trading = createTrading(market, () => {})
  const issues = market.newIssues.filter(({ closes }) => market.now() < closes)
  return { trading, account, issues, cash: () => withdrawable(trading.bookOf(account), 'HKD').toNumber() }
}

it('holds the money of an application once, whatever becomes of it before the end', () => {
  const { trading, account, issues, cash } = openDesk()
  const issue = issues[0]!
  const apply = (lots: number) =>
    trading.act(account, (book) => subscribe(book, issue, lots * issue.share.lot))
  const cancel = () => trading.act(account, (book) => cancelSubscription(book, issue))
  const left = (lots: number) => 1_000_000 - subscriptionCost(issue, lots * issue.share.lot).toNumber()

  for (const lots of [3, 3, 2]) {
    apply(lots)
    expect(cash()).toBeCloseTo(left(lots), 2)
  }
  for (const lots of [0, 1.5, 1001]) expect(() => apply(lots)).toThrow()
  cancel()
  expect(cash()).toBe(1_000_000)
  expect(cancel).toThrow()

  apply(1)
  market.setClock(issue.closes)
  expect(cancel).toThrow()
  expect(() => apply(2)).toThrow()
})

it('allots shares that can be sold on the grey market and then on the exchange, and gives back the rest', () => {
  const { trading, account, issues, cash } = openDesk()
  for (const issue of issues) trading.act(account, (book) => subscribe(book, issue, 10 * issue.share.lot))
  const last = issues.at(-1)!
  const read = () => trading.bookOf(account)

  market.setClock(last.allotted + HOUR)
  const { subscriptions, holdings } = read()
  const won = subscriptions.filter(({ allotted }) => allotted)
  expect(won.length).toBeGreaterThan(0)
  expect(subscriptions.every(({ allotted, quantity }) => allotted! <= quantity)).toBe(true)
  const spent = subscriptions.map((one) => one.amount.minus(refundOf(one)).toNumber())
  expect(cash()).toBeCloseTo(1_000_000 - spent.reduce((all, one) => all + one), 2)

  const sold = won.find(({ issue }) => issue.listed > market.now())!
  const { early, share } = sold.issue
  const price = share.ladder.priceAt(share.ladder.indexOf(priceNow(early, market.now())) - 1)
  const terms = { type: 'LMT', period: 'G', validity: 'DAY', expiryDate: null, shortSell: false } as const
  trading.act(account, (book) =>
    placeOrder(book, { security: early, side: 'S', price, quantity: share.lot, ...terms }),
  )

  market.setClock(last.listed + HOUR)
  for (const { issue, allotted } of won) {
    const holding = read().holdings.get(market.find('hk', issue.share.symbol)!)!
    expect(holding.quantity).toBe(issue === sold.issue ? allotted! - share.lot : allotted)
    expect(costPricesOf(holding).averagePrice.toNumber()).toBeCloseTo(issue.price / 1000, 3)
  }
  expect(holdings.size).toBe(won.length)

  const record = cashRecord(read())
  expect(record.filter(({ kind }) => kind === 'allotted')).toHaveLength(won.length)
  expect(record.filter(({ kind }) => kind === 'sold').map((one) => one.security)).toEqual([early])
  expect(record[0]!.balance).toBe(read().cash.HKD)
  const first = record.at(-1)!
  expect(first.balance.minus(first.amount).toString()).toBe('1000000')
})
