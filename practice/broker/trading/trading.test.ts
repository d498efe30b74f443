/*
 * Runs the practice trading engine through orders, conditions, exercises and the passing of time,
 * and compares the resulting book with what the market offered. One market object serves all the
 * tests, and its clock is shared state, so a test sets the clock before it trades. Changes go
 * through `trading.act`, which hands the account's book to a desk function, and `trading.bookOf`
 * reads the outcome. Tests keep the order objects they got when placing and look at them again
 * after the clock has moved, so they rely on the engine updating those same objects.
 */
import Decimal from 'decimal.js'
import { expect, it } from 'vitest'
import { chance, pick } from '../../market/chance'
import { createMarket } from '../../market/market'
import { readOrderBook } from '../../market/orderBook'
import type { Market } from '../../market/security'
import { sumUntil, tradesBack } from '../../market/tape'
import { practiceUsers, type FundAccount } from '../users'
import { createTrading } from './index'
import type { Book } from './book'
import { exchange } from './cash'
import { placeCondition } from './conditions'
import { amendOrder, attachOrder, cancelOrder, placeOrder } from './desk'
import { applyForExercise, cancelExercise } from './exercises'
import { totalFee } from './fees'
import { cashFlowOf } from './holding'
import { sum } from './money'
import { dealtAmount, dealtQuantity, type Order, type Wish } from './order'
import { priceNow } from './prices'
import { venueOf } from './venues'

const market = createMarket(() => 0)
const at = (text: string) => market.setClock(Date.parse(text))
/**
 * The first two letters are the market and the rest is the code: `hk00700` becomes `hk` and
 * `00700`. Markets with longer names cannot be reached this way.
 */
const find = (id: string) => market.find(id.slice(0, 2) as Market, id.slice(2))!

const cashAccount = practiceUsers[0]!.clients[0]!.accounts[0]!
const fortune = { HKD: 1e9, USD: 0, CNY: 0 }
/**
 * Opens with 1,000,000 HKD, 200,000 USD and 500,000 CNY unless `part` says otherwise. Some tests
 * below compare with these sums as plain numbers, so a change to the defaults in the users must be
 * followed here.
 */
const emptyAccount = (part: Partial<FundAccount> = {}): FundAccount => ({
  ...cashAccount,
  past: 'none',
  ...part,
})

/**
 * By default one lot, bought at the last price with a limit, for the day. The price is read from
 * the clock at the moment of the call, so set the clock first. `part` is spread last and therefore
 * wins.
 */
const wish = (id: string, part: Partial<Wish> = {}): Wish => ({
  ...{ security: find(id), side: 'B', type: 'LMT', quantity: find(id).lot, validity: 'DAY' },
  ...{ expiryDate: null, period: id.startsWith('us') ? 'N' : undefined, shortSell: false },
  price: priceNow(find(id), market.now()),
  ...part,
})

