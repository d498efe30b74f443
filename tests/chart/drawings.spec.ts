/*
 * Draws, moves and deletes a line on the daily chart, and checks it in a second window of the same
 * browser context. The path of the line's outline is the measure throughout: its numbers are
 * pixels from the chart's corner, so clicks are placed from the chart's box. That box has to be
 * read after the toolbar is shown, since the toolbar changes the layout.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../client'

const openDailyChart = async (page: Page) => {
  await page.goto('/#/optional/hk00700')
  await page.getByRole('tab', { name: '日', exact: true }).click()
}
const outline = (page: Page) => page.locator('.kline-chart .focus-outline .outline')

test('a trader draws a line; it goes with its bars and is there again in another window', async ({
  context,
  login,
  page,
}) => {
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  await openDailyChart(page)
  const chart = page.locator('.kline-chart')
  await expect(chart.locator('[class$=KLine]')).toBeAttached()
  await page.getByRole('button', { name: '顯示工具欄' }).click()
  await page.getByRole('button', { name: '線段', exact: true }).click()
  // The palette has made the chart lower.
  const { x, y } = (await chart.boundingBox())!
  await page.mouse.click(x + 200, y + 100)
  await page.mouse.move(x + 300, y + 150, { steps: 5 })
  await page.mouse.click(x + 300, y + 150)
  await expect(outline(page)).toHaveAttribute('d', 'M200 100L300 150')

  await page.mouse.move(x + 400, y + 200)
  await page.mouse.down()
  await page.mouse.move(x + 500, y + 200, { steps: 5 })
  await page.mouse.up()
  // As far as it was pulled, to the nearest bar.
  const ends = async () => (await outline(page).getAttribute('d'))!.match(/-?\d+/g)!.map(Number)
  // The pull goes 100 pixels to the right, so the line's start moves from 200 to about 300. The
  // margin allows for the stop at a whole bar.
  await expect.poll(async () => Math.abs((await ends())[0]! - 300)).toBeLessThan(8)

  const other = await context.newPage()
  await openDailyChart(other)
  await other.getByRole('button', { name: '顯示工具欄' }).click()
  // This window has not been pulled, so the line stands where it was drawn: it is kept by its bars
  // and not by its pixels.
  await expect(outline(other)).toHaveAttribute('d', 'M200 100L300 150')

  const tool = page.getByRole('button', { name: '線段', exact: true })
  await tool.click()
  await page.mouse.click(x + 200, y + 50)
  await page.mouse.move(x + 300, y + 70, { steps: 5 })
  await expect(outline(page).last()).toHaveAttribute('d', 'M200 50L300 70')
  // The first Escape drops the half-drawn line but keeps the tool in hand, and the second puts the
  // tool away.
  await page.keyboard.press('Escape')
  await expect(outline(page).last()).not.toHaveAttribute('d')
  await expect(tool).toHaveClass(/icon--hover/)
  await page.keyboard.press('Escape')
  await expect(tool).not.toHaveClass(/icon--hover/)

  const [startX, startY, endX, endY] = await ends()
  // The middle of the line is sure to be on it: with ends at 300,100 and 400,150 that is 350,125.
  // The click selects the line for the Delete key.
  await page.mouse.click(x + (startX! + endX!) / 2, y + (startY! + endY!) / 2)
  await page.keyboard.press('Delete')
  await expect(outline(page)).toHaveCount(0)
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // Escape can also leave a stock's page, so the presses above must have been used up by the
  // drawing.
  await expect(page).toHaveURL(/optional\/hk00700$/)
})
