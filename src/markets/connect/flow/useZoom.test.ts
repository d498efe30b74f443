/*
 * Drives the zoom through its listeners with plain objects as events, under fake timers that play
 * the glides to their end. The plot runs from 10 to 110.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useZoom } from './useZoom'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('zooms around the pointer, no further than to the ends, and back', () => {
  const scope = effectScope()
  const { zoom, reset, listeners } = scope.run(() => useZoom(() => ({ left: 10, right: 110 })))!
  const turn = (deltaY: number, offsetX: number) =>
    listeners.wheel({ deltaY, deltaMode: 0, offsetX, preventDefault() {} } as WheelEvent)
  const at = (place: number) => place * zoom.value.scale + zoom.value.shift

  listeners.dblclick({ offsetX: 60, shiftKey: false } as MouseEvent)
  vi.advanceTimersByTime(300)
  // Doubling around 60 gives a shift of 60 - 60 * 2 = -60.
  expect(zoom.value).toEqual({ scale: 2, shift: -60 })
  turn(-10_000, 10)
  expect([zoom.value.scale, at(35)]).toEqual([8, 10]) // what was at the left edge is there still
  // 500 pixels halve the scale, so two turns bring 8 down to 2.
  turn(500, 110)
  turn(500, 10)
  expect([at(10) <= 10, at(110) >= 110]).toEqual([true, true])

  turn(-500, 60)
  reset()
  vi.advanceTimersByTime(800)
  expect(zoom.value).toEqual({ scale: 1, shift: 0 })
  scope.stop()
})
