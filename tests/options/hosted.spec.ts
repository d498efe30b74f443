/*
 * Tests the client as a host's page opens it: with a token in the address in place of a login. The
 * `hostedFor` fixture logs in once by the login window, takes the token from a request, and
 * returns an address to which the tests append the fragment of the screen they want. What a test
 * does to the browser's storage is therefore set up after `hostedFor`, and takes effect when the
 * address is opened. The tests share one account, and the one that makes the service fail clears
 * its faults before it ends.
 */
import { expect, stepOrder, test as base, typeTradePassword } from '../client'

/** The address at which the page of the host opens the client for a customer. */
const test = base.extend<{ hostedFor: (account: string) => Promise<string> }>({
  hostedFor: ({ login, page, services }, use) =>
    use(async (account) => {
      // The wait begins before the login, so that the first request with an `authorization` header
      // cannot slip by; its value becomes the token.
      const authorized = page.waitForRequest((request) => !!request.headers().authorization)
      await login.logIn({ account, password: 'practice1' })
      const { authorization } = (await authorized).headers()
      // The page that logged in is left behind, so the host's address starts from a fresh load.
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
  // Added only now, as the login in `hostedFor` ran with its storage intact; the script runs in
  // each document loaded from here on, before the client's own code.
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('Access is denied for this document.', 'SecurityError')
    }
    // A getter that throws makes the mere mention of `localStorage` fail, not just a call of its
    // methods.
    for (const name of ['localStorage', 'sessionStorage', 'BroadcastChannel'])
      Object.defineProperty(window, name, { get: refuse })
    // Lock requests return promises, so here the refusal comes as a rejection instead of an
    // immediate throw.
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
  // Holds uncaught errors of the whole visit: one refusal that the client left unhandled would be
  // in it.
  expect(failures).toEqual([])
})

test('behind a trade password an option is bought on the first page, and changed on any that the host opens', async ({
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
    // Going to an address that differs in its fragment alone loads nothing. By way of a blank
    // page, each ticket opens in a client that has just started and keeps nothing in memory from
    // the one before.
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
  // The keyboard comes to the price also where the list was scrolled to its end.
  const list = panel.locator('.table-base .scroller').first()
  // The browser cuts 5000 down to the furthest the list can scroll.
  await list.evaluate((element) => (element.scrollLeft = 5000))
  await panel.getByRole('button', { name: '撤單', exact: true }).first().focus()
  await page.keyboard.press('Shift+Tab')
  // Shift+Tab goes back from the cancel button to the controls before it, and the list must scroll
  // to its start to show the one that has the focus.
  await expect.poll(() => list.evaluate((element) => element.scrollLeft)).toBe(0)
  await stepOrder(panel.getByRole('row', { name: option }), '+')
  await typeTradePassword(page)
  await expect(page.getByText('修改成功')).toBeVisible()
  await panel.getByRole('button', { name: '全部撤單' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '確認' }).click()
  await typeTradePassword(page)
  await expect(page.getByText('撤單成功')).toBeVisible()
})

test('the ticket is for the option that was clicked last, also where its best price has a menu', async ({
  hostedFor,
  page,
}) => {
  const columns = JSON.stringify({ value: ['卖一价', '最新价'], time: null })
  const host = await hostedFor('800022')
  // The function runs in the page, where variables of the test do not exist, so the columns are
  // handed over as an argument.
  await page.addInitScript((columns) => localStorage.setItem('settings.US_OPTION_COLUMNS', columns), columns)
  await page.goto(host)
  await page.getByLabel('相關標的股').fill('AAPL')
  await page.getByRole('option', { name: 'AAPL' }).click()
  const calls = page.getByRole('row', { name: /^AAPL\d{6}C/ })
  // `evaluateAll` takes the rows that are there and waits for none. Ten must have come before it
  // runs, which also makes sure of the four options named below.
  await expect(calls).toHaveCount(10)
  const options = await calls.evaluateAll((rows) => rows.map((row) => row.getAttribute('aria-label')!))
  const panel = page.locator('.option-trade-panel')
  const hasTicket = async (option: string, side: string) => {
    await expect(panel.getByRole('heading', { level: 2 })).toHaveText(option)
    await expect(panel.locator('footer').getByRole('button', { name: side })).toBeVisible()
  }
  const [first, second, third, fourth] = options as [string, string, string, string]
  const row = (option: string) => page.getByRole('row', { name: option })
  await row(first).click({ button: 'right' })
  await page.getByRole('menuitem', { name: '閃電賣出' }).click()
  await hasTicket(first, '賣出')
  await panel.locator('.option-head button').click()
  // The button turns a call into the put of the same expiry and strike. Only the C before the
  // closing digits is replaced: a label ending in C200000 becomes one ending in P200000.
  await hasTicket(first.replace(/C(\d+)$/, 'P$1'), '賣出')
  // A click on a row changes the option and leaves the side as it was.
  await row(first).click()
  await hasTicket(first, '賣出')

  const offer = page.getByRole('menuitem', { name: '創建買入訂單' }).last() // one before may still fade
  const askPrice = (option: string) => row(option).locator('[data-key=askPrice]')
  await askPrice(second).hover()
  await expect(offer).toBeVisible()
  // Pressed where the pointer already rests, as soon as the menu shows: the click has to choose
  // the option and must not accept the offer to buy, so the side stays 賣出.
  await page.mouse.down()
  await page.mouse.up()
  await hasTicket(second, '賣出')
  await expect(offer).toHaveCount(0)
  // Nobody can have read it yet.
  const pause = await page.addStyleTag({ content: '.pop-menu { animation-duration: 60s !important }' })
  await askPrice(third).hover()
  await expect(offer).toBeVisible()
  // `offer.click()` would wait until the menu stands still, which the slowed animation puts off. A
  // click at bare coordinates lands at once, and again may only choose the option.
  const { x, y } = (await offer.boundingBox())!
  await page.mouse.click(x + 5, y + 5)
  await hasTicket(third, '賣出')
  await pause.evaluate((style) => (style as HTMLStyleElement).remove())
  await askPrice(fourth).hover()
  // With the animation back to its usual length, this click waits for the menu to settle and does
  // accept the offer: the side turns to 買入.
  await offer.click()
  await hasTicket(fourth, '買入')

  await page.keyboard.press('Tab') // from now on he uses the keyboard alone
  await page.locator('.title-detail').getByRole('button', { name: '賣', exact: true }).press('Enter')
  await hasTicket(fourth, '賣出')
  const hasKeyboard = (field: string) => expect(panel.locator(`${field} input`)).toBeFocused()
  // Enter on the sell button has moved the focus into the ticket, to the price; Tab and Shift+Tab
  // go between it and the quantity.
  await hasKeyboard('.mq-price')
  await page.keyboard.press('Tab')
  await hasKeyboard('.quantity-field')
  await page.keyboard.press('Shift+Tab')
  await hasKeyboard('.mq-price')
})

test('nobody trades an option of the stock before beside a chain that has not come', async ({
  hostedFor,
  page,
  services,
}) => {
  await page.goto(await hostedFor('800022'))
  const underlying = page.getByLabel('相關標的股')
  await underlying.fill('AAPL')
  await page.getByRole('option', { name: 'AAPL' }).click()
  const column = page.locator('.stock-detail')
  // An `inert` element takes neither clicks nor focus, so this covers all the controls in the
  // column at once.
  const isUsable = (is: boolean) => expect(column).toHaveJSProperty('inert', !is)
  await isUsable(true)
  const setFaults = (faults: object[]) =>
    page.request.put(`http://localhost:${services.port}/practice/faults`, { data: { faults } })
  await setFaults([{ path: '/quotes-dataservice-app/api/v2/optionchain', kind: 'fail' }])
  await underlying.fill('NVDA')
  // Set up before the choice that sends the request. Awaiting it makes sure that the next check
  // sees the column after the failure, not before the request.
  const failed = page.waitForResponse((response) => response.url().includes('/optionchain'))
  await page.getByRole('option', { name: 'NVDA' }).click()
  await failed
  await isUsable(false)
  await setFaults([])
  // Nothing is clicked after the faults are gone: the client has to fetch the chain again by
  // itself.
  await isUsable(true)
  await expect(column).toContainText('NVDA')
})

test('the first amendment on a page that the host opens for an order is asked about', async ({
  hostedFor,
  page,
  services,
}) => {
  const account = '800022'
  // Placed directly at the service, so the page meets an order that it did not make and knows only
  // by the id in its address.
  const placed = await page.request.post(`http://localhost:${services.port}/practice/orders`, {
    data: { account, symbol: '00700', entrustQty: 300, entrustPrice: 51 },
  })
  const { orderId } = (await placed.json()).data
  await page.goto(`${await hostedFor(account)}#/update-order?orderId=${orderId}`)
  await expect(page.locator('.quantity-field input')).toHaveValue('300')
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByRole('dialog')).toContainText('確認訂單')
})