/** The price so many steps away from the last one. */
function stepsAway(id: string, steps: number): number {
  // Goes through the ladder's index instead of adding money, so the result is a price on the
  // ladder even where the size of a step changes. Negative steps lead down.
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
    const moves = book.cashMoves.filter((one) => one.currency === currency).map(({ amount }) => amount)
    // Compared as text, without tolerance: one cent lost in rounding fails. The opening cash must
    // therefore be from before the first deal.
    expect(book.cash[currency].toString()).toBe(
      sum([before[currency], ...flows, ...dividends, ...moves]).toString(),
    )
    // Margin accounts are left out, as they may owe money.
    if (book.account.accountType === 'C') expect(book.cash[currency].gte(0)).toBe(true)
    expect(book.cash[currency].decimalPlaces()).toBeLessThanOrEqual(2)
  }
  for (const { security, quantity, cost, earned, deals } of book.holdings.values()) {
    const held = deals.reduce((all, deal) => all + (deal.order.side === 'B' ? 1 : -1) * deal.quantity, 0)
    expect(quantity).toBe(held)
    // Holds for the cash and margin accounts checked here. An account that sells short goes below
    // zero, so this check does not suit it.
    expect(quantity).toBeGreaterThanOrEqual(0)
    // What has been earned and what is still in it are all that ever went in and out.
    const life = lifeOf(deals)
    // Dividends from before the current life of the holding are left out, just as its earlier
    // deals are.
    const dividends = book.dividends
      .filter((one) => one.security === security && one.time >= life[0]!.time)
      .map(({ amount }) => amount)
    // If purchases took 1,010 and a partial sale brought 600, `earned` minus `cost` must be -410,
    // however the two are split.
    expect(earned.minus(cost).toString()).toBe(sum([...life.map(cashFlowOf), ...dividends]).toString())
  }
  for (const order of book.orders) {
    // Fees are booked deal by deal, yet must add up to the fee on the whole. An order filled in
    // three parts thus pays what one deal of the same quantity and amount would.
    expect(sum(order.deals.map(({ fee }) => fee)).toString()).toBe(
      totalFee(order.security, order.side, dealtQuantity(order), dealtAmount(order)).toString(),
    )
    expect(dealtQuantity(order)).toBeLessThanOrEqual(order.quantity)
    expect(order.end === 'filled').toBe(dealtQuantity(order) === order.quantity)
    // Market orders are not exempt: `order.price` has to bound their deals too.
    for (const { price } of order.deals)
      expect(order.side === 'B' ? price <= order.price : price >= order.price).toBe(true)
  }
}

/** The deals since the account last had nothing of it. */
function lifeOf(deals: Book['orders'][0]['deals']) {
  // A life begins at each deal that finds nothing held. Buying 100, selling 100 and buying 200
  // gives `begins` 2, so only the last deal remains. After a full sale the life just ended is
  // still returned.
  let held = 0
  let begins = 0
  deals.forEach(({ order, quantity }, i) => {
    if (!held) begins = i
    held += order.side === 'B' ? quantity : -quantity
  })
  return deals.slice(begins)
}

it.each([
  ['cash', 'C'],
  ['margin', 'M'],
] as const)(
  'keeps a %s account in step with its deals through random orders and days',
  (_name, accountType) => {
    at('2026-07-06T01:00Z')
    const account = emptyAccount({ accountType })
    const trading = createTrading(market, () => {})
    const ids = ['hk00700', 'hk09988', 'hk00005', 'usAAPL', 'usNVDA', 'sh600519', 'sz000001']
    // A copy, so that the opening amounts stay what they were whatever the trades do to the book.
    const before = { ...trading.bookOf(account).cash }
    let placed = 0
    const mine: Order[] = []
    for (let i = 0; i < 400; i++) {
      // Each choice within a round asks for its own numbered draw, so that choices do not hang
      // together. Draw 3 serves both the sum exchanged and the side, which are never needed in the
      // same round.
      const dice = i * 10
      const id = pick(ids, dice, 0)
      const lots = 1 + Math.floor(chance(dice, 1) * 30)
      try {
        // Every tenth round changes money. Of the others about seven in ten place an order, and
        // the rest cancel or amend an earlier one.
        if (i % 10 === 0)
          trading.act(account, (book) =>
            exchange(book, 'HKD', 'USD', new Decimal(chance(dice, 3) * 20_000).toDecimalPlaces(2)),
          )
        else if (chance(dice, 2) < 0.7)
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
          // The order picked may have ended long ago, so that requests which come too late are
          // tried as well.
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
        // Counts the rounds that met no refusal, whatever they did.
        placed++
      } catch (error) {
        // Refusals are part of the play and carry a `code`. An ordinary programming error such as
        // a TypeError has none and fails the test here.
        expect(error).toHaveProperty('code')
      }
      // The fourth power makes most leaps short and a few long: a draw of 0.5 moves the clock 30
      // minutes, one of 0.9 more than five hours. So orders meet both the same session and later
      // days.
      market.setClock(market.now() + chance(dice, 9) ** 4 * 8 * 3_600_000)
    }
    const book = trading.bookOf(account)
    // Without these two minimums the test could pass on a book in which hardly anything had
    // happened.
    expect(placed).toBeGreaterThan(100)
    expect(mine.filter(({ end }) => end === 'filled').length).toBeGreaterThan(30)
    checkBook(book, before)
  },
)

