import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useOptionalStore } from '../core/session/optional'
import { useSelfStockStore } from '../core/session/selfStock'
import { quoteApi } from '../net/calls/quoteApi'
import { addSelfStock, removeAfterAsking } from '../selfstocks'
import { useNoStock } from '../ui/useNoStock'
import { watchCurrentStock } from './watchCurrentStock'

vi.mock('../selfstocks', () => ({
  addSelfStock: vi.fn(),
  removeAfterAsking: vi.fn(),
  needSelfStock: vi.fn(),
}))

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  const list = [{ market: 'hk', symbol: '00700' }]
  useSelfStockStore().UPDATE_SELF_DATA({ version: 1, group: [{ gid: 0, gname: '', list }] })
})

it.each([
  { stockId: 'usAAPL', isToWatch: true, calls: [1, 0] },
  { stockId: 'hk00700', isToWatch: true, calls: [0, 0] },
  { stockId: 'hk00700', isToWatch: false, calls: [0, 1] },
  { stockId: 'usAAPL', isToWatch: false, calls: [0, 0] },
  { stockId: 'usAAPL', isToWatch: true, isOff: true, calls: [0, 0] },
])(
  '$stockId, to watch: $isToWatch, adds and removes $calls',
  async ({ stockId, isToWatch, isOff, calls }) => {
    quoteApi.quoteDetail = async () => ({ list: [{ market: 'us', symbol: 'AAPL', type1: 1, type2: 101 }] })
    useOptionalStore().UPDATE_OPTIONAL_STOCKID(stockId)
    const [before, now] = [effectScope(), effectScope()]
    if (isOff) for (const screen of [before, now]) screen.run(() => useNoStock())
    before.stop()
    await Promise.all([watchCurrentStock(isToWatch), watchCurrentStock(isToWatch)]) // pressed twice
    expect([addSelfStock, removeAfterAsking].map((act) => vi.mocked(act).mock.calls.length)).toEqual(calls)
    now.stop()
    if (calls[0])
      expect(addSelfStock).toHaveBeenCalledWith({ market: 'us', symbol: 'AAPL', type1: 1, type2: 101 })
  },
)

it('adds every stock of a row of presses on a slow line, and asks about one removal at a time', async () => {
  const answers: (() => void)[] = []
  quoteApi.quoteDetail = () => new Promise((resolve) => answers.push(() => resolve({ list: [] })))
  const press = async (stockId: string, isToWatch: boolean) => {
    useOptionalStore().UPDATE_OPTIONAL_STOCKID(stockId)
    void watchCurrentStock(isToWatch)
    await flushPromises()
  }
  for (const stockId of ['usAAPL', 'usMSFT', 'usMSFT', 'hk00005']) await press(stockId, true)
  for (const answer of answers) answer()
  await flushPromises()
  const added = vi.mocked(addSelfStock).mock.calls.map(([{ symbol }]) => symbol)
  expect(added).toEqual(['AAPL', 'MSFT', '00005'])

  const list = ['00700', '00005'].map((symbol) => ({ market: 'hk', symbol }))
  useSelfStockStore().UPDATE_SELF_DATA({ version: 2, group: [{ gid: 0, gname: '', list }] })
  vi.mocked(removeAfterAsking).mockReturnValue(new Promise(() => {}))
  for (const stockId of ['hk00700', 'hk00005']) await press(stockId, false)
  expect(removeAfterAsking).toHaveBeenCalledOnce()
})
