/*
 * Checks the login window against a service that answers and against one that stays silent, then
 * the step from a login to trading in the fund account. Whole logins go through the `login`
 * fixture; the test without a server takes the controls straight from `loginWindow`.
 */
import { expect, loginWindow, test } from './client'

test('a user logs in and sees prices move', async ({ login, page }) => {
  await login.logIn()
  await expect(page).toHaveURL(/#\/quote\/optionalStock$/)

  const prices = page.locator('.quote-line .figure')
  await expect(prices.first()).toHaveText(/^\d+\.\d{3}$/)
  // The snapshot waits for a first figure, so later ones are not compared with an empty list; one
  // changed price then ends the poll.
  const before = await prices.allTextContents()
  await expect.poll(() => prices.allTextContents()).not.toEqual(before)
})

test('a wrong password says so and leaves the form as it was', async ({ login, page }) => {
  await login.logIn({ account: '800001', password: 'wrong-password' })
  await expect(page.locator('.error')).not.toBeEmpty()
  await expect(login.account).toHaveValue('800001')
  await expect(login.submit).toBeEnabled()
})

test('the form takes typing while no server answers', async ({ page, baseURL }) => {
  await page.route(/\/(lumo-desk|broker)\//, () => {}) // never answered
  await page.goto(baseURL!)
  const { account } = loginWindow(page)
  await account.fill('800001')
  await expect(account).toHaveValue('800001')
})

test('trading stays closed until the user logs in to his fund account, also in a window that opens on it', async ({
  login,
  page,
}) => {
  await login.logIn({ account: '800012', password: 'practice1' })
  await page.getByRole('link', { name: '交易' }).click()
  const reminder = page.getByRole('dialog')
  await expect(reminder).toContainText('資金賬戶登錄')
  await expect(page).toHaveURL(/optionalStock$/)

  // A changed query, unlike a changed fragment alone, makes the browser load the page anew.
  await page.goto('/?new-window#/trade')
  await expect(page).toHaveURL(/optionalStock$/)
  await reminder.getByRole('textbox').fill('practice1')
  await reminder.getByRole('button', { name: '確定' }).click()
  await expect(reminder).toBeHidden()
  await page.getByRole('link', { name: '交易' }).click()
  await expect(page).toHaveURL(/trade$/)
})