/** An account of its own, and what can be done with it. */
function openDesk(time: string, part?: Partial<FundAccount>) {
  at(time)
  const account = emptyAccount(part)
  const news: Book['news'][] = []
  // Collects what the engine announces. `void` drops the new length that `push` returns.
  const trading = createTrading(market, (_account, one) => void news.push(one))
  return {
    news,
    book: () => trading.bookOf(account),
    place: (one: Wish) => trading.act(account, (book) => placeOrder(book, one)),
    act: <Result>(act: (book: Book) => Result) => trading.act(account, act),
    // Moves the clock, also backwards, and then asks for the book, so the caller sees the account
    // as of the new time.
    passTo(time: string) {
      at(time)
      return trading.bookOf(account)
    },
  }
}

it('never fills more than the book offers, however often it is asked', () => {
  const { place } = openDesk('2026-07-08T03:00Z', { cash: fortune })
  const security = find('hk00700')
  const { asks } = readOrderBook(security, market.now())
  const price = asks[2]!.price
  // A limit at the third ask reaches the first three levels, so this is all that an order can get
  // while the clock stands still.
  const offered = asks.slice(0, 3).reduce((all, { size }) => all + size, 0)
  const order = (part: Partial<Wish>) =>
    dealtQuantity(place(wish('hk00700', { type: 'ELMT', price, validity: 'FAK', ...part })))
  // FOK wants 100 more than there is and gets nothing, which leaves the offer untouched. The next
  // order leaves 300, the third gets just those 300 of its 1000, and the last finds none.
  expect(order({ quantity: offered + 100, validity: 'FOK' })).toBe(0)
  expect(order({ quantity: offered - 300 })).toBe(offered - 300)
  expect(order({ quantity: 1000 })).toBe(300)
  expect(order({ quantity: 1000 })).toBe(0)
})

it('fills a waiting order with the trades that reach its price, and ends it with its day', () => {
  const { place, passTo, news } = openDesk('2026-07-08T01:40Z')
  const reached = place(wish('hk00700', { type: 'ELMT', price: stepsAway('hk00700', -2), quantity: 300 }))
  const tooLow = place(wish('hk00700', { type: 'ELMT', price: stepsAway('hk00700', -200) }))
  const standing = place(wish('hk00700', { price: stepsAway('hk00700', -200), validity: 'GTC' }))
  expect([reached.end, tooLow.end]).toEqual([undefined, undefined])
  // Emptied in place, because the desk keeps pushing to this same array. News of the placing is
  // gone and only what follows counts.
  news.length = 0
  passTo('2026-07-08T07:59Z')
  expect(reached.end).toBe('filled')
  // `day.low` is an index on the ladder, not a price, hence the conversion below. No deal may be
  // cheaper than the lowest trade of the day.
  const day = sumUntil(find('hk00700'), find('hk00700').hours.dayAt(market.now()))!
  for (const { price } of reached.deals)
    expect(find('hk00700').ladder.indexOf(price)).toBeGreaterThanOrEqual(day.low)
  expect(news).toContainEqual({ deal: true, order: true })
  // It is now 16:01 in Hong Kong: the order for the day has run out, while the GTC order at the
  // same price stands.
  passTo('2026-07-08T08:01Z')
  expect([tooLow.end, standing.end]).toEqual(['expired', undefined])
})

