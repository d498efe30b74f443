/*
 * Works the chart with the mouse: a click on a trade mark, zoom by wheel, a pull to older bars and
 * a click on a bar. The first label of the time axis tells how far back the chart reaches, and its
 * value at the start is what the later steps are measured against.
 */
import { expect, test } from '../client'

test('a trader looks up a trade of his, zooms out, pulls the chart to last year and reads a bar there', async ({
  login,
  page,
}) => {
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  await page.goto('/?new-window#/gallery')
  const chart = page.locator('#Chart .kline-chart')
  const oldest = chart.locator('[class$=scaleX] text').first()
  await expect(oldest).toHaveText(/^\d{4}-\d\d-\d\d$/)
  const start = await oldest.textContent()
  await chart.scrollIntoViewIfNeeded()

  await chart.locator('[class$=Line_BKLT_2] text').last().click()
  const details = page.getByRole('dialog').filter({ visible: true })
  await expect(details).toContainText('合计')
  await details.getByRole('button').first().click()
  await expect(details).toBeHidden()

  const { x, y } = (await chart.boundingBox())!
  await page.mouse.move(x + 200, y + 100)
  for (let i = 0; i < 10; i++) await page.mouse.wheel(0, 10) // as a trackpad does
  await expect(oldest).not.toHaveText(start!)

  const lastYear = `${Number(start!.slice(0, 4)) - 1}`
  // One pull of 200 pixels may not reach far enough, and older bars may still be loading, so it is
  // repeated until the first label falls in the year before.
  await expect(async () => {
    await page.mouse.move(x + 100, y + 100)
    await page.mouse.down()
    await page.mouse.move(x + 300, y + 100, { steps: 20 })
    await page.mouse.up()
    expect(await oldest.textContent()).toContain(lastYear)
  }).toPass()

  await expect(chart.locator('.detail-box')).toBeHidden()
  await page.mouse.click(x + 100, y + 100)
  const day = chart.locator('.detail-box dt').first()
  // Dates written year first sort as text in order of time: 2024-11-05 comes before 2025-03-01.
  await expect.poll(async () => (await day.textContent())! < start!).toBe(true)
})
