/*
 * Opens the company data of two stocks, by a button in the stock's details and by F10, and checks
 * that they belong to the stock on screen. The first stock also meets a failed load and a second
 * list with a selection of its own, neither of which may lead the dialog astray.
 */
import { expect, test } from '../client'

test('company data open from a tab and by key, and are those of the stock on screen', async ({
  login,
  page,
}) => {
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  // Changing just the hash moves to another stock without loading the page anew, so anything left
  // over from the stock before would show.
  const open = (id: string) => page.evaluate((id) => void (location.hash = `#/optional/${id}`), id)
  const detail = page.locator('.stock-detail')
  const data = page.locator('.company-data')

  await open('hk00700')
  await expect(detail).toContainText('00700')
  // A part of the program that can't be loaded takes nothing off the screen.
  await page.route(/CompanyDialog.*js$/, (route) => route.abort())
  await page.keyboard.press('F10')
  await expect(page.getByText('網絡開小差了')).toBeVisible()
  await page.unroute(/CompanyDialog.*js$/)
  // The list below the chart has a current stock of its own.
  await page.locator('.bottom-area').getByText('輪證').click()
  await expect(page.locator('.bottom-area')).toContainText('行使價')
  await detail.getByRole('tab', { name: '財務' }).click()
  await detail.getByRole('tab', { name: '數據' }).click()
  const revenue = detail.getByRole('row', { name: '總收入' }).getByRole('cell').last()
  await expect(revenue).toHaveText(/億$/)
  const told = await revenue.textContent()
  await detail.getByRole('button', { name: /^利潤表/ }).click()
  await expect(data).toContainText('00700.hk')
  const line = data.getByRole('row', { name: '總營業收入' })
  // The summary and the full statement have to agree, so the revenue read before the dialog opened
  // is looked for in it.
  await expect(line.getByRole('cell').nth(1)).toHaveText(told!)
  // The key that opens the dialog also closes it.
  await page.keyboard.press('F10')
  await expect(data).toBeHidden()

  await open('sh601915')
  await expect(detail).toContainText('601915')
  await page.keyboard.press('F10')
  await expect(data).toContainText('601915.sh')
  await data.getByRole('button', { name: '財務分析' }).click()
  await data.getByRole('button', { name: '資產負債表' }).click()
  await expect(data.getByRole('row', { name: '吸收存款' }).getByRole('cell').nth(1)).toHaveText(/億$/)
  // The column heads have to stay in sight when the table is scrolled to its end.
  await data.getByRole('row').last().scrollIntoViewIfNeeded()
  await expect(data.getByRole('columnheader').first()).toBeInViewport()
  // Half-year reports close at the end of June, which shows that the columns have changed with the
  // tab.
  await data.getByRole('tab', { name: '中報' }).click()
  await expect(data.getByRole('columnheader').nth(1)).toHaveText(/-06-30$/)
})
