/*
 * Takes one user through two clients and their accounts, with a wrong and then a right password,
 * and ends with a logout seen in two tabs. Each choice is confirmed by the account number in the
 * bar before the next one is made, as the menu depends on the client in use.
 */
import { expect, test } from './client'

test('a user turns to another client, and there to an account that asks for its password', async ({
  login,
  page,
}) => {
  await login.logInByPhone('60000003')
  await login.dialog.getByText('Client 800003').click()
  await login.dialog.getByRole('button').click()
  const bar = page.locator('.person-bar')
  const choose = async (row: string, entry: string) => {
    await bar.getByRole('button').first().hover()
    // The entries of a row appear only while the pointer is on it, so both hovers must come before
    // the click.
    await bar.getByRole('button', { name: row }).hover()
    await bar.getByRole('button', { name: entry }).click()
  }

  await choose('賬戶類型', '融資賬戶(80000302)')
  await expect(bar).toContainText('80000302')
  await choose('客戶戶口', 'Client 810003')
  await expect(bar).toContainText('81000301')

  await choose('賬戶類型', '融資賬戶(81000302)')
  const question = page.getByRole('dialog', { name: '登入資金賬號' })
  const password = question.getByPlaceholder('請輸入戶口登錄密碼')
  await password.fill('wrong-password')
  await password.press('Enter')
  await expect(page.locator('.el-message')).toContainText('密碼錯誤')
  await password.fill('practice1')
  await question.getByRole('button', { name: '登錄' }).click()
  await expect(bar).toContainText('81000302')

  const other = await page.context().newPage()
  await other.goto(page.url())
  // The second tab has to take over the account from the first without a login of its own.
  await expect(other.locator('.person-bar')).toContainText('81000302')
  await page.bringToFront()
  await bar.getByRole('button').first().hover()
  await bar.getByRole('button', { name: '退出登錄' }).click()
  await expect(page).toHaveURL(/login$/)
  // Only the first tab was told to log out; this one must follow.
  await expect(other).toHaveURL(/login$/)
})
