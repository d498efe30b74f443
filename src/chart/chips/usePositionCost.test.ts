import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { quoteApi, type PositionCostDay } from '../../net/calls/quoteApi'
import { usePositionCost } from './usePositionCost'

/** Of a day YYYYMMDD. */
const stamp = (day: number) => day * 1e9
const costOn = (day: number, close = 10) => ({ tradeDay: `${stamp(day)}`, close }) as PositionCostDay

/** Pages of three days up to the one asked for, answered one by one. */
const waiting: { id: string; nextPageRef: number; answer: (list?: PositionCostDay[]) => Promise<void> }[] = []
const pageOf = (last: number, close?: number) => [2, 1, 0].map((ago) => costOn(last - ago, close))

const scope = effectScope()
const question = reactive({ stockId: 'hk00001', rights: 1 })
const selected = reactive({ day: 0 })

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(quoteApi, 'positionCost').mockImplementation(
    ({ id, nextPageRef }) =>
      new Promise((resolve, reject) => {
        const answer = async (list?: PositionCostDay[]) => {
          if (list) resolve({ priceBase: 3, list })
          else reject(new Error())
          await vi.advanceTimersByTimeAsync(0)
        }
        waiting.push({ id, nextPageRef, answer })
      }),
  )
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

it('follows the stock and the day pointed at, whatever comes late or not at all', async () => {
  const shown = scope.run(() =>
    usePositionCost(
      () => ({ ...question }),
      () => selected.day,
    ),
  )!
  await vi.advanceTimersByTimeAsync(0)
  const first = waiting.shift()!

  // The next stock replaces a load that is still under way.
  question.stockId = 'hk00002'
  await vi.advanceTimersByTimeAsync(300)
  await first.answer(pageOf(20260612, 1))
  expect(shown.value).toBeUndefined()
  await waiting.shift()!.answer(pageOf(20260612))
  expect(shown.value).toMatchObject({ tradeDay: stamp(20260612), close: 10, priceBase: 3 })

  // Today has yet to trade; an old day is loaded; the pointer goes on to another before it is there.
  for (const day of [20260615, 20260611, 20260116, 20250610]) {
    selected.day = stamp(day)
    await nextTick()
  }
  expect(shown.value!.tradeDay).toBe(stamp(20260611))
  // A page goes on for some weeks after the day that it is asked for.
  expect(waiting).toMatchObject([{ id: 'hk00002', nextPageRef: stamp(20260410) }])
  await waiting.shift()!.answer(pageOf(20260116))
  expect(waiting).toMatchObject([{ nextPageRef: stamp(20250902) }])

  await waiting.shift()!.answer()
  expect(shown.value!.tradeDay).toBe(stamp(20260611))
  expect(waiting).toEqual([])
  await vi.advanceTimersByTimeAsync(1000)
  await waiting.shift()!.answer([])
  selected.day = stamp(20260115)
  await nextTick()
  expect(shown.value!.tradeDay).toBe(stamp(20260115))
  expect(waiting).toEqual([])

  // On that day the stock was not traded.
  selected.day = stamp(20260601)
  await nextTick()
  expect(waiting).toMatchObject([{ nextPageRef: stamp(20260612) }])
  await waiting.shift()!.answer(pageOf(20260612))
  expect(shown.value).toBeUndefined()
  expect(waiting).toEqual([])

  question.rights = 2
  await vi.advanceTimersByTimeAsync(0)
  expect(shown.value).toBeUndefined()
  expect(waiting).toMatchObject([{ nextPageRef: 0 }])
})
