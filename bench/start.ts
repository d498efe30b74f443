/*
 * Times a first visit to the practice client: until the login form takes a letter, and from the
 * login to the first price. Both medians are divided by that of an almost empty page, so the
 * results depend less on the speed of the machine. One more visit adds up the scripts and style
 * sheets requested before the form had the focus. Every visit has a browser context of its own,
 * closed even when the visit fails.
 */
import type { Browser, Page } from 'puppeteer-core'
import { createPractice } from '../practice/server'

export const title = 'From an address to the login form, and from the login to the first live price'

const ROUNDS = 7
/**
 * Scripts and style sheets before the login form takes typing, as the browser unpacks them. When there are more, find
 * out what draws them in: what the form does without comes later.
 */
const MOST_FILES = 5
const MOST_KB = 600

export async function measure({ openBrowser }: { openBrowser(): Promise<Browser> }) {
  const practice = await createPractice({ port: 0 })
  const client = `http://pc-valtish.localhost:${practice.port}/`
  const browser = await openBrowser()

  /** Each round is a first visit: nothing is stored or cached. */
  async function inFreshPage<T>(act: (page: Page) => Promise<T>) {
    const context = await browser.createBrowserContext()
    const page = await context.newPage()
    try {
      return await act(page)
    } finally {
      await context.close()
    }
  }
  // Gives back a function for inFreshPage, so the making of the context and page stays outside the
  // time. The clock runs until an input has the focus and one letter has been typed.
  const openForm = (address: string) => (page: Page) =>
    timed(async () => {
      await page.goto(address, { waitUntil: 'domcontentloaded' })
      await page.waitForFunction(() => document.activeElement?.matches('input'))
      await page.keyboard.type('a')
    })

  try {
    const empty: number[] = []
    const form: number[] = []
    const price: number[] = []
    // The three kinds take turns within a round, so a slow spell of the machine does not fall on
    // one of them alone.
    for (let round = 0; round < ROUNDS; round++) {
      empty.push(await inFreshPage(openForm('data:text/html,<input autofocus>')))
      form.push(await inFreshPage(openForm(client)))
      price.push(await inFreshPage((page) => seeFirstPrice(page, client)))
    }
    const loaded = await inFreshPage((page) => readLoaded(page, client))
    const unit = median(empty)
    // With 60 ms for the empty page, a form that takes 300 ms is reported as 5.
    return [
      { what: 'an empty page with a field, ms', value: unit },
      { what: 'login form that takes typing, in empty pages', value: median(form) / unit },
      { what: 'first live price after the login, in empty pages', value: median(price) / unit },
      { what: 'files that the login form waits for', value: loaded.length, most: MOST_FILES },
      { what: 'their size, kB', value: sum(loaded) / 1000, most: MOST_KB },
    ]
  } finally {
    await browser.close()
    await practice.close()
  }
}

async function seeFirstPrice(page: Page, client: string) {
  await page.goto(client)
  await page.locator('[role=tab]:last-of-type').click() // by account and password
  const form = '[role=tabpanel]:last-of-type'
  await page.locator(`${form} input:not([type=password])`).fill('800001')
  await page.locator(`${form} input[type=password]`).fill('practice1')
  // The fields are filled before the clock starts, so only the login itself counts. A row may
  // stand there before its price does, hence the wait for a digit.
  return timed(async () => {
    await page.keyboard.press('Enter')
    await page.waitForFunction(() =>
      /\d/.test(document.querySelector('.watch-list-table .row .right .cell')?.textContent ?? ''),
    )
  })
}

/** The sizes of the files that have come when the form first has the focus. */
async function readLoaded(page: Page, client: string) {
  // Must be registered before the page is opened, since it has to listen before the page's own
  // scripts move the focus. Later changes of focus leave no mark.
  await page.evaluateOnNewDocument(() =>
    addEventListener('focusin', () => performance.mark('focus'), { once: true }),
  )
  await page.goto(client)
  // Asked again while the result is falsy, which it is until the mark exists. An empty list is
  // truthy and ends the wait too.
  const entries = await page.waitForFunction(() => {
    const [focus] = performance.getEntriesByName('focus')
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    return (
      focus &&
      files
        .filter(({ name, startTime }) => /\.(js|css)$/.test(name) && startTime < focus.startTime)
        .map(({ decodedBodySize }) => decodedBodySize)
    )
  })
  return (await entries.jsonValue()) as number[]
}

async function timed(act: () => Promise<unknown>) {
  const start = performance.now()
  await act()
  return performance.now() - start
}

const sum = (values: number[]) => values.reduce((all, one) => all + one, 0)
/**
 * toSorted leaves the caller's list as it was. Of 7 values the one at index 3 is taken; of an even
 * number, the upper of the middle two.
 */
const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!
