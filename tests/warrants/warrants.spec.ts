import { expect, test } from '../client'

test('a trader goes through the bull contracts on one stock, and finds their list again after each', async ({
  login,
  page,
}) => {
  await login.logIn()
  await page.getByRole('tab', { name: '港股輪證' }).click()
  await page.getByRole('tab', { name: '牛熊分布' }).click()
  await page.getByRole('combobox').first().fill('00700')
  await expect(page.getByRole('option', { name: '00700' })).toBeVisible()
  await page.keyboard.press('Enter')
  const bulls = page.getByRole('article').filter({ hasText: '牛證(看升)' })
  await expect(bulls).not.toContainText('恒生')
  await bulls.getByRole('button', { name: '更多' }).click()

  const filter = page.locator('form').filter({ hasText: '篩選條件' })
  const names = page.getByRole('gridcell', { name: /牛$/ })
  await expect(filter).toContainText('00700')
  await expect(names.first()).toBeVisible()
  const listed = await names.count()
  await names.last().dblclick()
  await expect(page).toHaveURL(/optional\/hk5\d{4}$/)
  await page.getByText('HSTECH').click({ button: 'right' }) // opens a menu, which goes with the page
  await page.goBack()
  await expect(names).toHaveCount(listed)
  await expect(filter).toContainText('00700')

  // So he does after a look at his orders.
  await page.getByRole('link', { name: '交易' }).click()
  await expect(page).toHaveURL(/trade$/)
  await page.getByRole('link', { name: '市場' }).dblclick()
  await expect(filter).toContainText('00700')

  // On any other way it begins anew.
  await page.getByRole('tab', { name: '界內證' }).click()
  await expect(page).toHaveURL(/boundaryCard$/)
  await page.getByRole('tab', { name: '窩輪牛熊' }).click()
  await expect(page.getByRole('gridcell', { name: /[購沽]$/ })).not.toHaveCount(0)
  await expect(filter).not.toContainText('00700')
})