it('comes to the same end whether time passes in one leap or in many steps', () => {
  const run = (steps: number) => {
    const { place, act, book, passTo } = openDesk('2026-07-08T01:40Z', { cash: fortune })
    place(wish('hk00005', { type: 'MKT', quantity: 800 }))
    // The condition waits for a fall of two steps, and its sale then waits for a price three steps
    // above the start. A leap must therefore work out the trigger, the order and the fill in their
    // proper sequence.
    const [conditionPrice, price] = [stepsAway('hk00005', -2), stepsAway('hk00005', 3)]
    act((book) =>
      placeCondition(book, {
        ...wish('hk00005', { side: 'S', price, quantity: 800 }),
        ...{ conditionType: 31, conditionPrice },
      }),
    )
    for (let i = 1; i <= 6; i++)
      place(
        wish(i % 2 ? 'hk00700' : 'hk09988', {
          price: stepsAway(i % 2 ? 'hk00700' : 'hk09988', -i),
          quantity: 2000,
        }),
      )
    const begin = market.now()
    const end = Date.parse('2026-07-08T07:30Z')
    // From 01:40Z to 07:30Z are 350 minutes, so 150 steps are 140 seconds each.
    for (let i = 1; i <= steps; i++) passTo(new Date(begin + ((end - begin) * i) / steps).toISOString())
    // Times are compared too: a deal must bear the time at which it came about, not the time at
    // which somebody looked.
    return book().orders.flatMap(({ deals }) =>
      deals.map(({ time, price, quantity }) => [time, price, quantity]),
    )
  }
  const once = run(1)
  expect(once.length).toBeGreaterThan(3)
  expect(run(150)).toEqual(once)
})

it('forgets what came after the time to which the clock is set back', () => {
  const { place, passTo, book } = openDesk('2026-07-08T02:00Z')
  place(wish('hk00700', { type: 'MKT' }))
  // Kept as plain values, to be compared after the book has gone back in time.
  const early = book().orders.map(({ orderId, deals }) => [orderId, deals[0]!.price])
  passTo('2026-07-08T03:00Z')
  place(wish('hk00700', { type: 'MKT' }))
  const { orders, cash } = passTo('2026-07-08T02:30Z')
  expect(orders.map(({ orderId, deals }) => [orderId, deals[0]!.price])).toEqual(early)
  // The first purchase is still paid for; going back does not restore the opening cash.
  expect(cash.HKD.lt(1_000_000)).toBe(true)
  expect(place(wish('hk00700', { type: 'MKT' })).end).toBe('filled')
})

it('trades in auctions at the price that opens or closes the day', () => {
  const { place, passTo } = openDesk('2026-07-08T00:30Z')
  const security = find('hk00700')
  // Placed at 08:30 in Hong Kong, before the day opens, so both orders can take part in the
  // opening.
  const atMarket = place(wish('hk00700', { type: 'AM' }))
  const tooLow = place(wish('hk00700', { type: 'AL', price: stepsAway('hk00700', -150) }))
  passTo('2026-07-08T01:31Z')
  const day = sumUntil(security, security.hours.dayAt(market.now()))!
  expect(atMarket.deals.map(({ price }) => price)).toEqual([security.ladder.priceAt(day.open)])
  expect(tooLow.end).toBeUndefined()
  // The opening is over at 09:31, so this order gets nothing until the close. The limited one was
  // too low at the opening, stays for the close and expires there.
  const late = place(wish('hk00700', { type: 'AM' }))
  expect(late.deals).toEqual([])
  passTo('2026-07-08T08:01Z')
  expect([late.end, tooLow.end]).toEqual(['filled', 'expired'])
})

it.each([
  // New York is four hours behind: before its opening, within its hours, after them, at night.
  ['2026-07-08T12:00Z', ['AB']],
  ['2026-07-08T15:00Z', ['AB', 'N']],
  ['2026-07-08T21:00Z', ['AB']],
  ['2026-07-09T02:00Z', ['NT']],
] as const)('at %s fills US orders for %o', (time, open) => {
  const { place } = openDesk(time)
  // The limit lies 20 steps above the last price, so that the period decides whether an order
  // fills, not the price.
  const filled = (['AB', 'N', 'NT'] as const).filter(
    (period) => place(wish('usAAPL', { period, price: stepsAway('usAAPL', 20) })).end === 'filled',
  )
  expect(filled).toEqual(open)
})

