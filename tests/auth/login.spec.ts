/*
 * Covers the ways into the main window: account, phone with password and SMS code, along with the
 * extra steps some users meet before they get there. The login fixture has already opened the
 * start page when a test begins, and the tests drive it through the form's helper. Codes come from
 * the messages of the test's own practice services. Where a server has to fail or stay silent, a
 * route is set before the request it is meant for.
 */
import type { Request } from '@playwright/test'
import { codeIn, expect, test } from '../client'
import { LoginWindow } from '../loginWindow'

const MAIN_WINDOW = /#\/quote\/optionalStock$/

test('a user logs in by keyboard and sees prices move', async ({ login, page }) => {
  await login.turnTo('account')
  await login.account.fill('800001')
  await page.keyboard.press('Tab')
  await page.keyboard.type('practice1')
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(MAIN_WINDOW)

  const prices = page.locator('.watch-list-table .row .right .cell')
  // Waits for a real price such as 12.345. Otherwise the snapshot below could be taken of empty
  // cells, and their first filling would pass for a price that moves.
  await expect(prices.first()).toHaveText(/^\d+\.\d{3}$/)
  const before = await prices.allTextContents()
  await expect.poll(() => prices.allTextContents()).not.toEqual(before)
})

test('after a logout the language is still there, and Enter in the field of a remembered password logs in', async ({
  login,
  page,
}) => {
  // The language is given in the address just this once. After the logout the button has to read
  // Login, so the choice must have been kept.
  await page.goto('/?langType=3')
  await login.turnTo('account')
  await page.getByText('Remember account').filter({ visible: true }).click()
  await login.logIn()
  const bar = page.locator('.person-bar')
  await bar.getByRole('button').first().hover()
  await bar.getByRole('button', { name: 'Logout' }).click()
  await expect(login.account).toHaveValue('800001')
  await expect(login.submit).toHaveText('Login')
  await page.getByRole('button', { name: 'Remembered accounts' }).filter({ visible: true }).click()
  await page.getByRole('menuitem', { name: '800001' }).click()
  await expect(login.account).toBeFocused()
  // Nothing is typed into the password field: picking the remembered account has to be enough for
  // Enter to log in.
  await login.password.press('Enter')
  await expect(page).toHaveURL(MAIN_WINDOW)
})

test('a user with a code by SMS needs no mouse once it is sent', async ({ login, page, services }) => {
  await login.turnTo('sms')
  await expect(login.phone).toBeFocused()
  await login.paste('+852 6000 0001')
  await expect(login.phone).toHaveValue('60000001')
  await login.askForCode()
  await expect(login.code).toBeFocused()
  // Puts a blank after the third digit, so 123456 is pasted as 123 456, and the field has to cope
  // with it as the phone field did with its prefix and blanks.
  await login.paste(codeIn(services.messages.get('+852 60000001')).replace(/^.../, '$& '))
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(MAIN_WINDOW)
})

test('after a logout by the server the form tells why', async ({ login, page }) => {
  await login.logIn()
  await expect(page).toHaveURL(MAIN_WINDOW)
  // The login itself went through. Only the reload asks again who the user is, and then gets this
  // refusal, whose text the form has to show.
  await page.route(/get-current-user/, (route) =>
    route.fulfill({ json: { code: 300101, msg: 'Logged in elsewhere' } }),
  )
  await page.reload()
  await expect(page.getByRole('status')).toHaveText('Logged in elsewhere')
})

test('a wrong password says so and leaves the form as it was', async ({ login }) => {
  await login.logIn({ account: '800001', password: 'wrong-password' })
  await expect(login.error).not.toBeEmpty()
  await expect(login.account).toHaveValue('800001')
  await expect(login.submit).toBeEnabled()
})

test('another account entered while a login hangs takes its place', async ({ login, page }) => {
  // A handler that does nothing leaves the request open. With times set to 1 it catches the first
  // login, and the second one reaches the services.
  await page.route(/login-phone-pwd/, () => {}, { times: 1 }) // not answered
  // The wait is set up before the login starts, so the request can't slip by unseen. Typing goes
  // on only once the first login is really under way.
  const asked = page.waitForRequest(/login-phone-pwd/)
  await login.logInByPhone('60000001')
  await asked
  await login.phone.fill('60000019')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('banner')).toContainText('80001901')
})

