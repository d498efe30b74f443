import type { Page } from '@playwright/test'
import { expect, test } from './client'
import { dialogsAndMenus, go, journeys, USER } from './screens'

const CALL = /^[^?]*\/(lumo-desk|[a-z]+-[a-z]+)(-[a-z]+)*\/api\//

/** Each call fails once, whenever it comes. A call is told by how its address ends. */
async function failOnce(page: Page) {
  const failed = new Set<string>()
  let spared: string[] = []
  await page.route(CALL, (route) => {
    const { pathname } = new URL(route.request().url())
    if (failed.has(pathname) || spared.some((call) => pathname.endsWith(call))) return route.fallback()
    failed.add(pathname)
    return route.abort()
  })
  return {
    has: (call: string) => [...failed].some((path) => path.endsWith(call)),
    /** All but these will fail once more. */
    begin(but: string[]) {
      failed.clear()
      spared = but
    },
  }
}

/** Texts, and what can be done with the controls. */
const read = (page: Page, area: string) =>
  page.locator(area).evaluate((root: HTMLElement) => {
    const controls = [...root.querySelectorAll<HTMLInputElement>('button, input, textarea')]
    const look = ({ textContent, value, disabled }: HTMLInputElement) => `${textContent || value} ${disabled}`
    return [document.title, root.innerText, ...controls.map(look)].join('\n')
  })

for (const [journey, { stock, screens }] of Object.entries({ ...journeys, ...dialogsAndMenus }))
  test(`a moment without the services leaves nothing behind: ${journey}`, async ({
    login,
    page,
    services,
  }) => {
    test.slow() // two windows on a busy machine
    const tell = (path: string, method: string, data: object) =>
      page.request.fetch(`http://localhost:${services.port}/practice/${path}`, { method, data })
    await tell('clock', 'POST', { stands: true })
    await tell('faults', 'PUT', { faults: [{ path: '/ws', kind: 'refuse' }] })
    await login.logIn(USER)
    await expect(page).toHaveURL(/optionalStock$/)

    const troubled = await page.context().newPage()
    const failures = await failOnce(troubled)
    await troubled.goto('/#/quote/optionalStock')
    await expect(troubled.locator('.screen')).toBeVisible()
    const both = [page, troubled]
    const compare = async (name: string, area: string) => {
      let [text, truth] = ['', '']
      const isWell = async () => (text = await read(troubled, area)) === (truth = await read(page, area))
      await expect
        .poll(isWell, { timeout: 20_000 })
        .toBe(true)
        .catch(() => {})
      expect.soft(text, name).toBe(truth)
    }

    if (stock) {
      await Promise.all(both.map(go(`#/optional/${stock}`)))
      for (const one of both) await expect(one.locator('.stock-detail')).toContainText(stock.slice(2))
      await compare(stock, '.stock-detail')
    }
    for (const [name, { calls, open, leave, area, byHand = [] }] of Object.entries(screens)) {
      failures.begin(byHand)
      await Promise.all(both.map(open))
      await expect.soft.poll(() => calls.filter(failures.has), name).toEqual(calls)
      await compare(name, area)
      await Promise.all(both.map(leave))
    }
    await tell('faults', 'PUT', { faults: [] })
  })
