import { expect, test as base, type Locator, type Page } from '@playwright/test'
import { LoginWindow, STANDARD_USER } from './loginWindow'

interface Services {
  port: number
  /** The last message to a phone or mailbox. */
  messages: Map<string, string>
}

/** Each journey has practice services of its own: nobody else has traded there, or set a fault. */
export const test = base.extend<{ login: LoginWindow; services: Services }>({
  // eslint-disable-next-line no-empty-pattern -- Playwright reads what a fixture needs from this pattern.
  services: async ({}, use) => {
    const { createPractice } = await import(`${process.cwd()}/dist/practice/server.js`)
    const messages = new Map<string, string>()
    const deliver = (to: string, message: string) => void messages.set(to, message)
    const services = await createPractice({ port: 0, deliver })
    await use({ port: services.port, messages })
    await services.close()
  },
  baseURL: ({ services }, use) => use(`http://pc-valtish.localhost:${services.port}/`),
  login: async ({ page, context }, use) => {
    // All tests are one device: real-time quotes go to one at a time.
    const device = JSON.stringify({ value: 'journeys', time: null })
    await context.addInitScript((device) => localStorage.setItem('settings.machineId', device), device)
    await page.goto('/')
    await use(new LoginWindow(page))
  },
})

/** The code in a message to a user. */
export const codeIn = (message = '') => message.match(/\d{6}/)![0]

/** Settings that each user has for himself: those of a user of the practice services. */
export function ofUser(settings: Record<string, object>, { account } = STANDARD_USER) {
  const uuid = `852600${account.slice(1)}0`
  return Object.fromEntries(Object.entries(settings).map(([name, value]) => [`${name}-${uuid}`, value]))
}

/** In all windows from now on. */
export async function keepSettings(page: Page, settings: Record<string, object | string>) {
  await page.context().addInitScript((settings) => {
    for (const [name, setting] of Object.entries(settings)) {
      const value = typeof setting === 'string' ? setting : JSON.stringify(setting)
      localStorage.setItem(`settings.${name}`, JSON.stringify({ value, time: null }))
    }
  }, settings)
  await page.reload()
}

export async function typeTradePassword(page: Page) {
  await expect(page.locator('.cells input').first()).toBeFocused()
  await page.keyboard.type('123456')
}

/** After the login: the trade desk with 00700 in its ticket, unlocked. */
export async function openDesk(page: Page) {
  await expect(page).toHaveURL(/optionalStock$/)
  await page.goto('/#/trade?stock=hk00700')
  await page.locator('.stock-trade').getByTitle('解鎖交易').click()
  await typeTradePassword(page)
  await expect(page.locator('.cells')).toBeHidden() // until then it has the keyboard
}

/** Where a row has just taken the place of another no order is stepped. */
export async function stepOrder(row: Locator, name: '+' | '−') {
  await expect(row).toBeVisible()
  await expect(row.page().locator('.is-moving, .is-stepping')).toHaveCount(0)
  await row.getByRole('button', { name }).first().click()
}

/** As the keyboard does it: the first press, then a repeat every 33 ms. */
export async function hold(page: Page, key: string, ms: number) {
  for (const end = Date.now() + ms; Date.now() < end; await page.waitForTimeout(33))
    await page.keyboard.down(key)
  await page.keyboard.up(key)
}

export { expect }
