/*
 * Goes through the statement that a user with real-time US quotes has to fill in, and checks with
 * a reload that it is not asked for again. The first request for its choices is made to fail, so
 * the form must recover from that by itself.
 */
import { expect, test } from '../client'

test('a user with real-time US quotes makes the statement that the exchanges want, once', async ({
  login,
  page,
  services,
}) => {
  // The choices come late.
  await page.request.post(`http://localhost:${services.port}/practice/faults`, {
    data: { path: '/lumo-desk/api/user/get-open-account-job-status', kind: 'fail', times: 1 },
  })
  await login.logIn({ account: '800016', password: 'practice1' })
  const statement = page.getByRole('dialog', { name: '美股行情聲明' })
  const submit = statement.getByRole('button', { name: '提交' })

  await statement.locator('.el-select').click()
  // The options are looked for in the whole page, as the list is not taken to lie inside the
  // dialog.
  await page.getByRole('option', { name: '受僱' }).click()
  await statement.getByText('非專業投資者').click()
  // Choosing the employed status makes the employer and the position necessary, so the button
  // stays disabled until both are filled.
  await expect(submit).toBeDisabled()
  await statement.getByLabel('任職公司').fill('Practice Ltd')
  await statement.getByLabel('職位').fill('Teacher')
  await submit.click()
  await expect(statement).toBeHidden()

  await page.reload()
  // Waiting for the list first keeps the check below from passing on a page that is still empty.
  await expect(page.locator('.watch-list-table .row').first()).toBeVisible()
  await expect(statement).toBeHidden()
})
