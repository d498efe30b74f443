/*
 * Measures a workspace of two full tabs under a steady stream of pushes: at rest, while a panel is
 * dragged, and when the tab changes. The layouts are stored first, then one page logs in and a
 * second one opens the workspace. A script placed in that page collects frame times and watches
 * the dragged panel, and the code here empties its list before and after each stage. The script
 * must be in place before the first stage, and the drag needs the panel that startDrag picks.
 */
import type { Browser } from 'puppeteer-core'
import { createPractice } from '../practice/server'
import { openPage } from './quotes/openPage'
import { fullTab } from './workspace/fullTab'

export const title = 'A workspace of 20 panels, while 500 pushes a second arrive'

const SECONDS = 15
/**
 * Also the last distance of the drag in pixels: one move for each pixel from 4 to 240 makes 237
 * moves.
 */
const MOVES = 240
/** Pixels until a press on the head is no click any more, but a drag. */
const SLIP = 4
const CHANGES = 10
/** Milliseconds from which a frame is felt. */
const LONG = 50

export async function measure({ openBrowser }: { openBrowser(): Promise<Browser> }) {
  const practice = await createPractice({ port: 0 })
  const client = `http://pc-valtish.localhost:${practice.port}/`
  const tabs = ['default_tab', 'newTab_1']
  // Stored before anybody logs in, so that the client finds them. The first entry holds the panels
  // by tab key, the second the strip of tabs; both are built from the same keys, which is what
  // ties them together.
  practice.broker.users[0]!.layouts = [
    { type: 1, configValue: JSON.stringify(Object.fromEntries(tabs.map((key) => [key, fullTab(key)]))) },
    {
      type: 2,
      configValue: JSON.stringify(
        tabs.map((key) => ({ key, label: key, originKey: key, originLabel: key, copyNum: 0 })),
      ),
    },
  ]
  const browser = await openBrowser()
  try {
    const first = await logIn(browser, client)
    const { run, readMetrics, pageTools } = await openPage(browser, `${client}?new-window#/trade`)
    // Five columns of 360 and four rows of 235 pixels take 1800 by 940, so all 20 panels fit on
    // this screen.
    await pageTools.send('Emulation.setDeviceMetricsOverride', {
      width: 1920,
      height: 1080,
      deviceScaleFactor: 1,
      mobile: false,
    })
    await first.close() // the two would share a thread
    const wait = (seconds: number) => new Promise((resolve) => setTimeout(resolve, 1000 * seconds))
    const headers = { 'content-type': 'application/json' }
    await wait(5)
    await run(WATCH)
    // The headers are turned into JSON here and stand in the text as a literal; the body is turned
    // into JSON later, in the page.
    await run(`fetch('/practice/push', {
      method: 'POST', headers: ${JSON.stringify(headers)}, body: JSON.stringify({ rate: 500 })
    })`)
    await wait(2)

    async function watch(what: string, act: () => Promise<unknown>) {
      // Throws away the frames since the last call, which belong to no stage.
      await run('takeFrames()')
      const before = await readMetrics()
      await act()
      const after = await readMetrics()
      const frames = await run<number[]>('takeFrames()')
      // Seconds of work become milliseconds a frame: 6 s over 900 frames are about 6.7 ms.
      const work = (1000 * (after.TaskDuration! - before.TaskDuration!)) / frames.length
      // The rate is taken from the frame times themselves, since a drag has no fixed length. At
      // least one frame is needed: reduce without a first value throws on an empty list.
      return [
        { what: `${what}: frames a second`, value: (1000 * frames.length) / frames.reduce((a, b) => a + b) },
        {
          what: `${what}: long frames (over ${LONG} ms)`,
          value: frames.filter((time) => time > LONG).length,
        },
        { what: `${what}: longest frame, ms`, value: Math.max(...frames) },
        { what: `${what}: work of the page's thread, ms a frame`, value: work, most: LONG / 2 },
      ]
    }

    const resting = await watch('at rest', () => wait(SECONDS))

    // A point 5 pixels inside the name on the first panel's head. The call also tells the watching
    // script which panel to compare with the pointer.
    const head = await run<{ x: number; y: number }>('startDrag()')
    // Distances count from the starting point, not from the last move, and the pointer goes down
    // half as far as it goes right: 240 pixels across are 120 down.
    const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', by: number) =>
      pageTools.send('Input.dispatchMouseEvent', {
        type,
        x: head.x + by,
        y: head.y + by / 2,
        button: 'left',
        buttons: 1,
        clickCount: 1,
      })
    const dragging = await watch('dragging', async () => {
      await mouse('mousePressed', 0)
      // Starts at SLIP, so the very first move already makes the press a drag.
      for (let move = SLIP; move <= MOVES; move++) await mouse('mouseMoved', move)
      await mouse('mouseReleased', MOVES)
    })
    // Counts frames after whose drawing the gripped point was more than a pixel from the pointer,
    // sideways only. A frame is not judged if the pointer has moved on by then. Read before the
    // tabs change, which lets go of the panel.
    const left = await run<number>('framesLeftBehind')

    const changes: [framed: number, filled: number][] = []
    for (let change = 0; change < CHANGES; change++) {
      // Goes to place 1, then 0, and so on, so that each click leads to the other tab. The page
      // answers with two times from the same click: until 20 panels stand there, and until 20 are
      // filled.
      changes.push(await run(`changeTab(${(change + 1) % 2})`))
      // Lets the work of one change settle before the next is timed.
      await wait(1)
    }
    const longest = (part: 0 | 1) => Math.max(...changes.map((times) => times[part]))
    return [
      ...resting,
      ...dragging,
      { what: 'dragging: frames in which the panel was not at the pointer', value: left, most: 0 },
      { what: 'change of the tab, longest until its panels stand there, ms', value: longest(0) },
      { what: 'change of the tab, longest until all of them are filled, ms', value: longest(1) },
    ]
  } finally {
    await browser.close()
    await practice.close()
  }
}