// The form has to come up both at the bare address and at one that asks for a page behind the
// login.
for (const route of ['', '#/trade'])
  test(`the form takes typing while no server answers, also at "${route}"`, async ({ page, baseURL }) => {
    // The login fixture is left out on purpose: it would open the page before this route is in
    // place, and the first requests would be answered.
    await page.route(/\/(lumo-desk|broker)\//, () => {}) // never answered
    await page.goto(baseURL + route)
    const { phone } = new LoginWindow(page)
    await phone.fill('60000001')
    await expect(phone).toHaveValue('60000001')
  })

test('a new machine needs the SMS code and the password, and a restart does not spare the second', async ({
  login,
  page,
  services,
}) => {
  // The first round reloads while the password is being asked for, and the second begins again
  // with the phone number. If the code alone had made the machine known, the second round would
  // not meet the dialog for new machines. It stays open after that round for the answers below.
  for (const restarts of [true, false]) {
    await login.askForCode('60000002')
    await expect(login.submit).toBeDisabled()
    await expect(page.getByText('驗證碼發送成功')).toBeVisible()
    await login.code.fill(codeIn(services.messages.get('+852 60000002')))
    await login.submit.click()
    await expect(login.dialog).toContainText('新設備登錄')
    if (restarts) await page.reload()
  }
  // A wrong password must not close the dialog, or the right one would have no field to go into.
  await login.answer('wrong-password')
  await expect(page.getByText('密碼錯誤')).toBeVisible()
  await login.answer('practice1')
  await expect(page).toHaveURL(MAIN_WINDOW)
})

test('a user of several clients logs in as one of them, by phone and password', async ({ login, page }) => {
  await login.logInByPhone('60000003')
  await login.dialog.getByText('Client 810003').click()
  await login.dialog.getByRole('button').click()
  await expect(page).toHaveURL(MAIN_WINDOW)
  await expect(page.getByRole('banner')).toContainText('81000301')
})

test('a customer of another broker finds what that one offers as soon as he has logged in', async ({
  login,
  page,
}) => {
  // Requests on behalf of the other broker are told apart by this header. They get an empty list
  // of functions, and the rest go on to the practice services through fallback. IPO has to vanish
  // from the menu without a reload.
  const isOther = (request: Request) => request.headers()['x-type'] === '68'
  await page.route(/list-broker-function/, (route) =>
    isOther(route.request())
      ? route.fulfill({ json: { code: 0, data: { function: {}, extendData: {} } } })
      : route.fallback(),
  )
  await login.logInByPhone('60000017')
  const menu = page.getByRole('link')
  await expect(menu.filter({ hasText: '交易' })).toBeVisible()
  await expect(menu.filter({ hasText: 'IPO' })).toBeHidden()
})

test('a securities account asks for its second factor until it gets it', async ({
  login,
  page,
  context,
  services,
}) => {
  const user = { account: '800005', password: 'practice1' }
  await login.logIn(user)
  await expect(login.dialog.getByRole('textbox')).toBeFocused()
  // Giving up at the second factor must not count as passing it: after the reload the same login
  // has to ask again.
  await login.dialog.getByRole('button', { name: /Close|關閉/ }).click()
  await page.reload()

  await login.logIn(user)
  await login.dialog.getByRole('tab', { name: '郵箱驗證' }).click()
  await expect(login.dialog.getByRole('textbox')).toBeFocused()
  await login.dialog.getByRole('button', { name: '獲取驗證碼' }).click()
  // The message arrives some time after the click, and codeIn throws when there is none, so the
  // test waits for it first.
  await expect.poll(() => services.messages.get('client800005@practice.example')).toBeTruthy()

  // The second tab shares its storage with the first and logs in as the standard user while the
  // first still waits for its code. The first must then finish as 800005 and not take over the
  // user it finds stored.
  const other = await context.newPage()
  await other.goto('/')
  await new LoginWindow(other).logIn()
  await expect(other).toHaveURL(MAIN_WINDOW)
  await page.bringToFront()
  await login.answer(codeIn(services.messages.get('client800005@practice.example')))
  await expect(page).toHaveURL(MAIN_WINDOW)
  await expect(page.getByText('80000501', { exact: true }), 'and not the user of the other tab').toBeVisible()
})

test('a password that the broker no longer takes is changed on the way', async ({ login, page }) => {
  // The old password is still good enough to reach the dialog, but not the main window. The user
  // has to choose a new one and log in with that.
  await login.logIn({ account: '800007', password: 'practice1' })
  await expect(login.dialog.getByPlaceholder('請輸入新密碼')).toBeFocused()
  for (const field of ['請輸入新密碼', '請再次確認新密碼'])
    await login.dialog.getByPlaceholder(field).fill('practice2')
  await login.dialog.getByRole('button', { name: '確認' }).click()
  await login.dialog.getByRole('button', { name: '重新登入' }).click()
  await expect(login.password).toBeFocused()
  await page.keyboard.type('practice2')
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(MAIN_WINDOW)
})

test('the main window shows its list while nobody tells who the user is, and its frame while no server answers', async ({
  login,
  page,
}) => {
  await login.logIn()
  const stock = page.locator('.watch-list-table .row').first()
  await expect(stock).toBeVisible()
  // These requests hang without failing, so the list must not wait for them. The broader route
  // further down then holds back the list's own data too, and only the frame can be expected.
  await page.route(/get-(public-network|broker-info|current-user)|list-broker-function/, () => {})
  await page.reload()
  await expect(stock).toBeVisible()
  await page.route(/\/(lumo-desk|broker)\//, () => {})
  await page.reload()
  await expect(page.locator('.app-header img')).toBeVisible()
})
