/*
 * Checks what happens to accounts and orders when a user turns to another account, logs in or logs
 * out while pages stay open. The tests drive one or two tabs of the same browser context, so a
 * change of login in one tab has to show up in the other. To catch the moments in between, they
 * take a request out of the network as a Route kept in a promise, act while its answer is
 * outstanding, and then let it go or answer it themselves. Elsewhere they compare the account
 * shown in the bar with the orders listed or sent.
 */
import { setTimeout } from 'node:timers/promises'
import type { Page, Route } from '@playwright/test'
import { expect, keepSettings, ofUser, openDesk, test } from '../client'
import { LoginWindow } from '../loginWindow'

test('a user turns to another client, and there to an account that asks for its password', async ({
  login,
  page,
}) => {
  await login.logInByPhone('60000003')
  await login.dialog.getByText('Client 800003').click()
  await login.dialog.getByRole('button').click()
  const bar = page.locator('.person-bar')
  // The menu opens in steps: hovering the first button of the bar shows the rows, hovering a row
  // shows its entries, and only then can an entry be clicked. A name given as a string matches a
  // part of the label.
  const choose = async (row: string, entry: string) => {
    await bar.getByRole('button').first().hover()
    await bar.getByRole('button', { name: row }).hover()
    await bar.getByRole('button', { name: entry }).click()
  }

  await choose('賬戶類型', '融資賬戶(80000302)')
  await expect(bar).toContainText('80000302')
  // Turning to the other client lands on 81000301 without a password. Only its account 81000302
  // brings up the question below.
  await choose('客戶戶口', 'Client 810003')
  await expect(bar).toContainText('81000301')

  await choose('賬戶類型', '融資賬戶(81000302)')
  const question = page.getByRole('dialog', { name: '登入資金賬號' })
  const password = question.getByPlaceholder('請輸入戶口登錄密碼')
  await expect(bar.getByRole('button', { name: '退出登錄' })).toBeHidden() // it must not take the keyboard along
  // The keys go to whatever has the focus, not to a located field, so the message about the wrong
  // password also proves that the dialog took the keyboard by itself.
  await page.keyboard.type('wrong-password')
  await page.keyboard.press('Enter')
  await expect(page.locator('.el-message')).toContainText('密碼錯誤')
  // fill replaces what the field still holds, so nothing of the wrong password is left in front of
  // the right one.
  await password.fill('practice1')
  await question.getByRole('button', { name: '登錄' }).click()
  await expect(bar).toContainText('81000302')

  const other = await page.context().newPage()
  await other.goto(page.url())
  await expect(other.locator('.person-bar')).toContainText('81000302')
  await page.bringToFront()
  await bar.getByRole('button').first().hover()
  // The handler only hands over the route and nobody continues it, so the logout request stays
  // without an answer to the end of the test.
  const logout = new Promise<Route>((resolve) => page.route(/user\/logout/, resolve)) // the broker is slow
  await bar.getByRole('button', { name: '退出登錄' }).click()
  // Leaving the account must not strip the request of its authorization header.
  expect((await logout).request().headers().authorization).toBeTruthy()
  // The reload comes while the logout is still unanswered. Landing on the login shows that the
  // page does not depend on that answer to forget the user.
  await page.reload()
  await expect(page).toHaveURL(/login$/)
  // Nothing is done in the second tab after it has loaded; it has to follow the logout by itself.
  await expect(other).toHaveURL(/login$/)
})

