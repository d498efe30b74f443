import { expect, it, vi } from 'vitest'
import { effectScope, ref, shallowReactive } from 'vue'
import { scaled } from '../../core/price'
import { UsSession } from '../../core/session/usSession'
import { KLineDirection, KLineType } from '../../net/records/klineTypes'
import type { QuoteRow } from '../../net/records/quoteRow'
import type { KLineBar } from '../model/klineBar'
import { useStockQuote } from './useStockQuote'

const quotes = shallowReactive(new Map<string, QuoteRow>())
vi.mock('../../net/quotes/useQuotes', () => ({ useQuotes: () => ({ quotes }) }))
vi.mock('../../ui/whileShown')

const aRow = (part: Partial<QuoteRow>): QuoteRow => ({
  market: 'hk',
  symbol: '1',
  latestPrice: scaled(10_000),
  preClose: scaled(8000),
  netchng: scaled(2000),
  priceBase: 3,
  ...part,
})

it('shows the newest price of the chart, and never that of the stock before', () => {
  const stock = ref('hk1')
  const known = { market: 'hk', symbol: '1', greyFlag: 1 }
  const { stockGroupData, shownPrice, lastBar } = effectScope().run(() =>
    useStockQuote(
      () => stock.value,
      () => true,
      () => known,
    ),
  )!
  expect(stockGroupData.value).toEqual(known)

  quotes.set('hk1', aRow({}))
  expect(shownPrice.value).toMatchObject({ price: 10, change: 2 })
  const bar = { price: 12, netchng: 4, pctchng: 5000 } as KLineBar
  lastBar.value = { bar, type: KLineType.KT_DAY, direction: KLineDirection.KD_FORWARD }
  expect(shownPrice.value).toEqual({ price: 12, change: 4, percent: 5000 })

  quotes.delete('hk1') // the screen is hidden for a while
  expect(shownPrice.value).toMatchObject({ price: 12 })
  stock.value = 'hk2'
  expect(stockGroupData.value).toEqual({ market: 'hk', symbol: '2' })
  quotes.set('hk2', aRow({ symbol: '2', latestPrice: scaled(7000) }))
  expect(shownPrice.value).toMatchObject({ price: 7 })
})

it('waits a moment for the quote to know the session of a US stock, then goes by the clock', async () => {
  vi.useFakeTimers({ now: new Date('2024-07-01T21:00:00Z') })
  const open = (id: string) =>
    effectScope().run(() =>
      useStockQuote(
        () => id,
        () => true,
      ),
    )!
  const quote = open('usA')
  expect(quote.marketSession.value).toBeUndefined()
  vi.advanceTimersByTime(2000)
  expect(quote.marketSession.value).toBe(UsSession.AFTER)
  quotes.set('usA', aRow({ market: 'us', symbol: 'A', sQuote: {}, msInfo: { status: 31 } }))
  expect(quote.marketSession.value).toBe(UsSession.PRE)
  vi.useRealTimers()
})

it('names the session with prices of that session only, and tells no price of one that is over', () => {
  const quote = effectScope().run(() =>
    useStockQuote(
      () => 'usB',
      () => true,
    ),
  )!
  quotes.set('usB', aRow({ market: 'us', symbol: 'B', sQuote: {}, msInfo: { status: 32 } }))
  expect(quote.priceSession.value).toBeUndefined()

  const shown = { bar: { price: 9 } as KLineBar, direction: KLineDirection.KD_FORWARD }
  const line = { ...shown, type: KLineType.TIME_SHARING }
  const seen = [UsSession.AFTER, UsSession.FULL, UsSession.PRE].map((session) => {
    quote.lastBar.value = { ...line, session }
    return [quote.priceSession.value, quote.shownPrice.value.price]
  })
  expect(seen).toEqual([
    [UsSession.AFTER, 9],
    [UsSession.AFTER, 9],
    [undefined, 10],
  ])
  quote.lastBar.value = { ...shown, type: KLineType.KT_DAY }
  expect(quote.priceSession.value).toBeUndefined()

  quotes.set('usB', aRow({ market: 'us', symbol: 'B', msInfo: { status: 0 } }))
  const priceAt = (minute: number) => {
    const bar = { price: 9, latestTime: (20260708_0000 + minute) * 1e5 } as KLineBar
    quote.lastBar.value = { ...line, bar, session: UsSession.FULL }
    return quote.shownPrice.value.price
  }
  expect([930, 1600, 2000].map(priceAt)).toEqual([9, 9, 10]) // at night the line has gone on after the close
})
