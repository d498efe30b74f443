/*
 * Drives useChartBars without a component, against a fake live service, fake quote calls and fake
 * timers. What a test delivers goes through the callback of the latest start of the service, so a
 * start must have happened first. Opening a chart starts it at once, but after a change of
 * properties the watcher needs a tick and the throttled start needs its timers run.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { scaled } from '../core/price'
import { KLineDirection, KLineType, type KlineSeries } from '../net/records/klineTypes'
import { quoteApi } from '../net/calls/quoteApi'
import type { KlineCallback } from '../net/quotes/seriesFeed'
import type { KlineChartProps } from './klineChartProps'
import { useChartBars } from './useChartBars'

/**
 * Hoisted, because the mock factories below are lifted above the imports and need this object by
 * then.
 */
const service = vi.hoisted(() => ({ start: vi.fn(), cancelSubscribe: vi.fn() }))
vi.mock('../net/quotes/klineService', () => ({
  KlineService: vi.fn(function () {
    // An object returned from a constructor replaces the new instance, so these two spies serve
    // every chart. An arrow function could not be called with new.
    return service
  }),
}))
vi.mock('../net/calls/quoteApi', () => ({ quoteApi: { getKlineData: vi.fn(), timeSharing: vi.fn() } }))

/**
 * Both ends count: series(1, 5) has five bars. Being of the type 'init', it also makes the chart
 * forget which bars were busy or complete.
 */
const series = (from: number, to: number): KlineSeries => ({
  _fetch_type: 'init',
  list: Array.from({ length: to - from + 1 }, (_, i) => ({ latestTime: from + i, close: 100 })),
})

/** A chart with these properties, and what it was last asked to show. */
function open(part: Partial<KlineChartProps> = {}) {
  const props = reactive<KlineChartProps>({
    stock: 'hk00001',
    type: KLineType.KT_DAY,
    stockDetail: {},
    ...part,
  })
  const chart = effectScope().run(() => useChartBars(props, () => {}))!
  const deliver = (delivery: KlineSeries) => {
    const callback = service.start.mock.lastCall![1] as KlineCallback
    callback({ [props.type!]: delivery })
  }
  return { props, chart, deliver, times: () => chart.shown.value.list.map(({ latestTime }) => latestTime) }
}

