import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref, type EffectScope } from 'vue'
import { $bus } from '../core/session/bus'
import { tradeApi } from '../net/trade/tradeApi'
import type { OrderRecord } from '../net/trade/orderRecords'
import { useOrderHistory, useTodayOrders } from './useOrders'

vi.mock('../ui/dialogs/toast', () => ({ $message: vi.fn() }))
const { $message } = await import('../ui/dialogs/toast')

const rows = (...orderIds: string[]) => orderIds.map((orderId) => ({ orderId }) as OrderRecord)

let scope: EffectScope
beforeEach(() => {
  vi.mocked($message).mockClear()
  vi.useFakeTimers()
  scope = effectScope()
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** Today's orders, and the requests for them, which the test answers. */
function open() {
  const requests: { market?: string; answer(rows: OrderRecord[]): void; fail(): void }[] = []
  vi.spyOn(tradeApi, 'stockOrderTodayList').mockImplementation(
    (query) =>
      new Promise((answer, fail) =>
        requests.push({ market: query?.market, answer, fail: () => fail({ msg: 'out of order' }) }),
      ),
  )
  const exchangeType = ref(0)
  const list = scope.run(() => useTodayOrders(() => exchangeType.value))!
  return { requests, exchangeType, ...list }
}

it('shows only the answer to the newest request, and none of another market or account', async () => {
  const { requests, exchangeType, answer } = open()
  $bus.$emit('changeTradeSuccess', 'id')
  requests[1]!.answer(rows('new'))
  requests[0]!.answer(rows('old'))
  await flushPromises()
  expect(answer.value).toEqual(rows('new'))

  exchangeType.value = 67
  expect([answer.value, requests[2]!.market]).toEqual([undefined, 'HGT,SGT'])
  requests[2]!.answer([])
  await flushPromises()
  expect(answer.value).toEqual([])

  $bus.fundAccount = '80000102'
  expect([answer.value, requests.length]).toEqual([undefined, 4])
})

it('takes no orders of before for those of now when the new ones are late or the user leaves, and says so', async () => {
  const { requests, renew } = open()
  requests[0]!.answer(rows('old'))
  await flushPromises()
  const late = renew()
  await vi.advanceTimersByTimeAsync(5000)
  expect(await late).toBeUndefined()

  const left = renew()
  await flushPromises()
  scope.stop()
  expect(await left).toBeUndefined()
  expect($message).toHaveBeenCalledTimes(2)
})

it('marks its rows while they lack a change, and asks again until they have it; without rows it tells why', async () => {
  const { requests, answer, failure, isOld } = open()
  requests[0]!.fail()
  await flushPromises()
  expect([answer.value, failure.value, isOld.value]).toEqual([undefined, 'out of order', false])
  await vi.advanceTimersByTimeAsync(1_000)
  requests[1]!.answer(rows('1'))
  await flushPromises()

  $bus.$emit('updateOrderTabsType', 0)
  await vi.advanceTimersByTimeAsync(900)
  expect(isOld.value, 'an answer on its way is soon there').toBe(false)
  await vi.advanceTimersByTimeAsync(100)
  expect(isOld.value).toBe(true)
  requests[2]!.fail()
  await vi.advanceTimersByTimeAsync(1_000)
  expect([answer.value, isOld.value, requests.length]).toEqual([rows('1'), true, 4])
  requests[3]!.answer(rows('2', '1'))
  await flushPromises()
  expect([answer.value, isOld.value]).toEqual([rows('2', '1'), false])
})

it('looks once more when the first connection is there: a fill before it has told nobody', async () => {
  const { requests, isOld } = open()
  requests[0]!.answer(rows('1'))
  $bus.socketClosed = false
  await vi.advanceTimersByTimeAsync(60_000)
  expect([requests.length, isOld.value]).toEqual([2, false])
})

it('looks for itself while no push can tell of a fill, and at once when the connection is back', async () => {
  const { requests } = open()
  requests[0]!.answer([])
  $bus.socketClosed = true
  await flushPromises()
  requests[1]!.answer([])
  await vi.advanceTimersByTimeAsync(10_000)
  expect(requests).toHaveLength(3)
  requests[2]!.answer([])
  $bus.socketClosed = false
  await vi.advanceTimersByTimeAsync(60_000)
  expect(requests).toHaveLength(4)
})

it('keeps the mark while changes come faster than the answers, until the rows have them all', async () => {
  const { requests, isOld } = open()
  requests[0]!.answer([])
  await flushPromises()
  $bus.$emit('updateOrderTabsType', 0)
  await vi.advanceTimersByTimeAsync(1_000)
  $bus.$emit('updateOrderTabsType', 0)
  requests[1]!.answer(rows('1'))
  await flushPromises()
  expect(isOld.value).toBe(true)
  requests[2]!.answer(rows('2', '1'))
  await flushPromises()
  expect(isOld.value).toBe(false)
})

it('loads at most once in 300 ms whatever happens, but never misses the last change', () => {
  const { requests } = open()
  for (const event of ['changeTradeSuccess', 'cancelTradeSuccess'] as const) $bus.$emit(event)
  $bus.$emit('asset-change-push', { actionType: 'push' })
  expect(requests).toHaveLength(2)
  vi.advanceTimersByTime(1000)
  expect(requests).toHaveLength(3)

  scope.stop()
  $bus.$emit('changeTradeSuccess', 'id')
  vi.advanceTimersByTime(1000)
  expect(requests).toHaveLength(3)
})

it('lengthens the history page by page, keeps it so when an order changes, and begins anew with another filter', async () => {
  const all = rows(...Array.from({ length: 100 }, (_, i) => String(i)))
  let longest = Infinity
  const ask = vi.spyOn(tradeApi, 'queryHisOrder').mockImplementation(async ({ pageNum, pageSize }) => {
    const size = Math.min(pageSize, longest)
    return { total: 100, list: all.slice((pageNum - 1) * size, pageNum * size) }
  })
  const status = ref<string>()
  const { more, hasMore, whole } = scope.run(() =>
    useOrderHistory(() => ({ exchangeType: -1, status: status.value })),
  )!
  for (let i = 0; i < 4; i++) {
    await flushPromises()
    vi.advanceTimersByTime(300)
    more()
    more()
  }
  expect(hasMore.value).toBe(false)
  $bus.$emit('cancelTradeSuccess')
  status.value = '6'
  expect(ask.mock.calls.map(([{ pageSize }]) => pageSize)).toEqual([40, 80, 120, 120, 40])
  await flushPromises()
  for (longest of [Infinity, 30]) expect(await whole()).toEqual(all)
})
