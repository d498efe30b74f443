/*
 * Measures a long ranked list in the browser while pushes keep coming: a slow scroll, a fast one
 * and a series of sorts. A local server hands out the built page, the pushes and the made-up
 * ranking. Each action runs inside watch, which sets the frames seen and the thread's counters
 * from before and after against each other; the figures of all three are then joined into one
 * list.
 */
import type { Browser } from 'puppeteer-core'
import { rankAnswer } from './lists/rankAnswer'
import { buildPage } from './quotes/buildPage'
import { openPage } from './quotes/openPage'
import { startServer } from './quotes/server'
import type { Seen } from './quotes/watchFrames'

export const title = 'A market of 6,000 stocks, scrolled and sorted, while 500 pushes a second arrive'

/** The whole market in 15 seconds, and as long at a speed at which rows can be read: pixels in each frame. */
const FRAMES = 900
/**
 * Over 900 frames this makes 180,000 pixels, and the slow speed 27,000.
 */
const FAST = 200
const SLOW = 30
const SORTS = 20
/** Milliseconds from which a frame is felt. */
const LONG = 50

export async function measure({ openBrowser }: { openBrowser(): Promise<Browser> }) {
  // Any path that does not end in /rank gets false instead of an answer.
  const answerTo = (path: string, question: never) => path.endsWith('/rank') && rankAnswer(question)
  const server = await startServer(await buildPage('lists'), 500, { answerTo })
  const browser = await openBrowser()
  try {
    const { run, readMetrics } = await openPage(browser, `http://pc-valtish.localhost:${server.port}/`)
    await new Promise((resolve) => setTimeout(resolve, 3000))

    /** What the frames and the page's thread were like meanwhile. */
    async function watch<T>(what: string, action: string) {
      // The result is dropped on purpose: it belongs to the time before the action, and the call
      // after the action fetches the frames that count.
      await run('takeSeen()')
      const before = await readMetrics()
      const outcome = await run<T>(action)
      const after = await readMetrics()
      const { frames } = await run<Seen>('takeSeen()')
      // The counters run on from the start, so a figure is the difference of two readings.
      // Durations come in seconds: 4.5 s over 900 frames are 5 ms a frame.
      const spent = (name: string) => after[name]! - before[name]!
      const perFrame = (seconds: number) => (1000 * seconds) / frames.length
      return {
        outcome,
        figures: [
          { what: `${what}: frames a second`, value: (1000 * frames.length) / sum(frames) },
          {
            what: `${what}: long frames (over ${LONG} ms)`,
            value: frames.filter((time) => time > LONG).length,
          },
          { what: `${what}: longest frame, ms`, value: Math.max(...frames) },
          {
            what: `${what}: work of the page's thread, ms a frame`,
            value: perFrame(spent('TaskDuration')),
            most: LONG / 2,
          },
          { what: `${what}: styles calculated, times`, value: spent('RecalcStyleCount') },
          { what: `${what}: styles calculated, ms a frame`, value: perFrame(spent('RecalcStyleDuration')) },
          { what: `${what}: layouts, times`, value: spent('LayoutCount') },
          { what: `${what}: layouts, ms a frame`, value: perFrame(spent('LayoutDuration')) },
        ],
      }
    }

    // The action is text that the page evaluates, here scroll(900, 30), so scroll and sort must be
    // reachable there as globals. The three run one after another, as they share the page and its
    // counters.
    const reading = await watch('reading', `scroll(${FRAMES}, ${SLOW})`)
    const scrolling = await watch<{ framesWithoutRows: number; settled: number }>(
      'scrolling',
      `scroll(${FRAMES}, ${FAST})`,
    )
    const sorting = await watch<number>('sorting', `sort(${SORTS})`)
    return [
      ...reading.figures,
      ...scrolling.figures,
      { what: 'scrolling: frames that showed no rows', value: scrolling.outcome.framesWithoutRows, most: 0 },
      { what: 'scrolling: until the last rows are loaded, ms', value: scrolling.outcome.settled },
      ...sorting.figures,
      { what: 'sorting: longest until the new order is there, ms', value: sorting.outcome },
    ]
  } finally {
    // The browser goes first, so that no page is still connected when its server closes.
    await browser.close()
    server.close()
  }
}

/**
 * The frames are times in milliseconds, so their sum is the time watched, and 1000 * frames / sum
 * gives frames a second.
 */
const sum = (times: number[]) => times.reduce((all, time) => all + time, 0)
