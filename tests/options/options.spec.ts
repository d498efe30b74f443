import { expect, test } from '../client'

test('a trader opens the very option that he has found in the chain of a stock', async ({ login, page }) => {
  await login.logIn()
  await page.getByRole('tab', { name: '美股期權' }).click()
  await page.getByLabel('相關標的股').fill('AAPL')
  await expect(page.getByRole('option', { name: 'AAPL' })).toBeVisible()
  await page.keyboard.press('Enter')

  const expiry = page.getByRole('button', { name: /^\d{4}-\d\d-\d\d/ }).nth(2)
  await expiry.click()
  await expect(expiry).toHaveAttribute('aria-expanded', 'true')
  const day = (await expiry.textContent())!
    .match(/\d\d(\d\d)-(\d\d)-(\d\d)/)!
    .slice(1)
    .join('')
  const puts = page.getByRole('row', { name: `AAPL${day}P` })
  await expect(puts).toHaveCount(10)

  // The columns of his choice, the last one first.
  await page.getByRole('button', { name: '列表設置' }).click()
  const dialog = page.getByRole('dialog', { name: '列表設置' })
  await dialog.getByText('最新價').first().click()
  await dialog.getByText('最新價').first().click()
  for (let place = 27; place > 0; place--)
    await dialog.getByRole('listitem').filter({ hasText: '最新價' }).getByTitle('上移').click()
  await dialog.getByRole('button', { name: '完成' }).click()
  await expect(dialog).toBeHidden()

  const put = puts.nth(4)
  const code = (await put.getAttribute('aria-label'))!
  const strike = (Number(code.match(/\d+$/)![0]) / 1000).toFixed(2)
  await expect(put.getByRole('gridcell').first()).toHaveText(/^\d+\.\d{3}$/)
  await put.dblclick()
  await expect(page).toHaveURL(new RegExp(`optional/usoption${code}$`))
  await expect(page.getByText(`AAPL ${day} ${strike} Put`).first()).toBeVisible()

  // Below its chart it stands among those of the same day: a click shows another one in its place.
  await expect(page.getByRole('row', { name: code })).toHaveAttribute('aria-selected', 'true')
  const call = page.getByRole('row', { name: /^AAPL\d{6}C/ }).nth(2)
  const [, date, digits] = (await call.getAttribute('aria-label'))!.match(/(\d{6})C(\d+)/)!
  await call.getByRole('gridcell').first().click()
  await expect(
    page.getByText(`AAPL ${date} ${(Number(digits) / 1000).toFixed(2)} Call`).first(),
  ).toBeVisible()
  await expect(call).toHaveAttribute('aria-selected', 'true')

  // Back at the chain he finds the day that he had opened.
  await page.keyboard.press('Escape')
  await expect(puts).toHaveCount(10)
})
