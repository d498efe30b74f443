import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import { $bus } from './bus'
import { useNoticeStore } from './notice'
import { useOptionalStore } from './optional'
import { useSelfStockStore } from './selfStock'

beforeEach(() => setActivePinia(createPinia()))

it('keeps the current stock when the next id is incomplete', () => {
  const store = useOptionalStore()
  store.UPDATE_OPTIONAL_STOCKID('hk00700')
  const row: { market: string; symbol?: string } = { market: 'us' }
  for (const id of [undefined, '', row.market + row.symbol, row.symbol + 'AAPL', row.market + null])
    store.UPDATE_OPTIONAL_STOCKID(id)
  expect(store.stockId).toBe('hk00700')

  store.UPDATE_OPTIONAL_F10_STOCKID('usAAPL')
  expect(store.f10StockMarket).toBe('us')
})

describe('notice', () => {
  it.each([
    { level: 0, shown: [] },
    { level: 1, shown: ['list'] },
    { level: 3, shown: [] },
  ])('offers refreshers at quote level $level: $shown', ({ level, shown }) => {
    const store = useNoticeStore()
    $bus.hkQuoteLevel = 3
    store.SET_BMP_SHOW({ list: () => {}, skip_footer: () => {} })
    store.SET_BMP_HIDE('skip_footer')
    $bus.hkQuoteLevel = level // the rights may change while the screen stands
    expect(Object.keys(store.bmpShowMaps)).toEqual(shown)
  })

  it('knows which markets are on screen', () => {
    const store = useNoticeStore()
    const markets = () => [store.hasHkStock, store.hasUsStock, store.hasAStock]

    store.SET_STOCK_LIST(['sz000001', 'hk00700'])
    store.ADD_STOCK_LIST([])
    expect(markets()).toEqual([true, false, true])
    store.ADD_STOCK_LIST(['usAAPL'])
    expect(markets()).toEqual([true, true, true])
    store.SET_STOCK_LIST([])
    expect(markets()).toEqual([false, false, false])
    store.SET_MARKET('sh')
    expect(markets()).toEqual([false, false, true])
  })
})

it('maps the watched stocks, also when the list of all is missing', () => {
  const store = useSelfStockStore()
  expect(store.selfDataMap).toEqual({})
  store.selfData.group[0]!.list = [{ market: 'hk', symbol: '00700' }]
  expect(store.selfDataMap).toEqual({ hk00700: true })
  store.selfData.group = []
  expect(store.selfDataMap).toEqual({})
})