test('two tabs, and a change of account in one of them: each order goes to the account that its ticket names', async ({
  login,
  page,
  context,
}) => {
  test.slow() // loads its pages seven times
  const user = { account: '800019', password: 'practice1' }
  // Without the confirmation a press of the buy button sends the order at once. The setting is
  // stored for this user before he logs in.
  await keepSettings(page, ofUser({ settings_trade: { submitOrderConfirm: false } }, user))
  await login.logIn(user)
  await openDesk(page)
  const other = await context.newPage()
  await other.goto(page.url())

  const buttonIn = (tab: Page) =>
    tab.locator('.stock-trade').getByRole('button', { name: '買入', exact: true })
  // The quantity 100 is the sign that the ticket has been filled in. A press before that would
  // test nothing.
  const isReady = (tab: Page) => expect(tab.locator('.stock-trade .quantity-field input')).toHaveValue('100')
  // The list is read in the first tab, even for orders sent from the second.
  const orders = page.locator('.today-orders').getByRole('row').filter({ hasText: '00700' })
  const bothShow = async (account: string) => {
    for (const tab of [page, other]) await expect(tab.locator('.person-bar .trigger')).toHaveText(account)
  }
  // The account is changed in the first tab only; the second one has to learn of it.
  const changeTo = async (account: string) => {
    const bar = page.locator('.person-bar')
    await bar.getByRole('button').first().hover()
    await bar.getByRole('button', { name: '賬戶類型' }).hover()
    await bar.getByRole('button', { name: account }).click()
  }

  // While the other tab waits for the answer to an order, a change of the account is questioned.
  const isOrder = (url: URL) => url.pathname.includes('stock-order-create')
  // The route is set on the second tab alone. It holds the order from the click until continue is
  // called, which keeps the order pending while the first tab tries to change the account.
  const sent = new Promise<Route>((resolve) => other.route(isOrder, resolve))
  await isReady(other)
  await buttonIn(other).click()
  const order = await sent
  await changeTo('融資賬戶')
  // The question appears in the first tab although the order is pending in the second. Cancelling
  // it keeps the account, so the order still belongs to the one it was made for.
  await login.dialog.getByRole('button', { name: '取消' }).click()
  await order.continue()
  await expect(other.getByText('提交成功')).toBeVisible()
  // The promise has already been resolved, so with this handler left in place a later order would
  // hang with nobody to continue it.
  await other.unroute(isOrder)

  // On a slow line both tabs still show the account before. The presses come from the pages themselves, and so past the
  // cover: from outside nothing can be done to a page that is about to come anew.
  for (const tab of [page, other])
    await buttonIn(tab).evaluate((button: HTMLElement) => {
      // This runs in the browser. It looks every 20 ms whether the stored login has changed and
      // presses the button 500 ms after that. As the new page is held back for 1500 ms, the press
      // falls into the old page, which still shows the former account.
      const login = () => localStorage.getItem('settings.login')
      const former = login()
      const timer = window.setInterval(() => {
        if (login() === former) return
        clearInterval(timer)
        window.setTimeout(() => button.click(), 500)
      }, 20)
    })
  const { pathname } = new URL(page.url())
  // Only the path is compared, so the document itself is slowed down whatever follows the # in its
  // address, while requests to other paths pass at full speed.
  const isPage = (url: URL) => url.pathname === pathname
  await context.route(isPage, async (route) => {
    // This is the setTimeout of node:timers/promises, which can be awaited, unlike the
    // window.setTimeout used inside the pages above.
    await setTimeout(1500)
    await route.continue()
  })
  await changeTo('融資賬戶')
  await bothShow('80001902')
  await context.unroute(isPage)

  await isReady(other)
  await buttonIn(other).click()
  // One row means that the order just sent from the second tab is the only one in 80001902. A
  // timed press that had got through to this account would make it two.
  await expect(orders).toHaveCount(1)
  await changeTo('現金賬戶')
  await bothShow('80001901')
  // Here the one row is the order that was held back at the start. Together the two counts show
  // that the timed presses left no order in either account.
  await expect(orders).toHaveCount(1)
})

