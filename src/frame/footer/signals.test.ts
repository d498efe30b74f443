import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref, type EffectScope } from 'vue'
import { $bus } from '../../core/session/bus'
import type { ShareObject, ShellHost } from '../../core/platform/shellApi'
import { useSelfStockStore } from '../../core/session/selfStock'
import { signalList, type SignalEntry } from '../../net/calls/signalList'
import { useHotStock } from './useHotStock'
import { useShareObject } from './useShareObject'

vi.mock(import('../../net/calls/signalList'), async (original) => ({
  ...(await original()),
  signalList: vi.fn(),
}))

const shared = { isStareWaterfallWindowExist: false } as ShareObject
const sent = vi.fn()
/** What other windows say to this one. */
let tell: Record<string, (message: object) => void>
let scope: EffectScope

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  tell = {}
  scope = effectScope()
  window.shellHost = {
    writeShareObject: (fields) => Object.assign(shared, fields),
    readShareObject: async () => shared,
    onMessage: (name, listener) => {
      tell[name] = listener as (message: object) => void
      return () => delete tell[name]
    },
  } as Partial<ShellHost> as ShellHost
  window.callShellBridge = { windowIpc: sent } as never
})
afterEach(() => {
  scope.stop()
  delete window.shellHost
  delete window.callShellBridge
  vi.useRealTimers()
})

it('tells the window of signals which stocks to follow: Hong Kong’s only with real-time quotes', async () => {
  $bus.hkQuoteLevel = 1
  scope.run(useShareObject)
  const { selfData } = useSelfStockStore()
  selfData.group[0]!.list = ['hk00700', 'usAAPL'].map((id) => ({
    market: id.slice(0, 2),
    symbol: id.slice(2),
  }))
  await flushPromises()
  expect(shared).toMatchObject({ hkQuoteLevel: 1, selfStock: ['usAAPL'] })
  expect(sent).not.toHaveBeenCalled()

  shared.isStareWaterfallWindowExist = true
  $bus.hkQuoteLevel = 3
  await flushPromises()
  expect(shared).toMatchObject({ hkQuoteLevel: 3, selfStock: ['hk00700', 'usAAPL'] })
  expect(sent.mock.calls).toEqual([
    [null, { windowName: 'stareWaterfallWindow', ipcName: 'changeStareWaterfallData' }],
  ])
})

it('asks for the newest signal while no other window does', async () => {
  const aSignal = (name: string): SignalEntry => ({
    ...{ stockCode: 'hk00700', stockName: 'A', signalName: name, color: 1 },
    ...{ describe: '{"change":"1%","price":"9","tradePrice":"10"}', strSeqNum: name, unixTime: 0 },
  })
  const ask = vi
    .mocked(signalList)
    .mockImplementation(async () => ({ list: [aSignal(`${ask.mock.calls.length}`)] }))
  const hotStock = scope.run(() => useHotStock(ref(['hk00700'])))!
  await vi.advanceTimersByTimeAsync(10_000)
  expect(hotStock.value).toMatchObject({ signalName: '2', symble: '00700', detail: '1%/10' })
  expect(ask).toHaveBeenLastCalledWith(
    expect.objectContaining({ type: 3, subType: 5, stockList: ['hk00700'] }),
  )

  tell.stopGetHotStock!({})
  tell.getHotStock!({ hotStock: { unitKey: 'x', signalName: 'told' } })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(hotStock.value).toMatchObject({ signalName: 'told' })
  tell.restartGetHotStock!({})
  await flushPromises()
  expect(hotStock.value).toMatchObject({ signalName: '3' })

  scope.stop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ask).toHaveBeenCalledTimes(3)
  expect(tell).toEqual({})
})
