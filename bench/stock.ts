/*
 * Logs in to a practice client and measures its stock page in three stages: the time to change
 * stocks at a user's pace, the memory kept after many quick changes, and the frames drawn under a
 * high push rate. The user's actions run inside the page as text, while heap and thread figures
 * come from the browser's tools. The push rate is raised only after the first two stages, so they
 * run without that load.
 */
import type { Browser } from 'puppeteer-core'
import { createPractice } from '../practice/server'
import { openPage } from './quotes/openPage'
import * as actions from './stock/actions'

export const title =
  'The page of a stock: its book and trades pushed 200 times a second, and other stocks opened'

const SECONDS = 15
/** Pushes a second of every single topic. */
const RATE = 200
const CHANGES = 200
/** So long somebody at least looks at a stock before he opens the next. */
const LOOK = 500

export async function measure({ openBrowser }: { openBrowser(): Promise<Browser> }) {
  const practice = await createPractice({ port: 0, deliver() {} })
  const origin = `http://localhost:${practice.port}`
  const setRate = (rate: number) =>
    fetch(`${origin}/practice/push`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ rate }),
    })
  const browser = await openBrowser()
  try {
    const { run, pageTools, readMetrics } = await openPage(
      browser,
      `http://pc-valtish.localhost:${practice.port}/`,
    )
    // A function in a template turns into its source, and the arguments into JSON: act('open',
    // 'hk00700') runs the text of open followed by ("hk00700"). So arguments must survive JSON,
    // and an action cannot use anything from outside its own body.
    const act = <T>(name: keyof typeof actions, ...args: unknown[]) =>
      run<T>(`(${actions[name]})(${args.map((arg) => JSON.stringify(arg)).join()})`)
    const memory = async () => {
      // Without this, garbage not yet collected would count as growth.
      await pageTools.send('HeapProfiler.collectGarbage')
      return (await pageTools.send('Runtime.getHeapUsage')).usedSize / 2 ** 20
    }

    /** The page may be on its way to another one, which ends what is asked of it. */
    const see = async (selector: string) => {
      // Gives up after 100 pauses of 200 ms, about 20 seconds.
      for (let turn = 0; turn < 100; turn++) {
        if (await run(`!!document.querySelector('${selector}')`).catch(() => false)) return
        await new Promise((resolve) => setTimeout(resolve, 200))
      }
      throw new Error(`There is no ${selector}`)
    }
    await see('[role=tabpanel] input')
    await act('logIn', '800001', 'practice1')
    await see('.watch-list-table .row')
    const ids = ['hk00005', 'hk00700', 'hk00001', 'hk00388']
    // Every stock is opened once beforehand, so what only a first opening costs stays out of the
    // figures below.
    for (const id of ids) await act('open', id)

    const waits: { shown: number; slowest: number }[] = []
    // 20 is a multiple of the four ids, so this loop ends on the last one and the next starts with
    // the first. Each opening is thus a real change; the stock already on screen would count as
    // shown at once.
    for (let turn = 0; turn < 20; turn++) {
      await new Promise((resolve) => setTimeout(resolve, LOOK))
      waits.push(await act('open', ids[turn % ids.length]))
    }

    const before = await memory()
    for (let turn = 0; turn < CHANGES; turn++) await act('open', ids[turn % ids.length])
    const after = await memory()

    const { data } = await (await fetch(`${origin}/practice/push`)).json()
    // The rate is for all topics together, so it is multiplied by those now listed: 4 topics make
    // 800 a second.
    await setRate(RATE * data.topics.length)
    const start = await readMetrics()
    const frames = await act<number[]>('watchFrames', SECONDS)
    // TaskDuration is in seconds: 3 more of them over the 15 measured are 20 % of a core.
    const end = await readMetrics()
    return [
      { what: 'frames a second', value: frames.length / SECONDS },
      { what: 'long frames (over 50 ms)', value: frames.filter((time) => time > 50).length },
      { what: 'longest frame, ms', value: Math.max(...frames) },
      {
        what: "% of one core for the page's drawing thread",
        value: (100 * (end.TaskDuration! - start.TaskDuration!)) / SECONDS,
      },
      { what: 'another stock: until all is on screen, ms', value: median(waits.map(({ shown }) => shown)) },
      {
        what: 'another stock: of that beyond its slowest request, ms',
        value: median(waits.map(({ shown, slowest }) => shown - slowest)),
        most: 34, // two frames
      },
      { what: `memory grown by ${CHANGES} changes of stock, MB`, value: after - before, most: 2 },
    ]
  } finally {
    await browser.close()
    await practice.close()
  }
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!
