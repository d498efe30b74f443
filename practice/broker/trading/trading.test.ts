import { expect, it } from 'vitest'
import { chance, pick } from '../../market/chance'
import { createMarket } from '../../market/market'
import type { Market } from '../../market/security'
import { practiceUsers, type FundAccount } from '../users'
import { createTrading } from './index'
import type { Book } from './book'
import type { Wish } from './checks'
import { amendOrder, cancelOrder, placeOrder } from './desk'
import { totalFee } from './fees'
import { cashFlowOf } from './holding'
import { sum } from './money'
import { dealtAmount, dealtQuantity, type Order } from './order'
import { priceNow } from './prices'
import { venueOf } from './venues'

const market = createMarket(() => 0)
const at = (text: string) => market.setClock(Date.parse(text))
const find = (id: string) => market.find(id.slice(0, 2) as Market, id.slice(2))!

const [cashAccount] = practiceUsers[0].clients[0].accounts
const emptyAccount = (part: Partial<FundAccount> = {}): FundAccount => ({
  ...cashAccount,
  past: 'none',
  ...part,
})

const wish = (id: string, part: Partial<Wish> = {}): Wish => ({
  ...{ security: find(id), side: 'B', type: 'LMT', quantity: find(id).lot, validity: 'DAY' },
  ...{ expiryDate: null, period: id.startsWith('us') ? 'N' : undefined, shortSell: false },
  price: priceNow(find(id), market.now()),
  ...part,
})

/** The price so many steps away from the last one. */
function stepsAway(id: string, steps: number): number {
  const { ladder } = find(id)
  return ladder.priceAt(ladder.indexOf(priceNow(find(id), market.now())) + steps)
}

/** What the deals say that the account must have. */
function checkBook(book: Book, before: Book['cash']) {
  const deals = [...book.holdings.values()].flatMap((holding) => holding.deals)
  for (const currency of ['HKD', 'USD', 'CNY'] as const) {
    const flows = deals.filter(({ order }) => venueOf(order.security).currency === currency).map(cashFlowOf)
    const paid = book.dividends.filter(({ security }) => venueOf(security).currency === currency)
    const dividends = paid.map(({ amount }) => amount)
    expect(book.cash[currency].toString()).toBe(sum([before[currency], ...flows, ...dividends]).toString())
    expect(book.cash[currency].gte(0)).toBe(true)
    expect(book.cash[currency].decimalPlaces()).toBeLessThanOrEqual(2)
  }
  for (const { security, quantity, cost, earned, deals } of book.holdings.values()) {
    const held = deals.reduce((all, deal) => all + (deal.order.side === 'B' ? 1 : -1) * deal.quantity, 0)
    expect(quantity).toBe(held)
    expect(quantity).toBeGreaterThanOrEqual(0)
    // What has been earned and what is still in it are all that ever went in and out.
    const life = lifeOf(deals)
    const dividends = book.dividends
      .filter((one) => one.security === security && one.time >= life[0].time)
      .map(({ amount }) => amount)
    expect(earned.minus(cost).toString()).toBe(sum([...life.map(cashFlowOf), ...dividends]).toString())
  }
  for (const order of book.orders) {
    expect(sum(order.deals.map(({ fee }) => fee)).toString()).toBe(
      totalFee(order.security, order.side, dealtQuantity(order), dealtAmount(order)).toString(),
    )
    expect(dealtQuantity(order)).toBeLessThanOrEqual(order.quantity)
    expect(order.end === 'filled').toBe(dealtQuantity(order) === order.quantity)
    for (const { price } of order.deals)
      expect(order.side === 'B' ? price <= order.price : price >= order.price).toBe(true)
  }
}

/** The deals since the account last had nothing of it. */
function lifeOf(deals: Book['orders'][0]['deals']) {
  let held = 0
  let begins = 0
  deals.forEach(({ order, quantity }, i) => {
    if (!held) begins = i
    held += order.side === 'B' ? quantity : -quantity
  })
  return deals.slice(begins)
}

it('keeps cash, positions and deals in step through random orders, days and changes of the clock', () => {
  at('2026-07-06T01:00Z')
  const account = emptyAccount()
  const trading = createTrading(market, () => {})
  const ids = ['hk00700', 'hk09988', 'hk00005', 'usAAPL', 'usNVDA', 'sh600519', 'sz000001']
  const before = { ...trading.bookOf(account).cash }
  let placed = 0
  const mine: Order[] = []
  for (let i = 0; i < 400; i++) {
    const dice = i * 10
    const id = pick(ids, dice, 0)
    const lots = 1 + Math.floor(chance(dice, 1) * 30)
    try {
      if (chance(dice, 2) < 0.7)
        mine.push(
          trading.act(account, (book) =>
            placeOrder(
              book,
              wish(id, {
                side: chance(dice, 3) < 0.6 ? 'B' : 'S',
                type: id.startsWith('hk')
                  ? pick(['ELMT', 'LMT', 'SP', 'MKT', 'AL', 'AM'] as const, dice, 4)
                  : 'LMT',
                price: stepsAway(id, Math.round(8 * chance(dice, 5)) - 4),
                quantity: lots * find(id).lot,
                validity: pick(['DAY', 'DAY', 'DAY', 'GTC', 'FOK', 'FAK'] as const, dice, 6),
              }),
            ),
          ),
        )
      else if (mine.length) {
        const { orderId, security, quantity } = pick(mine, dice, 7)
        if (chance(dice, 8) < 0.5) trading.act(account, (book) => cancelOrder(book, orderId))
        else
          trading.act(account, (book) =>
            amendOrder(book, orderId, {
              price: stepsAway(security.id, 1),
              quantity: quantity + security.lot,
            }),
          )
      }
      placed++
    } catch (error) {
      expect(error).toHaveProperty('code')
    }
    market.setClock(market.now() + chance(dice, 9) ** 4 * 8 * 3_600_000)
  }
  const book = trading.bookOf(account)
  expect(placed).toBeGreaterThan(100)
  expect(mine.filter(({ end }) => end === 'filled').length).toBeGreaterThan(30)
  checkBook(book, before)
})
