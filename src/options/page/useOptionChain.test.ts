import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import { $bus } from '../../core/session/bus'
import { fakePush } from '../../net/push/fakePush'
import { quoteApi } from '../../net/calls/quoteApi'
import { fakeChains, fakeToday } from '../chain/fakeChains'
import { resetView } from './chainView'
import { useOptionChain } from './useOptionChain'

vi.mock('../../net/push/windowPush', async () => ({
  windowPush: (await import('../../net/push/fakePush')).fakePush,
}))

let asked: ReturnType<typeof fakeChains>
let scope: EffectScope

afterEach(() => {
  scope.stop()
  vi.restoreAllMocks()
})
beforeEach(() => {
  asked = fakeChains()
  scope = effectScope()
  Object.assign($bus, { token: 'in', usoQuoteLevel: 1 })
  resetView()
  vi.spyOn(quoteApi, 'optionAggregate').mockResolvedValue({ options: { total: 4, call: 2, put: 2 } })
})

const stock = (symbol: string) => ({ market: 'us', symbol })

async function open(options = {}) {
  const chain = scope.run(() => useOptionChain(options))!
  chain.underlying.value = stock('A')
  await flushPromises()
  /** The contracts that stand below the bars. */
  const shown = () => chain.groups.value.flatMap(({ rows }) => rows.map(({ call }) => call))
  const isOpen = () => chain.groups.value.map((group) => group.isOpen)
  return { ...chain, shown, isOpen }
}

it('never shows the contracts of another stock, whatever comes late or fails', async () => {
  const { underlying, shown, quotes, latestPrice } = await open()
  expect(asked).toMatchObject([{ code: 'A', day: 1 }])

  underlying.value = stock('B')
  expect(latestPrice.value).toBeNaN()
  await asked[0]!.answer()
  expect([shown(), quotes.size]).toEqual([[], 0])
  await asked[1]!.answer()
  expect(shown()).toEqual(['B-1-10'])

  vi.mocked(quoteApi.optionDate).mockRejectedValueOnce({ msg: '' })
  underlying.value = stock('C')
  expect([shown(), quotes.size]).toEqual([[], 0])
  await flushPromises()
  expect(shown()).toEqual([])
})

it('opens expiries again after a change of filters, each with its new strikes, or closed until they come', async () => {
  const { filters, shown, isOpen, toggle } = await open({ expiry: '1_2' })
  await asked[0]!.answer()
  toggle('1_3')
  toggle('1_3') // once is enough while it loads
  await asked[1]!.answer()
  expect([isOpen(), asked.length]).toEqual([[false, true, true], 2])

  filters.value = { ...filters.value, count: 6 }
  await flushPromises()
  expect(asked.slice(2)).toMatchObject([
    { day: 2, count: 6 },
    { day: 3, count: 6 },
  ])
  expect(shown()).toEqual(['A-2-10', 'A-3-10'])
  await asked[3]!.fail()
  await asked[2]!.answer()
  expect(shown()).toEqual(['A-2-6'])
  await vi.waitFor(() => expect(asked).toHaveLength(5))
  await asked[4]!.answer()
  expect(shown()).toEqual(['A-2-6', 'A-3-6'])

  // One that was closed comes anew, with what is wanted by then.
  toggle('1_3')
  filters.value = { ...filters.value, count: 20 }
  await flushPromises()
  toggle('1_3')
  expect(asked.slice(5)).toMatchObject([
    { day: 2, count: 20 },
    { day: 3, count: 20 },
  ])
})

it('follows the trading day when it is left open, and the price', async () => {
  const { shown, toggle, reload } = await open()
  await asked[0]!.answer()
  fakeToday(20, [2, 3])
  fakePush.reconnect()
  await vi.waitFor(() => expect(asked).toHaveLength(2))
  expect(asked[1]).toMatchObject({ day: 2, price: 20 })
  await asked[1]!.answer()
  expect(shown()).toEqual(['A-2-10'])
  toggle('1_3')
  expect(asked[2]).toMatchObject({ day: 3, price: 20 })

  // What is open goes with the price, too.
  await reload()
  await flushPromises()
  expect(asked.slice(3)).toMatchObject([{ day: 2 }, { day: 3 }])
})

it('asks for the counts again with the rest', async () => {
  vi.mocked(quoteApi.optionAggregate).mockRejectedValueOnce({ msg: '' })
  vi.mocked(quoteApi.optionDate).mockRejectedValueOnce({ msg: '' })
  const { failure, statistics, reload } = await open()
  expect([!!failure.value, statistics.value]).toEqual([true, undefined])
  await reload()
  expect([!!failure.value, statistics.value?.total]).toEqual([false, 4])
})

it('loads what is in view again when pushes may have been missed', async () => {
  const { toggle, see } = await open()
  await asked[0]!.answer()
  toggle('1_2')
  await asked[1]!.answer()
  see(['A-2-10'])
  fakePush.reconnect()
  expect(asked.slice(2)).toMatchObject([{ day: 2 }])
})

it('asks nothing without the right to quotes, and all once it is there', async () => {
  $bus.usoQuoteLevel = 0
  await open()
  expect(quoteApi.optionDate).not.toHaveBeenCalled()
  $bus.usoQuoteLevel = 1
  await flushPromises()
  expect(asked).toHaveLength(1)
})
