/*
 * Drives the paged trade list of a past day with queued answers and a faked clock. The cases cover
 * what each page asks for, how the list ends at the day's border, and what becomes of late or
 * failed answers when the day changes. Each test opens the list, lets the clock run with settle,
 * and asks for a further page through tickDataHandler.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, reactive } from 'vue'
import type { Tick } from '../../net/push/quotePush'
import { quoteApi } from '../../net/calls/quoteApi'
import { useHistoryTicks } from './useHistoryTicks'

/**
 * Ids fall from the given one, as the newest trade comes first: from 500, a hundred trades end
 * with id 401. All share the time 09:30 of their day.
 */
const ticks = (day: number, from: number, count: number) =>
  Array.from({ length: count }, (_, i) => ({ id: from - i, time: day * 1e9 + 93000000 }) as Tick)

const historyTick = vi.spyOn(quoteApi, 'historyTick')
beforeEach(() => {
  vi.useFakeTimers()
  // Drops queued answers and counted calls, since the spy is shared by all tests here.
  historyTick.mockReset()
})

const open = (market = 'hk') => {
  const day = reactive({ market, symbol: 'A', time: '2026-06-02' })
  // The copy reads each field of the reactive day, so a change to any of them is noticed.
  return { day, list: effectScope().run(() => useHistoryTicks(() => ({ ...day })))! }
}
/**
 * Lets open promises finish and moves the clock by the length of PAGE_PAUSE, so the throttle does
 * not hold back the next tickDataHandler.
 */
const settle = () => vi.advanceTimersByTimeAsync(1000)

// The level depends on market and page: Hong Kong goes from 4 to 3, other markets from 4 to 2, and
// US options use 2 throughout.
it.each([
  { market: 'hk', first: 4, next: 3 },
  { market: 'sh', first: 4, next: 2 },
  { market: 'usoption', first: 2, next: 2 },
])('asks for the trades of $market from the end of the day, then from the last one shown', async (levels) => {
  historyTick.mockResolvedValue({ priceBase: 3, list: ticks(20260602, 500, 100) })
  const { list } = open(levels.market)
  await settle()
  list.tickDataHandler()
  // The first page has no start and asks from the last millisecond of the day. The second takes id
  // and time from the last trade held, here 401.
  expect(historyTick.mock.calls).toMatchObject([
    [{ tradeTime: '20260602235959999', count: 100, level: levels.first }],
    [{ start: 401, tradeTime: 20260602093000000, count: 100, level: levels.next }],
  ])
})

it('ends where the day does', async () => {
  historyTick.mockResolvedValueOnce({ list: ticks(20260602, 140, 40) })
  const { list } = open()
  await settle()
  // 40 trades are more than the 30 of FILLED and the end is not known yet, so the list still
  // counts as loading.
  expect(list.isLoading.value).toBe(true)

  // A full page, but of the day before: load filters out all 100, and the empty result marks the
  // end of the list.
  historyTick.mockResolvedValue({ list: ticks(20260601, 100, 100) })
  list.tickDataHandler()
  await settle()
  expect(list.historyList.value).toHaveLength(40)
  expect(list.isLoading.value).toBe(false)
  list.tickDataHandler()
  // The pause has passed, so it is the completed state and not the throttle that prevents a third
  // request.
  expect(historyTick).toHaveBeenCalledTimes(2)
})

it('shows nothing of the day before, however late it comes, and soon asks again for a day that failed', async () => {
  historyTick.mockResolvedValueOnce({ list: ticks(20260602, 140, 40) })
  const { day, list } = open()
  await settle()

  let answerLate = (_: { list: Tick[] }) => {}
  // Keeps the second page of 2 June open until answerLate is called, after the day has changed.
  historyTick.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
  list.tickDataHandler()
  // Queued behind the open page, so this failure meets the first request for the new day.
  historyTick.mockRejectedValueOnce(new Error('lost'))
  vi.spyOn(console, 'warn').mockImplementationOnce(() => {})
  day.time = '2026-06-01'
  // These trades pass the filter in load, which still compares with the day it began with, so
  // usePages has to drop them.
  answerLate({ list: ticks(20260602, 100, 40) })
  // Runs what is due without moving the clock, so the failure is seen before the list asks again.
  await vi.advanceTimersByTimeAsync(0)
  expect(list.historyList.value).toEqual([])
  // What could not be had is not nothing.
  expect([list.isEmpty.value, list.hasFailed.value]).toEqual([false, true])

  // Nothing calls reload or tickDataHandler here: the list repeats the failed request by itself
  // within the second that settle lets pass.
  historyTick.mockResolvedValueOnce({ list: ticks(20260601, 100, 40) })
  await settle()
  expect([list.historyList.value.length, list.hasFailed.value]).toEqual([40, false])
})