it.each([
  ['a rise', 30, 'B', 3, undefined],
  ['a fall', 31, 'B', -3, undefined],
  ['a stop of a sale', 42, 'S', -3, undefined],
  ['a loss of two ways', 33, 'S', -3, -20],
] as const)('places an order at %s, and not before', (_name, conditionType, side, steps, stop) => {
  const { place, act, passTo } = openDesk('2026-07-07T01:40Z')
  // Gives the sales below something to sell.
  place(wish('hk00700', { type: 'MKT', quantity: 200 }))
  const conditionPrice = stepsAway('hk00700', steps)
  const condition = act((book) =>
    placeCondition(book, {
      ...wish('hk00700', { side, price: stepsAway('hk00700', stop ? 300 : side === 'B' ? 10 : -10) }),
      ...{ conditionType, conditionPrice, stopPrice: stop && stepsAway('hk00700', stop) },
    }),
  )
  expect(condition.end).toBeUndefined()
  passTo('2026-07-08T07:00Z')
  const { placedAt, deals } = condition.placed!
  const security = find('hk00700')
  // The last regular trade up to the moment of placing, with its price as a ladder index. It must
  // have reached the trigger, or the order went out too early.
  const { price } = tradesBack(security, security.hours.dayAt(placedAt), placedAt, 1, {
    sessions: ['regular'],
  })[0]!
  expect(
    steps > 0
      ? price >= security.ladder.indexOf(conditionPrice)
      : price <= security.ladder.indexOf(conditionPrice),
  ).toBe(true)
  expect(deals.length).toBeGreaterThan(0)
})

it('keeps a condition for days whose order is one at market price', () => {
  const { act, passTo } = openDesk('2026-07-08T15:00Z')
  const condition = act((book) =>
    placeCondition(book, {
      ...wish('usAAPL', { type: 'MKT', price: 0, validity: 'GTD', expiryDate: '2026-08-28' }),
      ...{ conditionType: 30, conditionPrice: stepsAway('usAAPL', 400) },
    }),
  )
  // Half past four in New York: the regular session is over, and the condition must outlive it
  // even though its order is at market price.
  passTo('2026-07-08T20:30Z')
  expect(condition.end).toBeUndefined()
  // Relies on the made-up price climbing 400 steps before the expiry date; a change to how prices
  // are made can upset this.
  passTo('2026-08-31T15:00Z')
  expect([condition.end, condition.placed?.end]).toEqual(['triggered', 'filled'])
})

it('lets attached orders wait for the one they stand on', () => {
  const { place, act, passTo, book } = openDesk('2026-07-08T01:40Z')
  const main = place(wish('hk00700', { price: stepsAway('hk00700', -2) }))
  const attach = (steps: number) =>
    act((book) =>
      attachOrder(book, main.orderId, wish('hk00700', { side: 'S', price: stepsAway('hk00700', steps) })),
    )
  // A limit 30 steps below the last price would sell at once if it did not have to wait for the
  // purchase.
  const sale = attach(-30)
  expect(sale.deals).toEqual([])
  passTo('2026-07-08T07:30Z')
  expect([main.end, sale.end]).toEqual(['filled', 'filled'])
  expect(sale.deals[0]!.time).toBeGreaterThanOrEqual(main.deals.at(-1)!.time)
  expect(book().holdings.get(find('hk00700'))!.quantity).toBe(0)

  const other = place(wish('hk00700', { price: stepsAway('hk00700', -200) }))
  const waiting = act((book) => attachOrder(book, other.orderId, wish('hk00700', { side: 'S' })))
  // An attached order ends with the one it stands on.
  act((book) => cancelOrder(book, other.orderId))
  expect(waiting.end).toBe('cancelled')
})

