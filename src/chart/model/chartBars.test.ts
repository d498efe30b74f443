/*
 * Checks how `ChartBars` merges deliveries and where its window ends up afterwards. Times are
 * small whole numbers instead of real dates, so a bar's time also tells its place, and the
 * expected windows can be worked out by hand. Closes equal the times unless a test sets them,
 * which shows which delivery a bar came from.
 */
import { expect, it, test } from 'vitest'
import { KLineType, type KlineSeries } from '../../net/records/klineTypes'
import { zoomWindow } from './barWindow'
import { ChartBars } from './chartBars'

/** Bars whose times and closes are these numbers. */
const series = (kind: KlineSeries['_fetch_type'], from: number, to: number, close?: number): KlineSeries => ({
  _fetch_type: kind,
  priceBase: 0,
  list: Array.from({ length: to - from + 1 }, (_, i) => ({ latestTime: from + i, close: close ?? from + i })),
})

/**
 * An 'init' delivery replaces everything, so bars 1 to `count` are there with the newest in view.
 */
function loaded(count: number) {
  const bars = new ChartBars(KLineType.KT_DAY)
  bars.take(series('init', 1, count))
  return bars
}

it('shows the newest 120 bars, also when prices bring new ones', () => {
  const bars = loaded(500)
  expect(bars.window).toMatchObject({ start: 380, end: 500 })
  // The push is joined at our last bar, 500, so its bar 499 is skipped and keeps its close, while
  // 500 is replaced. The view reached the end, so it moves along by 3.
  bars.take(series('socket', 499, 503, 7))
  expect(bars.list.map(({ close }) => close).slice(-5)).toEqual([499, 7, 7, 7, 7])
  expect(bars.window).toMatchObject({ start: 383, end: 503 })
})

it('leaves older bars in view when prices come in', () => {
  const bars = loaded(500)
  // The view now ends at 490, with bars after it, and that is what stops it from following new
  // prices.
  bars.move(-10)
  bars.take(series('socket', 500, 501))
  expect(bars.window).toMatchObject({ start: 370, end: 490 })
})

it('ignores prices that do not follow on, and begins anew after a long sleep or an empty answer', () => {
  const bars = loaded(500)
  // This push does not hold bar 500, so there is nowhere to join it. A load that begins after our
  // last bar starts the list anew instead.
  bars.take(series('socket', 600, 601))
  expect(bars.list).toHaveLength(500)
  bars.take(series('http', 600, 601))
  expect(bars.list.map(({ latestTime }) => latestTime)).toEqual([600, 601])
  // From 1 to 0 makes an empty list, which clears the bars. After that even a push can fill them.
  bars.take(series(undefined, 1, 0))
  expect(bars.list).toEqual([])
  bars.take(series('socket', 700, 702))
  expect(bars.list).toHaveLength(3)
})

it('fills the gap that an outage left, and keeps what is in view', () => {
  const bars = loaded(500)
  bars.take(series('http', 490, 500))
  expect(bars.list).toHaveLength(500)
  // Bars 500 and 531 leave 30 missing between them. The push is accepted because it holds 500, and
  // the load from 400 then replaces everything from there on, gap included.
  const pushed = series('socket', 500, 500)
  pushed.list.push({ latestTime: 531, close: 531 })
  bars.take(pushed)
  bars.take(series('http', 400, 531))
  expect(bars.list.map(({ latestTime }) => latestTime)).toEqual(Array.from({ length: 531 }, (_, i) => i + 1))
  expect(bars.window).toMatchObject({ start: 411, end: 531 })
})

it('keeps the view where it is when older bars come', () => {
  const bars = loaded(300)
  bars.move(-30)
  const first = bars.list[bars.window.start]
  // From -298 to 0 are 299 bars, so the window must shift by 299. `toBe` asks for the very same
  // object, not just an equal one.
  bars.takeOlder(series(undefined, -298, 0))
  expect(bars.list[bars.window.start]).toBe(first)
  expect(bars.list).toHaveLength(599)
})

it('neither moves nor zooms past the bars that there are', () => {
  const bars = loaded(80)
  bars.move(-10)
  expect(bars.window).toMatchObject({ start: 0, end: 80 })
  // The count falls from 120 to 96, still more than the 80 bars, so all stay in view.
  bars.zoom(true, 0.5)
  expect(bars.window).toMatchObject({ start: 0, end: 80, count: 96 })
  bars.move(10)
  expect(bars.window).toMatchObject({ start: 0, end: 80 })
})

test('zooming keeps the bar under the pointer, between 30 and 300 bars', () => {
  // 120 * 0.8 = 96 drops 24 bars, and a share of 0.5 takes 12 from each side: 212 to 308. The
  // loops run longer than needed to reach the limits, which shows that the count stops there.
  let window = { start: 200, end: 320, count: 120 }
  window = zoomWindow(window, 600, true, 0.5)
  expect(window).toEqual({ start: 212, end: 308, count: 96 })
  for (let i = 0; i < 9; i++) window = zoomWindow(window, 600, true, 0.5)
  expect(window.end - window.start).toBe(30)
  for (let i = 0; i < 20; i++) window = zoomWindow(window, 600, false, 0.5)
  expect(window.end - window.start).toBe(300)
})
