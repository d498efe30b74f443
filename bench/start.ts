import type { Browser, Page } from 'puppeteer-core'
import { createPractice } from '../practice/server'

export const title = 'From an address to the login form, and from the login to the first live price'

const ROUNDS = 7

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
    for (let round = 0; round < ROUNDS; round++) {
      empty.push(await inFreshPage(openForm('data:text/html,<input autofocus>')))
      form.push(await inFreshPage(openForm(client)))
      price.push(await inFreshPage((page) => seeFirstPrice(page, client)))
    }
    const unit = median(empty)
    return [
      { what: 'an empty page with a field, ms', value: unit },
      { what: 'login form that takes typing, in empty pages', value: median(form) / unit },
      { what: 'first live price after the login, in empty pages', value: median(price) / unit },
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
  return timed(async () => {
    await page.keyboard.press('Enter')
    await page.waitForFunction(() =>
      /\d/.test(document.querySelector('.watch-list-table .row .right .cell')?.textContent ?? ''),
    )
  })
}

async function timed(act: () => Promise<unknown>) {
  const start = performance.now()
  await act()
  return performance.now() - start
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!
