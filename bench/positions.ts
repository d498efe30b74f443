/*
 * Measures a table of positions and a list of orders that merely stand there while prices stream
 * in. After the page has loaded, the table is sorted, and for a fixed time nothing is done but
 * watching. Frames and thread counters are then turned into figures, provided that the first row
 * has changed meanwhile.
 */
import type { Browser } from 'puppeteer-core'
import { accountAnswer, POSITIONS } from './positions/account'
import { buildPage } from './quotes/buildPage'
import { openPage } from './quotes/openPage'
import { startServer } from './quotes/server'
import type { Seen } from './quotes/watchFrames'

export const title = '500 positions sorted by profit and 1,000 orders, while 500 pushes a second arrive'

const SECONDS = 20
/** Milliseconds from which a frame is felt. */
const LONG = 50

export async function measure({ openBrowser }: { openBrowser(): Promise<Browser> }) {
  const page = await buildPage('positions')
  const server = await startServer(page, 500, { answerTo: accountAnswer, stocks: POSITIONS })
  const browser = await openBrowser()
  try {
    const { run, readMetrics } = await openPage(browser, `http://pc-valtish.localhost:${server.port}/`)
    const wait = (seconds: number) => new Promise((resolve) => setTimeout(resolve, 1000 * seconds))
    await wait(3)
    // The eighth button of the header, counted from 0. A column added or removed before it would
    // sort by something else, and with fewer buttons the expression throws and ends the run.
    await run(`document.querySelectorAll('.positions .header .right button')[7].click()`)
    await wait(1)

    const firstRow = () => run<string>(`document.querySelector('.positions .row').textContent`)
    // Read in this order, and before the frames are reset, so the short time for reading falls
    // outside the frames counted.
    const [before, first] = [await readMetrics(), await firstRow()]
    await run('takeSeen()')
    await wait(SECONDS)
    const { frames } = await run<Seen>('takeSeen()')
    const after = await readMetrics()
    // A table that stands still would give splendid figures and prove nothing, so an unchanged
    // first row ends the run with an error.
    if ((await firstRow()) === first) throw new Error('No price has moved.')

    const perFrame = (name: string) => (1000 * (after[name]! - before[name]!)) / frames.length
    return [
      { what: 'frames a second', value: frames.length / SECONDS },
      { what: `long frames (over ${LONG} ms)`, value: frames.filter((time) => time > LONG).length },
      { what: 'longest frame, ms', value: Math.max(...frames) },
      { what: "work of the page's thread, ms a frame", value: perFrame('TaskDuration'), most: LONG / 2 },
      { what: 'of it scripts, ms a frame', value: perFrame('ScriptDuration') },
      {
        what: 'of it styles and layout, ms a frame',
        value: perFrame('RecalcStyleDuration') + perFrame('LayoutDuration'),
      },
    ]
  } finally {
    await browser.close()
    server.close()
  }
}
