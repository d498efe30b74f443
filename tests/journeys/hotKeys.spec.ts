/*
 * Checks the hot keys of the main window and the two meanings of Space: it opens the fast trade,
 * or presses a button that was reached by keyboard. The focus left by each step decides about the
 * next key.
 */
import { expect, test } from './client'

test('hot keys move through the screens of the main window, and not through the login', async ({
  login,
  page,
}) => {
  await login.account.press('F9')
  await login.account.press('Space')
  await expect(page).toHaveURL(/login$/)

  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  await page.keyboard.press('Escape')
  await page.keyboard.press('F8')
  await expect(page).toHaveURL(/optional$/)
  await page.keyboard.press('F9')
  await expect(page).toHaveURL(/trade$/)
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(/optional$/)
  await page.locator('.stock-page').getByText('HSCEI').click()
  await page.keyboard.press('F4')
  await expect(page).toHaveURL(/optional\/hkHSI$/)
})

test('Space opens the fast trade, and presses a button only for who has gone there by keyboard', async ({
  login,
  page,
  context,
}) => {
  await login.logIn()
  const settings = page.getByRole('button', { name: '設置' })
  await settings.click()
  // One step back and one forward returns to the same button, but now by keyboard. Space then
  // presses it and opens the third page, after the main window and the one from the click.
  await page.keyboard.press('Shift+Tab')
  await page.keyboard.press('Tab')
  await page.keyboard.press('Space')
  await expect.poll(() => context.pages().length).toBe(3)
  await expect(login.dialog).toBeHidden()

  await page.locator('.app-header').click()
  await settings.click()
  await page.keyboard.press('Space')
  await expect(login.dialog).toContainText('交易密碼')
  // The second click opened the fourth page. Had Space pressed the button as well, there would be
  // five.
  expect(context.pages()).toHaveLength(4)
})
