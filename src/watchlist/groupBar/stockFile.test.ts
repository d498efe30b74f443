/*
 * Checks the import and export of stock files. The mocked `setSelfStock` applies each change to
 * the shared `list`, where the tests then read the result. `importStocks` takes its room and the
 * known stocks from the store, so a test that changes `list` itself has to hand it to
 * `UPDATE_SELF_DATA` again.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { idOf } from '../../core/session/stockId'
import { useSelfStockStore, type SelfData } from '../../core/session/selfStock'
import { quoteApi } from '../../net/calls/quoteApi'
import { setSelfStock } from '../../selfstocks'
import { $message } from '../../ui/dialogs/toast'
import { exportStocks, importStocks } from './stockFile'

vi.mock('../../ui/dialogs/toast', () => ({ $message: vi.fn() }))
// The rest of the module stays real, so `appendStocks` and `marketsOf` take part in the tests.
vi.mock('../../selfstocks', async (original) => ({
  ...(await original<object>()),
  setSelfStock: vi.fn(),
  tellFailedSave: () => $message('not saved'),
}))

/**
 * The first two characters are the market, so this helper cannot build options.
 */
const stocks = (...ids: string[]) => ids.map((id) => ({ market: id.slice(0, 2), symbol: id.slice(2) }))
let list: SelfData

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  $bus.usoQuoteLevel = 0
  list = {
    version: 1,
    group: [
      { gid: 0, gname: 'All', list: stocks('hk1') },
      { gid: 1, gname: 'HK', list: stocks('hk1') },
      { gid: 11, gname: 'Mine', list: [] },
    ],
  }
  useSelfStockStore().UPDATE_SELF_DATA(list)
  vi.mocked(setSelfStock).mockImplementation(async (change) => change(list))
  // Every id gets a row, but a symbol that begins with 'x' has no `type1`, which the import takes
  // for a stock that does not exist.
  quoteApi.quoteDetail = async (request) => ({
    list: request!.ids.map((id) => ({ ...id, type1: id.symbol.startsWith('x') ? undefined : 1 })),
  })
})

// After the title come the group, the text of the file, the ids in each group afterwards, and the
// toast. In the first case 'hk2' is named twice but counts once: of three names two are added and
// 'hkx' fails. A fourth group appears there for 'us1'.
it.each([
  [
    'adds stocks to their markets too',
    11,
    'hk2\r\nus1,hk2\r\nhkx\r\n',
    ['hk1 hk2 us1', 'hk1 hk2', 'hk2 us1', 'us1'],
    '2檔股票上傳成功1檔股票上傳失敗',
  ],
  [
    'takes only stocks of its market',
    1,
    'hk2\nus1',
    ['hk1 hk2', 'hk1 hk2', ''],
    '1檔股票上傳成功1檔股票上傳失敗',
  ],
  ['knows what it holds', 1, 'hk1\nnonsense', ['hk1', 'hk1', ''], '無有效股票代碼可上傳'],
  ['takes no options without the right', 11, 'hk2\nusoptionA', ['hk1', 'hk1', ''], '暫無美股期權權限'],
])('an import %s', async (_, gid, text, groups, toast) => {
  await importStocks(
    text,
    list.group.find((group) => group.gid === gid)!,
  )
  expect(list.group.map((group) => group.list.map(idOf).join(' '))).toEqual(groups)
  expect($message).toHaveBeenCalledExactlyOnceWith(toast)
})

it('imports no more than there is room for, and boasts of nothing that was not saved', async () => {
  // With 195 stocks watched there is room for 5 of the ten new ones. 'us7' needs none, so 6 of 11
  // names succeed and 5 fail.
  list.group[0]!.list = stocks(...Array.from({ length: 195 }, (_, i) => `us${i}`))
  useSelfStockStore().UPDATE_SELF_DATA({ ...list })
  const text = Array.from({ length: 10 }, (_, i) => `hk9${i}`).join('\n')
  await importStocks(`${text}\nus7`, list.group[2]!) // the last one is watched already
  expect($message).toHaveBeenLastCalledWith('6檔股票上傳成功5檔股票上傳失敗')
  expect(list.group[2]!.list).toHaveLength(6)

  // Makes room again, so that the stock gets as far as the save that is rejected.
  list.group[0]!.list = []
  useSelfStockStore().UPDATE_SELF_DATA({ ...list })
  vi.mocked(setSelfStock).mockRejectedValue({ msg: '' })
  await importStocks('hk7', list.group[2]!)
  expect($message).toHaveBeenLastCalledWith('not saved')
})

it('exports ids line by line', async () => {
  let file: Blob | undefined
  // Keeps the blob that would otherwise become a download.
  URL.createObjectURL = (blob) => ((file = blob as Blob), 'blob:')
  exportStocks({ gid: 11, gname: 'Mine', list: stocks('hk00700', 'usAAPL') })
  const bytes = new Uint8Array(await file!.arrayBuffer())
  // The byte order mark of UTF-8 is compared as bytes, since decoding to text can drop it.
  expect([...bytes.slice(0, 3)]).toEqual([0xef, 0xbb, 0xbf])
  expect(await file!.text()).toContain('hk00700\r\nusAAPL')
})
