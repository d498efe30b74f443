/*
 * Measures what a stream of pushes costs a table of quotes in frames, processor time, memory and
 * waiting. After a warm-up the page is looked at, left alone for a fixed time and looked at again.
 * The two looks give differences of running totals, while takeSeen tells of the frames and waits
 * in between.
 */
import type { Browser } from 'puppeteer-core'
import { buildPage } from './quotes/buildPage'
import { openPage } from './quotes/openPage'
import { startServer } from './quotes/server'
import type { Seen } from './quotes/watchFrames'

export const title = '2,000 stocks subscribed, 10,000 pushes a second, a table shows 40 rows'

const SECONDS = 30
const WARM_UP = 5
/** Milliseconds that a push may wait. */
const THROTTLE = 150

export async function measure({ openBrowser }: { openBrowser(): Promise<Browser> }) {
  const server = await startServer(await buildPage('quotes'), 10_000)
  const browser = await openBrowser()
  try {
    const { look, takeSeen } = await watchPage(browser, `http://pc-valtish.localhost:${server.port}/`)
    await wait(WARM_UP)
    const before = await look()
    // Comes after the first look, and its partner before the second one, because a look collects
    // garbage, and that pause must not count as a long frame.
    await takeSeen()
    await wait(SECONDS)
    const { frames, waits } = await takeSeen()
    const after = await look()

    // Seconds of work over seconds gone by: 6 s in 30 s are 20 %. The whole page can pass 100 %,
    // as its process has several threads.
    const share = (work: 'page' | 'drawing') =>
      (100 * (after[work]! - before[work]!)) / (after.at - before.at)
    return [
      { what: 'frames a second', value: frames.length / SECONDS },
      { what: 'long frames (over 50 ms)', value: frames.filter((time) => time > 50).length },
      { what: 'longest frame, ms', value: Math.max(...frames) },
      { what: '% of one core for the whole page', value: share('page') },
      { what: '% of one core for its drawing thread', value: share('drawing') },
      { what: 'memory at the end, MB', value: after.memory },
      { what: 'memory grown by, MB', value: after.memory - before.memory, most: 2 },
      { what: 'longest wait of a push, ms', value: Math.max(...waits), most: THROTTLE },
    ]
  } finally {
    await browser.close()
    server.close()
  }
}

const wait = (seconds: number) => new Promise((resolve) => setTimeout(resolve, 1000 * seconds))

async function watchPage(browser: Browser, url: string) {
  const { browserTools, pageTools, run, readMetrics } = await openPage(browser, url)
  return {
    takeSeen: () => run<Seen>('takeSeen()'),
    /** Processor time in seconds, memory in MB. */
    async look() {
      // Garbage goes first, so that growth means objects still in use and not the chance moment of
      // the last collection.
      await pageTools.send('HeapProfiler.collectGarbage')
      const { usedSize } = await pageTools.send('Runtime.getHeapUsage')
      const { TaskDuration } = await readMetrics()
      const { processInfo } = await browserTools.send('SystemInfo.getProcessInfo')
      // All renderer processes of the browser are added up, so an extra tab left open would count
      // too.
      const pages = processInfo.filter(({ type }) => type === 'renderer')
      // The time comes from the clock of this script, not the page's; both looks use the same one,
      // so their difference holds.
      return {
        at: performance.now() / 1000,
        page: pages.reduce((sum, { cpuTime }) => sum + cpuTime, 0),
        drawing: TaskDuration,
        memory: usedSize / 2 ** 20,
      }
    },
  }
}