it('sells short only what can be borrowed, and counts the profit when the price falls', () => {
  const { place, book } = openDesk('2026-07-08T15:00Z', { accountType: 'S' })
  const short = (id: string, part: Partial<Wish> = {}) =>
    place(wish(id, { side: 'S', shortSell: true, type: 'MKT', quantity: 100, ...part }))
  expect(short('usNVDA').end).toBe('filled')
  expect(() => short('hk00700')).toThrow()
  // Only 100 are owed, so buying back 101 is refused.
  expect(() => place(wish('usNVDA', { shortSell: true, quantity: 101, type: 'MKT' }))).toThrow()
  const holding = book().holdings.get(find('usNVDA'))!
  expect(holding.quantity).toBe(-100)
  place(wish('usNVDA', { shortSell: true, quantity: 100, type: 'MKT' }))
  expect(holding.quantity).toBe(0)
  // With the position closed, the change from the opening 200,000 USD is exactly what the holding
  // has earned.
  expect(book().cash.USD.minus(200_000).toString()).toBe(holding.earned.toString())

  const { place: placeInCash } = openDesk('2026-07-08T15:00Z')
  expect(() => placeInCash(wish('usNVDA', { side: 'S', shortSell: true, type: 'MKT' }))).toThrow()
})

it('turns exercised options into shares, and pays out those that end', () => {
  const { book, act, passTo } = openDesk('2026-07-08T15:00Z', { accountType: 'U', past: 'options' })
  const stock = find('usAAPL')
  const options = [...book().holdings.keys()].filter(({ contract }) => contract?.underlying === stock)
  const call = options.find(({ contract }) => contract!.kind === 'call')!
  const before = { ...book().cash }
  const exercise = act((book) => applyForExercise(book, call, 2))
  // Five calls are held, as the three left below show. Two are already applied for, so four more
  // are too many, while one more is accepted.
  expect(() => act((book) => applyForExercise(book, call, 4))).toThrow()
  const cancelled = act((book) => applyForExercise(book, call, 1))
  act((book) => cancelExercise(book, cancelled.orderId))

  const { holdings, cash } = passTo('2026-07-10T15:00Z')
  expect([exercise.state, cancelled.state]).toEqual(['completed', 'cancelled'])
  expect(holdings.get(call)!.quantity).toBe(3)
  // Two calls bring 200 shares, and the put that was on its way takes 100.
  expect(holdings.get(stock)!.quantity).toBe(300 + 200 - 100)
  const { strike } = call.contract!
  // The calls pay the strike for 200 shares and the put brings it for 100, which leaves 100 to
  // pay. The strike is in hundredths: 20,000 would mean 200 dollars a share and -20,000 in all.
  expect(cash.USD.minus(before.USD).toNumber()).toBe((-strike / 100) * 100)

  passTo('2026-08-20T15:00Z')
  // `holdings` was taken in July and is read again here, so the map has to be the live one.
  expect(options.map((option) => holdings.get(option)!.quantity)).toEqual(options.map(() => 0))
})

it('cancels the orders for a bull contract that is called, and pays it out', () => {
  const { place, book, passTo } = openDesk('2026-06-02T02:30Z')
  const today = find('hkHSI').hours.dayAt(market.now())
  // Needs a contract already listed that will be called on the next day, so that it can still be
  // bought now.
  const bull = market.callables.find(
    ({ contract, firstDay }) =>
      contract!.kind === 'bull' && firstDay <= today && contract!.called?.day === today + 1,
  )!
  expect(place(wish(bull.id, { type: 'MKT' })).end).toBe('filled')
  const waiting = place(wish(bull.id, { price: 10, validity: 'GTC' }))
  const { called, underlying, strike, ratio } = bull.contract!
  // What is left between strike and the furthest price of the underlying, shared among `ratio`
  // contracts and never below zero.
  const worth = Math.max(0, underlying.ladder.priceAt(called!.furthest) - strike) / ratio
  const before = book().cash.HKD

  passTo('2026-06-04T02:30Z')
  expect(waiting.end).toBe('cancelled')
  expect(book().holdings.get(bull)!.quantity).toBe(0)
  const paid = book().cash.HKD.minus(before).toNumber()
  // Prices of the underlying are whole numbers scaled by its `priceBase`, so the worth is scaled
  // back. The payment per contract may differ by less than 0.05.
  expect(paid / bull.lot).toBeCloseTo(worth / 10 ** underlying.priceBase, 1)
  expect(() => place(wish(bull.id))).toThrow()
})
