import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { $bus } from '../../core/session/bus'
import { scaled } from '../../core/price'
import { useSelfStockStore } from '../../core/session/selfStock'
import { quoteApi } from '../../net/calls/quoteApi'
import type { QuoteRow } from '../../net/records/quoteRow'
import { useSortedStocks } from './useSortedStocks'

it('sorts by what the list shows: basic quotes where it has them, live ones in view, also without an answer', async () => {
  setActivePinia(createPinia())
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  $bus.hkQuoteLevel = 1
  const stocks = ['1', '2', '3'].map((symbol) => ({ market: 'hk', symbol }))
  useSelfStockStore().UPDATE_SELF_DATA({ group: [{ gid: 1, gname: '', list: stocks }] })
  const row = (symbol: string, price: number): QuoteRow => ({
    market: 'hk',
    symbol,
    latestPrice: scaled(price),
    _fetch_type: 'http',
  })
  const ask = vi
    .spyOn(quoteApi, 'quoteDetail')
    .mockResolvedValue({ list: [row('1', 10), row('2', 20), row('3', 30)] })
  const shown = new Map([['hk1', row('1', 25)]])

  const scope = effectScope()
  const { rows, sort } = scope.run(() =>
    useSortedStocks(
      () => stocks,
      () => shown,
    ),
  )!
  await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce())
  expect(ask.mock.calls[0]![0]).toMatchObject({ ids: stocks, level: 4 })

  ask.mockRejectedValue({ msg: 'Not now' })
  sort.value = { column: 'Price', order: 1 }
  await nextTick()
  expect(rows.value.map(({ symbol }) => symbol)).toEqual(['2', '1', '3'])
  scope.stop()
})
