/*
 * Measures an option chain with all its expiries open, scrolled once slowly and once fast while
 * pushes arrive. It runs against the practice server, so the page has to be logged in and the
 * chain opened before the pushes are turned on. Steps in the page are functions sent over as text,
 * and see bridges the moments when the page is still loading. At the end the server's list of
 * topics is compared with the rows in view.
 */
import type { Browser } from 'puppeteer-core'
import { createPractice } from '../practice/server'
import * as actions from './options/actions'
import { openPage } from './quotes/openPage'
import { logIn } from './stock/actions'

export const title = 'An option chain with every expiry open, scrolled while 500 pushes a second arrive'

/** The whole chain in 15 seconds, and in four. */
const FRAMES = 900
const FAST_FRAMES = 240
/** Milliseconds from which a frame is felt. */
const LONG = 50

export async function measure({ openBrowser }: { openBrowser(): Promise<Browser> }) {
  const practice = await createPractice({ port: 0, deliver() {} })
  const pushes = `http://localhost:${practice.port}/practice/push`
  const browser = await openBrowser()
  try {
    const { run, pageTools, readMetrics } = await openPage(
      browser,
      `http://pc-valtish.localhost:${practice.port}/`,
    )
    // The function's source is put in brackets and called with its arguments as JSON, as in
    // (source)("usQQQ"). It can therefore use nothing from its own module, and the arguments must
    // survive JSON.
    const act = <T>(action: (...args: never[]) => T, ...args: unknown[]) =>
      run<Awaited<T>>(`(${action})(${args.map((arg) => JSON.stringify(arg)).join()})`)
    const wait = (seconds: number) => new Promise((resolve) => setTimeout(resolve, 1000 * seconds))
    /** The page may be on its way to another one, which ends what is asked of it. */
    const see = async (selector: string) => {
      // A page that is being replaced makes the evaluation fail; that counts as not there yet, and
      // it is asked again after 0.2 s.
      while (!(await run(`!!document.querySelector('${selector}')`).catch(() => false))) await wait(0.2)
    }
    // A fixed size keeps the number of rows in view, and with it the work, the same from run to
    // run.
    await pageTools.send('Emulation.setDeviceMetricsOverride', {
      width: 1600,
      height: 1000,
      deviceScaleFactor: 1,
      mobile: false,
    })
    await see('[role=tabpanel] input')
    await act(logIn, '800001', 'practice1')
    await see('.watch-list-table .row')
    const contracts = await act(actions.openAll, 'usQQQ')
    // Only now do the pushes start at this rate, when the chain is fully open, so opening it is
    // not slowed by them.
    await fetch(pushes, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ rate: 500 }),
    })

    async function watch(what: string, frames: number) {
      await wait(1)
      const before = await readMetrics()
      const { times, empty } = await act(actions.scroll, frames)
      const after = await readMetrics()
      // There is one time fewer than there are positions: 900 frames mean 901 positions and 900
      // times between them.
      const perFrame = (name: string) => (1000 * (after[name]! - before[name]!)) / times.length
      return [
        { what: `${what}: long frames (over ${LONG} ms)`, value: times.filter((time) => time > LONG).length },
        { what: `${what}: longest frame, ms`, value: Math.max(...times) },
        {
          what: `${what}: work of the page's thread, ms a frame`,
          value: perFrame('TaskDuration'),
          most: LONG / 2,
        },
        { what: `${what}: of it scripts, ms a frame`, value: perFrame('ScriptDuration') },
        {
          what: `${what}: of it styles and layout, ms a frame`,
          value: perFrame('RecalcStyleDuration') + perFrame('LayoutDuration'),
        },
        { what: `${what}: frames that showed no contract`, value: empty, most: 0 },
      ]
    }
    // The elements are awaited in turn, so the fast scroll begins after the slow one is done, and
    // from the top again.
    const figures = [...(await watch('scrolling', FRAMES)), ...(await watch('fast', FAST_FRAMES))]

    await wait(1.5)
    const { data } = (await (await fetch(pushes)).json()) as { data: { topics: string[] } }
    // The page also holds topics of other kinds; only those of option contracts are counted. The
    // chain must not move between this and countInView, or the two numbers would speak of
    // different rows.
    const held = data.topics.filter((topic) => topic.includes('.usoption.')).length
    return [
      { what: 'contracts in the chain', value: contracts },
      ...figures,
      {
        what: 'contracts pushed beyond those in view',
        value: held - (await act(actions.countInView)),
        most: 0,
      },
    ]
  } finally {
    await browser.close()
    await practice.close()
  }
}
