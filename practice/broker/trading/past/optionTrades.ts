import { exchanges } from '../../../market/exchanges'
import type { PracticeMarket } from '../../../market/market'
import { expiriesAfter, optionCode, strikesOf } from '../../../market/options'
import type { Book } from '../book'
import { applyForExercise } from '../exercises'
import type { Past } from './index'
import { filledOrder } from './pastOrder'

/** Calls and puts that end in a month or later, next to the price of their stocks. */
function optionsOf(market: PracticeMarket, now: number) {
  const today = exchanges.us.dayAt(now) - 5
  const expiry = expiriesAfter(today).find((day) => day > today + 25)!
  return ['AAPL', 'TSLA'].map((symbol) => {
    const stock = market.find('us', symbol)!
    const strikes = strikesOf(stock, today)
    const strike = strikes[Math.floor(strikes.length / 2)]!
    const find = (isCall: boolean) => market.find('usoption', optionCode(stock, expiry, isCall, strike))!
    return { stock, call: find(true), put: find(false) }
  })
}

/** A week ago the account bought options, and shares to deliver for its puts. */
export const optionTrades: Past = {
  orders(market, _account, now) {
    const day = exchanges.us.dayAt(now) - 5
    const time = exchanges.us.stretches(day).find(({ session }) => session === 'regular')!.closes - 1
    return optionsOf(market, now)
      .flatMap(({ stock, call, put }) => [
        { security: stock, lots: 300 },
        { security: call, lots: 5 },
        { security: put, lots: 3 },
      ])
      .flatMap((order) => filledOrder({ ...order, side: 'B', day, time }) ?? [])
  },
  lately(book: Book, market) {
    const { put } = optionsOf(market, book.now)[0]!
    if ((book.holdings.get(put)?.quantity ?? 0) > 0) applyForExercise(book, put, 1)
  },
}