beforeEach(() => {
  vi.useFakeTimers()
  // Forgets the calls but keeps the implementations, so lastCall belongs to the present test and
  // the service is still handed out.
  vi.clearAllMocks()
  // Vue warns of lifecycle hooks outside a component, and a failed day is logged as well.
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

it('empties the chart at once for another stock, and keeps it for another adjustment until that is there', async () => {
  const { props, chart, deliver, times } = open()
  deliver(series(1, 5))
  props.direction = KLineDirection.KD_BACKWARD
  await nextTick()
  expect(times()).toHaveLength(5)
  // Without this the callback would still be that of the bars before the change.
  vi.runAllTimers()
  deliver(series(1, 4))
  expect(times()).toHaveLength(4)

  chart.zoom(true, 0.5)
  props.type = KLineType.KT_WEEK
  await nextTick()
  // Another period takes over the zoomed count of 96, while another stock starts again with 120.
  expect(chart.shown.value.window.count).toBe(96)
  props.stock = 'hk00002'
  await nextTick()
  expect(times()).toEqual([])
  expect(chart.shown.value.window.count).toBe(120)
  vi.runAllTimers()
  expect(service.start).toHaveBeenLastCalledWith('hk00002', expect.anything(), expect.anything())
})

it('loads the series once, however often the quote of its stock changes', async () => {
  const { props } = open({ stockDetail: undefined })
  // The watcher looks at whether there is a quote, not at which, so only the first of the three
  // begins anew.
  for (const latestPrice of [1, 2, 3].map(scaled)) {
    props.stockDetail = { latestPrice }
    await nextTick()
    vi.runAllTimers()
  }
  expect(service.start).toHaveBeenCalledOnce()
})

it('loads older bars once as the chart is pulled to them, and none of another stock', async () => {
  const { props, chart, deliver, times } = open()
  deliver(series(1001, 1300))
  const answers: ((older: KlineSeries) => void)[] = []
  vi.mocked(quoteApi.getKlineData).mockImplementation(() => new Promise((resolve) => answers.push(resolve)))

  // With 120 of 300 bars in view the window starts at 180. The first pull takes it to 170, below
  // the 180 bars kept ahead, and loads. The pull back doesn't load, and the third finds the bars
  // busy.
  for (const bars of [10, -10, 10]) {
    chart.pull(bars)
    await vi.advanceTimersByTimeAsync(100)
  }
  expect(quoteApi.getKlineData).toHaveBeenLastCalledWith(expect.objectContaining({ start: 1001, count: 300 }))
  for (const answer of answers) answer(series(702, 1001))
  await vi.advanceTimersByTimeAsync(0)
  // Bar 1001 is in both series and is dropped from the older one: 299 and 300 bars make 599.
  expect(times()).toEqual(Array.from({ length: 599 }, (_, i) => 702 + i))

  // Longer than the pause after a load, so the bars are no longer busy.
  await vi.advanceTimersByTimeAsync(2000)
  // Emptied in place, as the mock goes on pushing to this same array.
  answers.length = 0
  for (let i = 0; i < 40; i++) {
    chart.pull(10)
    await vi.advanceTimersByTimeAsync(100)
  }
  expect(answers).toHaveLength(1)
  props.stock = 'hk00002'
  await nextTick()
  answers[0]!(series(400, 702))
  await vi.advanceTimersByTimeAsync(0)
  expect(times()).toEqual([])
})

it('has bars for the longest average from the start, and moves with the pointer by parts of bars', () => {
  open({ mainIndicator: 'EMA', calcParamsMapper: { EMA: [5, 10, 100] } })
  // 120 bars in view and 400 for the average.
  expect(service.start.mock.lastCall![2]).toMatchObject({ count: 520 }) // else it shows where the average began
  const { chart, deliver } = open({ mainIndicator: 'MA' })
  expect(service.start.mock.lastCall![2]).toMatchObject({ count: 370 })
  deliver(series(1, 370))
  // Parts add up: 0.6 moves nothing, 1.2 moves one bar and leaves 0.2, 3.2 moves three. Then -0.1
  // moves nothing, and -1.1 moves one bar back.
  const starts = [0.6, 0.6, 3, -0.3, -1].map((bars) => {
    chart.pull(bars)
    return chart.shown.value.window.start
  })
  expect(starts).toEqual([250, 249, 246, 246, 247])
})

it('loads older bars again after a failure, and after all bars came anew', async () => {
  const { chart, deliver } = open()
  vi.mocked(quoteApi.getKlineData).mockRejectedValueOnce(new Error('lost'))
  vi.mocked(quoteApi.getKlineData).mockResolvedValue({ list: [] })
  // The first round takes a failed load and its repetition, whose empty list marks the bars as
  // complete. The new delivery lifts that mark, so the second round loads once more.
  for (const loads of [2, 3]) {
    deliver(series(1001, 1300))
    for (let i = 0; i < 3; i++) {
      chart.pull(10)
      await vi.advanceTimersByTimeAsync(2000)
      expect(quoteApi.getKlineData).toHaveBeenCalledTimes(loads)
    }
  }
})

it('says that a past day could not be had, and soon asks for it again', async () => {
  vi.mocked(quoteApi.timeSharing).mockRejectedValueOnce(new Error('lost'))
  const { chart, times } = open({ type: KLineType.TIME_SHARING, time: '2026-01-05 00:00:00' })
  await vi.advanceTimersByTimeAsync(0)
  expect(chart.hasFailed.value).toBe(true)
  vi.mocked(quoteApi.timeSharing).mockResolvedValueOnce(series(51, 53))
  await vi.advanceTimersByTimeAsync(1000)
  expect([chart.hasFailed.value, times()]).toEqual([false, [51, 52, 53]])
})

it('shows a past day without live prices, and drops the answer for a day that was left', async () => {
  const answers: ((day: KlineSeries) => void)[] = []
  vi.mocked(quoteApi.timeSharing).mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  const { props, times } = open({
    stockDetail: null,
    type: KLineType.TIME_SHARING,
    time: '2026-01-05 00:00:00',
  })
  props.time = '2026-01-06 00:00:00'
  await nextTick()
  // Answered in reverse order: the later answer for the first day must not replace the second day.
  answers[1]!(series(61, 62))
  answers[0]!(series(51, 53))
  await vi.advanceTimersByTimeAsync(0)
  expect(times()).toEqual([61, 62])
  expect(vi.mocked(quoteApi.timeSharing).mock.lastCall![0]).toMatchObject({ date: '20260106000000000' })
  expect(service.start).not.toHaveBeenCalled()
})
