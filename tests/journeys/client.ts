import { test as base, type Page } from '@playwright/test'

/** The user that everything is ready for. */
export const STANDARD_USER = { account: '800001', password: 'practice1' }

/** Where the login window keeps its controls. */
export function loginWindow(page: Page) {
  const account = page.getByPlaceholder(/证券账号|證券賬號|account no/)
  const password = page.locator('input[type=password]')
  const submit = page.getByRole('button', { name: /^(登录|登入|Login)$/ })

  return {
    account,
    submit,
    async logIn(user = STANDARD_USER) {
      await account.fill(user.account)
      await password.fill(user.password)
      await submit.click()
    },
  }
}

interface Services {
  port: number
  close(): Promise<void>
}

/** Each worker has practice services of its own. */
export const test = base.extend<{ login: ReturnType<typeof loginWindow> }, { services: Services }>({
  services: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads what a fixture needs from this pattern.
    async ({}, use) => {
      const { createPractice } = await import(`${process.cwd()}/dist/practice/server.js`)
      const services: Services = await createPractice({ port: 0, deliver: () => {} })
      await use(services)
      await services.close()
    },
    { scope: 'worker' },
  ],
  baseURL: ({ services }, use) => use(`http://pc-valtish.localhost:${services.port}/`),
  login: async ({ page }, use) => {
    await page.goto('/')
    await use(loginWindow(page))
  },
})

export { expect } from '@playwright/test'
