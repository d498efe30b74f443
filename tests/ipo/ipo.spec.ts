/*
 * Follows one subscription to a new issue from the form to its withdrawal. The form lives in a
 * frame inside the page, while the records and the cash view belong to the page itself, so the
 * test moves between the two to see that each step arrives on the other side.
 */
import { expect, test } from '../client'

test('a user subscribes to a new issue, finds his money in it, and takes it back', async ({
  login,
  page,
}) => {
  await login.logIn({ account: '800019', password: 'practice1' })
  await page.getByRole('link', { name: 'IPO' }).click()
  // Finds a panel by its heading, which keeps buttons of the same name in other panels apart.
  const card = (name: string) =>
    page.locator('.titled-panel').filter({ has: page.getByRole('heading', { name }) })
  const records = card('認購記錄').locator('.row')

  await card('認購中').getByRole('button', { name: '認購' }).first().click()
  const form = page.frameLocator('#phoneInframe')
  await form.getByLabel('交易密碼').fill('123456')
  await expect(page.locator('.dialog-fade-enter-active')).toHaveCount(0) // a click into a frame that moves misses
  await form.getByRole('button', { name: '確認認購' }).click()
  await expect(form.getByRole('button', { name: '撤回申購' })).toBeVisible()
  await page.getByTitle('關閉').click()
  await expect(records).toContainText('已申購')

  await page.getByRole('link', { name: '我的' }).click()
  await page.getByRole('button', { name: '現金', exact: true }).click()
  // The label and its amount share a parent, hence the step up. The amount must hold a digit other
  // than zero: 0.00 would not match.
  await expect(page.getByText('港幣IPO在途').locator('..')).toContainText(/[1-9]/)

  await page.getByRole('link', { name: 'IPO' }).click()
  await records.getByRole('button', { name: '撤單' }).click()
  await login.dialog.getByRole('button', { name: '確定' }).click()
  await expect(records).toContainText('已撤銷')
  // A withdrawn subscription offers no further action.
  await expect(records.getByRole('button')).toHaveCount(0)
})
