/*
 * Measures how three chart engines cope with the same bars, and holds ours against the other two.
 * The page is built and served once; then, for each number of bars, each engine gets a fresh
 * browser page in each round, and the median over the rounds is kept. Within a page the steps
 * build on each other: the chart is opened, scrolled, fed with prices, pointed at and closed, with
 * the heap read before, during and after.
 */
import { readFileSync } from 'node:fs'
import path from 'node:path'
import vue from '@vitejs/plugin-vue'
import type { Browser, Page } from 'puppeteer-core'
import { build, preview } from 'vite'
import type { Actions } from './chart/main'

export const title = 'Charts with 10,000 and 100,000 bars: ours, and two well-known engines'

const SIZES = [10_000, 100_000]
/**
 * Ours has to stay first: compare takes the first median as the value and names the others beside
 * it. The names travel in the page's address and must be keys of its table of engines.
 */
const ENGINES = ['ours', 'lightweight-charts', 'klinecharts']
const ROUNDS = 3
const FRAMES = 100
/** However many bars there are. */
const LIMITS: Record<string, number> = {
  'a new price each frame, ms a frame': 4,
  'memory left behind, MB': 2,
}

export async function measure({ openBrowser }: { openBrowser(): Promise<Browser> }) {
  const server = await servePage()
  const browser = await openBrowser()
  try {
    const results = []
    for (const bars of SIZES) results.push(...(await compare(browser, server.address, bars)))
    return results
  } finally {
    await browser.close()
    await server.close()
  }
}

async function servePage() {
  const folder = path.resolve('.cache/bench/chart')
  const settings = readFileSync('settings/practice.json', 'utf8')
  const withSettings = {
    name: 'settings',
    // $& puts the matched text back, so that the settings land right behind the opening tag.
    transformIndexHtml: (html: string) => html.replace('id="build-settings">', `$&${settings}`),
  }
  const common = { configFile: false as const, root: path.resolve('bench/chart'), logLevel: 'error' as const }
  const outDir = { outDir: folder, emptyOutDir: true, target: 'esnext' }
  await build({ ...common, plugins: [vue(), withSettings], build: outDir })
  // Port 0 lets the system pick a free port, so the address can only be put together once the
  // server listens.
  const server = await preview({
    ...common,
    build: outDir,
    preview: { port: 0, host: '127.0.0.1', allowedHosts: true },
  })
  const { port } = server.httpServer.address() as { port: number }
  return { address: `http://pc-valtish.localhost:${port}/`, close: () => server.close() }
}

/** The median of each figure for each engine. The engines take turns, so that a busy moment hits all. */
async function compare(browser: Browser, address: string, bars: number) {
  const figures = new Map<string, Record<string, number[]>>()
  for (let round = 0; round < ROUNDS; round++)
    for (const engine of round % 2 ? ENGINES.toReversed() : ENGINES) {
      const page = await browser.newPage()
      await page.setViewport({ width: 1300, height: 700 })
      await page.goto(`${address}?engine=${engine}&bars=${bars}`)
      for (const [what, value] of Object.entries(await measureEngine(page))) {
        const byEngine = figures.get(what) ?? {}
        figures.set(what, byEngine)
        ;(byEngine[engine] ??= []).push(value)
      }
      await page.close()
    }

  return [...figures].map(([what, byEngine]) => {
    const [ours, ...others] = ENGINES.map((engine) => median(byEngine[engine]!))
    // With ours taken off the front, others[0] belongs to ENGINES[1].
    const beside = others.map((value, i) => `${ENGINES[i + 1]} ${value.toFixed(1)}`).join(', ')
    // The limit is found by the very text that measureEngine uses as its key, so the two must be
    // changed together. A figure without an entry gets no limit.
    return { what: `${what}, ${bars} bars  [${beside}]`, value: ours, most: LIMITS[what] }
  })
}

/**
 * Three rounds give 3 >> 1 = 1, the middle one of the sorted values. Of an even number it would
 * take the upper of the two in the middle.
 */
const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!

const calm = () => new Promise((resolve) => setTimeout(resolve, 200))

async function measureEngine(page: Page) {
  const tools = await page.createCDPSession()
  // Processor time: what else the machine does counts little.
  await tools.send('Performance.enable', { timeDomain: 'threadTicks' })
  const read = async (name: string) =>
    (await tools.send('Performance.getMetrics')).metrics.find((metric) => metric.name === name)!.value
  const heap = async () => {
    // Elements and the objects that they hold on to go in turns.
    for (let i = 0; i < 3; i++) {
      await tools.send('HeapProfiler.collectGarbage')
      await calm()
    }
    return (await read('JSHeapUsedSize')) / 2 ** 20
  }
  const run = <K extends keyof Actions>(action: K, ...args: Parameters<Actions[K]>) =>
    page.evaluate(
      (action, args) =>
        (window as never as { actions: Record<string, (...args: unknown[]) => never> }).actions[action]!(
          ...args,
        ),
      action,
      args as unknown[],
    ) as Promise<Awaited<ReturnType<Actions[K]>>>
  /** Milliseconds that the page's thread works for each of the steps. */
  const work = async (steps: () => Promise<unknown>, count = FRAMES) => {
    // TaskDuration is a running total in seconds, so only the difference counts: 0.3 s more over
    // 100 frames makes 3 ms a frame.
    const before = await read('TaskDuration')
    await steps()
    return (((await read('TaskDuration')) - before) * 1000) / count
  }
  const movePointer = async () => {
    for (let i = 0; i < FRAMES; i++) await page.mouse.move(100 + i * 8, 100 + i)
  }

  // The page has made its bars while loading, so they belong to this base, and later readings show
  // what the engine adds.
  const empty = await heap()
  const open = await work(() => run('open'), 1)
  await calm()
  const scroll150 = await work(() => run('scroll', 150, FRAMES))
  const scroll1000 = await work(() => run('scroll', 1000, FRAMES))
  // The last scroll ended 99 bars short of the newest one. Prices change the newest bar, so it has
  // to be back in view before they are timed.
  await run('show', 150)
  await calm()
  const tick = await work(() => run('ticks', FRAMES))
  const burst = await run('burst', 100)
  await calm()
  await page.mouse.click(600, 200) // turns our cross-hair on
  const pointer = await work(movePointer)
  await calm()
  const held = (await heap()) - empty
  // The memory held must be read before this, and the memory left behind after it.
  await run('close')
  await calm()
  return {
    'first picture, ms': open,
    'scrolling 150 bars, ms a frame': scroll150,
    'scrolling 1,000 bars, ms a frame': scroll1000,
    'a new price each frame, ms a frame': tick,
    '100 new prices at once, ms': burst,
    'pointer move, ms': pointer,
    'memory held, MB': held,
    'memory left behind, MB': (await heap()) - empty,
  }
}
