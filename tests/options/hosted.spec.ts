import { expect, test } from '../client'

test('a page within that of another site works without the browser’s storage', async ({ page, services }) => {
  const failures: Error[] = []
  page.on('pageerror', (error) => failures.push(error))
  // As a browser does that keeps its storage from framed pages.
  await page.addInitScript(() =>
    Object.defineProperty(window, 'localStorage', {
      get() {
        throw new DOMException('Access is denied for this document.', 'SecurityError')
      },
    }),
  )
  await page.goto(`http://quelvar.localhost:${services.port}/#/optional/hk00700`)
  await expect(page.locator('.kline-chart')).toBeVisible()
  expect(failures).toEqual([])
})

test('the first page for a customer of the host has his options', async ({ login, page, services }) => {
  const authorized = page.waitForRequest((request) => !!request.headers().authorization)
  await login.logIn()
  const { authorization } = (await authorized).headers()
  await page.goto(`http://quelvar.localhost:${services.port}/?accessToken=${authorization}`)
  await page.getByLabel('相關標的股').fill('AAPL')
  await page.getByRole('option', { name: 'AAPL' }).click()
  await expect(page.getByRole('row', { name: /^AAPL\d{6}C/ })).toHaveCount(10)
})

test('the first amendment on a page that the host opens for an order is asked about', async ({
  login,
  page,
  services,
}) => {
  const account = '800022'
  const placed = await page.request.post(`http://localhost:${services.port}/practice/orders`, {
    data: { account, symbol: '00700', entrustQty: 300, entrustPrice: 51 },
  })
  const { orderId } = (await placed.json()).data
  const authorized = page.waitForRequest((request) => !!request.headers().authorization)
  await login.logIn({ account, password: 'practice1' })
  const { authorization } = (await authorized).headers()
  const host = `http://quelvar.localhost:${services.port}`
  await page.goto(`${host}/?accessToken=${authorization}#/update-order?orderId=${orderId}`)
  await expect(page.locator('.quantity-field input')).toHaveValue('300')
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByRole('dialog')).toContainText('確認訂單')
})
