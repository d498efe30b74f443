import { expect, test as base, typeTradePassword } from '../client'

/** The address at which the page of the host opens the client for a customer. */
const test = base.extend<{ hostedFor: (account: string) => Promise<string> }>({
  hostedFor: ({ login, page, services }, use) =>
    use(async (account) => {
      const authorized = page.waitForRequest((request) => !!request.headers().authorization)
      await login.logIn({ account, password: 'practice1' })
      const { authorization } = (await authorized).headers()
      await page.goto('about:blank')
      return `http://quelvar.localhost:${services.port}/?accessToken=${authorization}`
    }),
})

test('a page within that of another site works where the browser keeps its storage from it', async ({
  hostedFor,
  page,
}) => {
  const host = await hostedFor('800022')
  const failures: Error[] = []
  page.on('pageerror', (error) => failures.push(error))
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('Access is denied for this document.', 'SecurityError')
    }
    for (const name of ['localStorage', 'sessionStorage', 'BroadcastChannel'])
      Object.defineProperty(window, name, { get: refuse })
    LockManager.prototype.request = LockManager.prototype.query = async () => refuse()
  })
  await page.goto(`${host}#/optional/hk00700`)
  await expect(page.locator('.kline-chart').first()).toBeVisible()
  await page.getByRole('button', { name: '加自選' }).click()
  await expect(page.getByText('自選股添加成功')).toBeVisible()
  await expect(page.getByRole('button', { name: '買', exact: true })).toHaveCount(0)
  await page.getByRole('tab', { name: '輪證' }).click()
  await page.locator('.bottom-area').getByRole('gridcell').first().click({ button: 'right' })
  await expect(page.getByText('查看個股')).toBeVisible()
  await expect(page.getByText('交易', { exact: true })).toHaveCount(0)
  expect(failures).toEqual([])
})

test('who trades with a password buys an option of the first page, and changes it on any page that the host opens', async ({
  hostedFor,
  page,
}) => {
  const host = await hostedFor('800022')
  await page.goto(host)
  await page.getByLabel('相關標的股').fill('AAPL')
  await page.getByRole('option', { name: 'AAPL' }).click()
  const calls = page.getByRole('row', { name: /^AAPL\d{6}C/ })
  await expect(calls).toHaveCount(10)
  const option = (await calls.first().getAttribute('aria-label'))!

  const panel = page.locator('.option-trade-panel')
  const openTicket = async () => {
    await page.goto('about:blank')
    await page.goto(`${host}#/optional/usoption${option}?tradeSide=buy`)
  }
  await openTicket()
  await panel.locator('.mq-price input').fill('1')
  await panel.locator('.quantity-field input').fill('2')
  await panel.locator('footer').getByRole('button', { name: '買入' }).click()
  await page.getByRole('button', { name: '確認買入' }).click()
  const asksAlways = page.getByText('每次委托校驗交易密碼')
  await asksAlways.click()
  await asksAlways.click()
  await typeTradePassword(page)
  await expect(page.getByText('提交成功')).toBeVisible()

  await openTicket()
  await panel.getByRole('tab', { name: '今日訂單' }).click()
  const order = panel.getByRole('row', { name: option })
  await order.getByRole('button', { name: '+' }).first().click()
  await typeTradePassword(page)
  await expect(page.getByText('修改成功')).toBeVisible()
  await panel.getByRole('button', { name: '全部撤單' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '確認' }).click()
  await typeTradePassword(page)
  await expect(page.getByText('撤單成功')).toBeVisible()
})

test('the first amendment on a page that the host opens for an order is asked about', async ({
  hostedFor,
  page,
  services,
}) => {
  const account = '800022'
  const placed = await page.request.post(`http://localhost:${services.port}/practice/orders`, {
    data: { account, symbol: '00700', entrustQty: 300, entrustPrice: 51 },
  })
  const { orderId } = (await placed.json()).data
  await page.goto(`${await hostedFor(account)}#/update-order?orderId=${orderId}`)
  await expect(page.locator('.quantity-field input')).toHaveValue('300')
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByRole('dialog')).toContainText('確認訂單')
})
