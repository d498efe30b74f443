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
  await page.keyboard.press('F4')
  await expect(page).toHaveURL(/optional\/hkHSI$/)
})