async function logIn(browser: Browser, client: string) {
  const page = await browser.newPage()
  await page.goto(client)
  await page.locator('[role=tab]:last-of-type').click() // by account and password
  const form = '[role=tabpanel]:last-of-type'
  await page.locator(`${form} input:not([type=password])`).fill('800001')
  await page.locator(`${form} input[type=password]`).fill('practice1')
  await page.keyboard.press('Enter')
  // The login counts as done when the client has moved on to its quotes; only then may the second
  // page be opened.
  await page.waitForFunction(() => location.hash.startsWith('#/quote'))
  return page
}

/** Runs in the page. */
const WATCH = `
  let frames = [], last = performance.now(), pointer, panel, offset
  window.framesLeftBehind = 0
  window.takeFrames = () => frames.splice(0)
  const box = () => panel.getBoundingClientRect()
  addEventListener('pointermove', ({ clientX }) => (pointer = clientX), true)
  requestAnimationFrame(function look(time) {
    frames.push(time - last)
    last = time
    const at = pointer
    if (panel && at) setTimeout(() => {
      if (at === pointer && Math.abs(box().left + offset - at) > 1) framesLeftBehind++
    })
    requestAnimationFrame(look)
  })
  window.startDrag = () => {
    const name = document.querySelector('.panel-frame .panel-head .name')
    panel = name.closest('.panel-frame')
    const { x, y } = name.getBoundingClientRect()
    offset = x + 5 - box().left
    return { x: x + 5, y: y + 5 }
  }
  window.changeTab = async (place) => {
    panel = undefined
    const begin = performance.now()
    document.querySelectorAll('.tab-strip [role=tab]')[place].click()
    const until = async (what) => {
      do await new Promise(requestAnimationFrame)
      while (document.querySelectorAll(what).length < 20)
      await new Promise((drawn) => setTimeout(drawn))
      return performance.now() - begin
    }
    return [await until('.panel-frame'), await until('.panel-frame .fill')]
  }
`
