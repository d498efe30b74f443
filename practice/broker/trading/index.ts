/** The broker's trading desk: a book for each fund account, kept up with the market. */
import type { PracticeMarket } from '../../market/market'
import type { FundAccount } from '../users'
import { advance } from './advance'
import type { Book } from './book'
import { isOpen } from './subscription'
import { openBook } from './openBook'

interface Desk {
  book: Book
  openedAt: number
  /** What the customer has done, so that it can be done again. */
  deeds: { time: number; act: (book: Book) => unknown }[]
}

/** `onNews` hears of every change in an account, and whether a deal was among them. */
export function createTrading(
  market: PracticeMarket,
  onNews: (account: FundAccount, news: Book['news']) => void,
) {
  const desks = new Map<FundAccount, Desk>()

  /** The account as it stands now. */
  function bookOf(account: FundAccount): Book {
    const now = market.now()
    const known = desks.get(account)
    if (known && known.book.now - now < 1000) {
      advance(known.book, now)
      tell(known.book)
      return known.book
    }
    // Somebody has set the clock back: what came after has not happened.
    const openedAt = Math.min(known?.openedAt ?? now, now)
    const deeds = (known?.deeds ?? []).filter(({ time }) => time <= now)
    const book = openBook(market, account, openedAt)
    desks.set(account, { book, openedAt, deeds })
    for (const { time, act } of deeds) {
      advance(book, time)
      act(book)
    }
    advance(book, now)
    tell(book)
    return book
  }

  function tell(book: Book) {
    const { news } = book
    if (!news.deal && !news.order) return
    book.news = { deal: false, order: false }
    onNews(book.account, news)
  }

  return {
    bookOf,

    /** The customer does something. What is refused has not happened. */
    act<Result>(account: FundAccount, act: (book: Book) => Result): Result {
      const book = bookOf(account)
      const result = act(book)
      desks.get(account)!.deeds.push({ time: book.now, act })
      tell(book)
      return result
    },

    /** Lets time pass for the accounts in which something waits. */
    watch() {
      for (const { book } of desks.values())
        if (book.live.size || book.conditions.some(({ end }) => !end) || book.subscriptions.some(isOpen))
          bookOf(book.account)
    },
  }
}