test('a login beside another one asks about the order of that, and ends its small pages', async ({
  login,
  page,
  context,
}) => {
  const user = { account: '800019', password: 'practice1' }
  await keepSettings(page, ofUser({ settings_trade: { submitOrderConfirm: false } }, user))
  const other = await context.newPage()
  // This tab is opened before anybody logs in, and its login form is used further down while the
  // first tab is at work.
  await other.goto('/')
  await login.logIn(user)
  await openDesk(page)
  // The wait begins before the click, since a popup that opens at once would otherwise be missed.
  const small = page.waitForEvent('popup')
  await page.locator('.side').getByRole('button').last().click()
  await expect(await small).toHaveURL(/settings$/)

  const isOrder = (url: URL) => url.pathname.includes('stock-order-create')
  const sent = new Promise<Route>((resolve) => page.route(isOrder, resolve))
  await expect(page.locator('.stock-trade .quantity-field input')).toHaveValue('100')
  await page.locator('.stock-trade').getByRole('button', { name: '買入', exact: true }).click()
  const order = await sent
  const second = new LoginWindow(other)
  // The order of 800019 is still unanswered in the first tab, so this login as 800021 is
  // questioned instead of going through.
  await second.logIn({ account: '800021', password: 'practice1' })
  await second.dialog.getByRole('button', { name: '取消' }).click()
  // The answer is made up here, so this order never reaches the practice services. It ends the
  // pending state in the first tab.
  await order.fulfill({ json: { code: 0, msg: '', data: null } })
  await expect(page.getByText('提交成功')).toBeVisible()

  // The form still holds what was filled in before the cancel, so pressing the button again is
  // enough. With no order pending the login goes through.
  await second.submit.click()
  for (const tab of [page, other]) await expect(tab.locator('.person-bar .trigger')).toHaveText('80002103')
  await expect.poll(async () => (await small).isClosed()).toBe(true)
})

test('what a customer has set for his orders acts for him, and for no other customer of the machine', async ({
  login,
  page,
}) => {
  test.slow() // loads its pages eight times
  const ticket = page.locator('.stock-trade')
  const sent: string[] = []
  page.on('request', (request) => {
    // Playwright gives the names of headers in lower case. Each order adds the account it was sent
    // for, so the list shows both how many orders went out and where they went.
    if (request.url().includes('stock-order-create')) sent.push(request.headers()['x-fund-account']!)
  })
  async function begin(account: string) {
    await login.logIn({ account, password: 'practice1' })
    await openDesk(page)
    // Keys and clicks that follow need a filled ticket, so each login ends by waiting for its
    // quantity.
    await expect(ticket.locator('.quantity-field input')).toHaveValue('100')
  }
  async function logOut() {
    await page.locator('.person-bar').getByRole('button').first().hover()
    await page.locator('.person-bar').getByRole('button', { name: '退出登錄' }).click()
    await expect(page).toHaveURL(/login$/)
  }

  await begin('800001')
  const opening = page.waitForEvent('popup')
  await page.locator('.side').getByRole('button').last().click()
  const settings = await opening
  await settings.getByRole('button', { name: '快捷鍵' }).click()
  // Pressing the keys inside the field is what records them as the hot key for buying.
  await settings.getByLabel('買入', { exact: true }).press('Control+b')
  await settings.getByRole('button', { name: '交易設置' }).click()
  await settings.getByText('提交訂單確認').click()
  await settings.close()
  // The press goes to the main window, which has not been loaded again since: the new key and the
  // missing confirmation must work there at once.
  await page.keyboard.press('Control+b')
  await expect.poll(() => sent).toEqual(['80000101'])
  await expect(page.getByText('提交成功')).toBeVisible() // until then he is asked whether to leave
  await logOut()

  await begin('800019')
  // For this customer the key must do nothing. The click then has to bring up the confirmation
  // that the first customer switched off, and after the cancel the count is still 1.
  await page.keyboard.press('Control+b')
  await ticket.getByRole('button', { name: '買入', exact: true }).click()
  await login.dialog.getByRole('button', { name: '取消' }).click()
  expect(sent).toHaveLength(1)
  await logOut()

  await begin('800001')
  // Nothing has been set again after this login, so the second entry for 80000101 proves that his
  // settings outlasted the other customer.
  await page.keyboard.press('Control+b')
  await expect.poll(() => sent).toEqual(['80000101', '80000101'])
})
