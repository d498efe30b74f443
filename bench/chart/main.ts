/*
 * Runs in the measured page: it reads the engine and the number of bars from the address, makes
 * the bars at once and offers the actions on window. Nothing is drawn until open is called, and
 * the other actions need the chart that it leaves behind, up to close.
 */
import { makeBars, type Bar } from './bars'
import { engines } from './engines'

const query = new URLSearchParams(location.search)
const engine = engines[query.get('engine') as keyof typeof engines]
const bars = makeBars(Number(query.get('bars')))
const host = document.getElementById('host')!
const frame = () => new Promise(requestAnimationFrame)

let chart: ReturnType<typeof engine> | undefined

const tick = (i: number) => {
  const last = bars.at(-1) as Bar
  // Starts from the stored bar each time, so the price swings instead of drifting: a close of 100
  // gives 100, 100.1, 100 and so on.
  chart!.tick({ ...last, close: last.close + (i % 2 ? 0.1 : 0) })
}

/** What a measurement has the page do. */
const actions = {
  async open() {
    chart = engine(host, bars)
    await frame()
    // The first callback runs before its frame is painted; the second one comes when that frame is
    // through.
    await frame()
  },
  async scroll(visible: number, frames: number) {
    for (let i = 0; i < frames; i++) {
      // Each frame moves one bar into the past: of 10,000 bars with 150 visible, first 9,850 to
      // 10,000, then 9,849 to 9,999.
      chart!.show(bars.length - i - visible, bars.length - i)
      await frame()
    }
  },
  show: (visible: number) => chart!.show(bars.length - visible, bars.length),
  async ticks(frames: number) {
    for (let i = 0; i < frames; i++) {
      tick(i)
      await frame()
    }
  },
  /** Milliseconds for so many prices at once. */
  burst(count: number) {
    const start = performance.now()
    for (let i = 0; i < count; i++) tick(i)
    // Covers the calls alone; what an engine puts off to the next frame is not in it.
    return performance.now() - start
  },
  close() {
    chart!.destroy()
    // Without this the page itself would keep the chart alive, and it would count as memory left
    // behind.
    chart = undefined
  },
}

export type Actions = typeof actions
Object.assign(window, { actions })
