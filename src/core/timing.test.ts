/*
 * Runs `throttle` and `debounce` on fake timers, so that the moment of each run is exact. `runsOf`
 * schedules the calls and records when each got through and with which argument.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { debounce, throttle } from './timing'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Calls at the given times with the time as argument; gives [when it ran, argument]. */
function runsOf(wrap: (run: (at: number) => void) => (at: number) => void, calls: number[]) {
  const start = Date.now()
  const runs: [number, number][] = []
  const paced = wrap((at) => runs.push([Date.now() - start, at]))
  for (const at of calls) setTimeout(() => paced(at), at)
  vi.runAllTimers()
  return runs
}

it('throttles to one run a period and always carries out the last call', () => {
  const calls = [0, 10, 90, 150, 290, 500]
  // The call at 90 replaces the one at 10 and runs at 100, which opens a new period. Nothing waits
  // when the period from 300 ends at 400, so 500 runs at once.
  expect(runsOf((run) => throttle(run, 100), calls)).toEqual([
    [0, 0],
    [100, 90],
    [200, 150],
    [300, 290],
    [500, 500],
  ])
  expect(runsOf((run) => throttle(run, 100, { trailing: false }), calls)).toEqual([
    [0, 0],
    [150, 150],
    [290, 290],
    [500, 500],
  ])
})

it('debounces a burst to its last call', () => {
  // 50 and 140 each restart the wait, so the burst runs at 140 + 100 = 240.
  expect(runsOf((run) => debounce(run, 100), [0, 50, 140, 300])).toEqual([
    [240, 140],
    [400, 300],
  ])
})

it('passes the receiver on, and drops a waiting call when cancelled', () => {
  const seen: string[] = []
  const run = function (this: { name: string }, text: string) {
    seen.push(this.name + text)
  }
  const screen = { name: 'a', draw: throttle(run, 100), search: debounce(run, 100) }
  screen.draw('1')
  screen.draw('2')
  screen.search('3')
  vi.advanceTimersByTime(100)
  screen.draw('4')
  screen.search('5')
  // '4' waits because the trailing run of '2' has begun another period.
  screen.draw.cancel()
  screen.search.cancel()
  vi.runAllTimers()
  expect(seen).toEqual(['a1', 'a2', 'a3'])
})
