import { expect, it, vi } from 'vitest'
import { effectScope, ref, shallowReactive } from 'vue'
import { scaled } from '../../core/price'
import { UsSession } from '../../core/usSession'
import { KLineDirection, KLineType } from '../../net/klineTypes'
import type { QuoteRow } from '../../net/quoteRow'
import type { KLineBar } from '../model/klineBar'
import { useStockQuote } from './useStockQuote'

const quotes = shallowReactive(new Map<string, QuoteRow>())
vi.mock('../../net/useQuotes', () => ({ useQuotes: () => ({ quotes }) }))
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
  const { stockGroupData, shownPrice, lastBar } = effectScope().run(() =>
    useStockQuote(
      () => stock.value,
      () => true,
    ),
  )!
  expect(stockGroupData.value).toEqual({ market: 'hk', symbol: '1' })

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

it('waits for the quote to know the session of a US stock, and names it with prices of that session only', () => {
  const quote = effectScope().run(() =>
    useStockQuote(
      () => 'usA',
      () => true,
    ),
  )!
  expect(quote.session.value).toBeUndefined()
  quotes.set('usA', aRow({ market: 'us', symbol: 'A', sQuote: {}, msInfo: { status: 31 } }))
  expect(quote.session.value).toBe(UsSession.PRE)

  const shown = { bar: { price: 9 } as KLineBar, direction: KLineDirection.KD_FORWARD }
  expect(quote.priceSession.value).toBeUndefined()
  quote.lastBar.value = { ...shown, type: KLineType.TIME_SHARING }
  expect(quote.priceSession.value).toBe(UsSession.PRE)
  quote.lastBar.value = { ...shown, type: KLineType.KT_DAY }
  expect(quote.priceSession.value).toBeUndefined()
})
