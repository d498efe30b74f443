import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { useOptionalStore } from '../core/store/optional'
import { useSelfStockStore } from '../core/store/selfStock'
import { quoteApi } from '../net/quoteApi'
import { addSelfStock, removeAfterAsking } from '../selfstocks'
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
    if (isOff) useSelfStockStore().DISABLE_SHORTCUT_KEY()
    await Promise.all([watchCurrentStock(isToWatch), watchCurrentStock(isToWatch)]) // pressed twice
    expect([addSelfStock, removeAfterAsking].map((act) => vi.mocked(act).mock.calls.length)).toEqual(calls)
    if (calls[0])
      expect(addSelfStock).toHaveBeenCalledWith({ market: 'us', symbol: 'AAPL', type1: 1, type2: 101 })
  },
)
