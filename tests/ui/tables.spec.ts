import type { Locator, Page } from '@playwright/test'
import { expect, test } from '../client'

const table = (page: Page) => page.locator('#LiveTable .data-table')
const headers = (page: Page) => table(page).locator('.right [role=columnheader]')

/** Drags an element from its middle, as a hand does: after a moment, in steps. */
async function drag(page: Page, element: Locator, x: number, y: number) {
  await element.scrollIntoViewIfNeeded()
  const box = (await element.boundingBox())!
  const from = { x: box.x + box.width / 2, y: box.y + box.height / 2 }
  await page.mouse.move(from.x, from.y)
  await page.mouse.down()
  await page.waitForTimeout(150)
  await page.mouse.move(from.x + x, from.y + y, { steps: 5 })
  await page.mouse.up()
}

test('a whole market scrolls, with only the rows in view drawn', async ({ page }) => {
  await page.goto('/?pushes=0#/gallery')
  await table(page).hover()
  await page.mouse.wheel(0, 120)
  await page.mouse.wheel(0, 5)
  await expect
    .poll(() =>
      table(page)
        .locator('.scroller')
        .evaluate((one) => one.scrollTop),
    )
    .toBe(45)

  await drag(page, table(page).locator('.scrollable-y-bar'), -50, 2000)
  await expect(table(page).getByText('Company 5999')).toBeVisible()
  expect(await table(page).locator('.row').count()).toBeLessThan(30)
})

test('a push touches only the cells that it changes, and they flash', async ({ page }) => {
  await page.goto('/?pushes=100#/gallery')
  const touched = await table(page).evaluate(async (element) => {
    const columns = new Set<number>()
    const observer = new MutationObserver((records) => {
      for (const { target } of records) {
        const cell = (target as HTMLElement).closest('.cell')
        columns.add(cell ? [...element.querySelectorAll('.row .cell')].indexOf(cell) % 25 : -1)
      }
    })
    observer.observe(element.querySelector('.body')!, { subtree: true, childList: true, characterData: true })
    await new Promise((resolve) => setTimeout(resolve, 1000))
    observer.disconnect()
    return [...columns].sort((a, b) => a - b)
  })
  const changing = Array.from({ length: 25 }, (_, column) => column).filter((one) => one > 2 && one !== 5)
  expect(touched.length).toBeGreaterThan(3)
  expect(touched).toEqual(changing.slice(0, touched.length)) // those in view
  await expect(table(page).locator('.js-bling-rise, .js-bling-fall').first()).toBeVisible()

  const last = table(page).locator('.row').first().getByRole('gridcell').last()
  await expect(last).toBeEmpty()
  await last.scrollIntoViewIfNeeded()
  await expect(last).toHaveText(/\d/)
})

test('columns and rows go where the user drags them, and widths stay', async ({ page }) => {
  await page.goto('/?pushes=0#/gallery')
  await drag(page, headers(page).first(), 90, 0)
  await expect(headers(page).nth(1)).toHaveText('Price')
  await expect(headers(page).nth(1)).not.toHaveAttribute('aria-sort') // the drop was no click
  await expect(page.locator('.js-sortable-cover')).toHaveCount(0)

  await drag(page, table(page).getByText('Company 1', { exact: true }), 0, 70)
  await expect(table(page).locator('.row').nth(3)).toContainText('Company 1')

  await expect(page.locator('.js-sortable-cover')).toHaveCount(0)

  const row = table(page).locator('.row').nth(5)
  await drag(page, row.getByRole('gridcell').first(), 1, 6) // a hand that trembles
  await expect(row).toHaveClass(/selected/)

  const { x, y, height } = (await table(page).boundingBox())!
  await page.mouse.move(x + 20, y + 50)
  await page.mouse.down()
  await page.mouse.move(x + 20, y + height - 5, { steps: 5 })
  await expect
    .poll(() =>
      table(page)
        .locator('.scroller')
        .evaluate((one) => one.scrollTop),
    )
    .toBeGreaterThan(300)
  await page.mouse.up()
  await expect(page.locator('.js-sortable-cover')).toHaveCount(0)

  await drag(page, headers(page).nth(0).locator('.js-resize-handler'), 60, 0)
  await expect(headers(page).nth(0)).toHaveCSS('width', '140px')
  await page.reload()
  await expect(headers(page).nth(0)).toHaveCSS('width', '140px')

  // A hand that trembles has clicked, even if it leaves the label; one that pulls sorts nothing.
  await headers(page).nth(0).hover()
  const label = (await headers(page).nth(0).locator('.label').boundingBox())!
  for (const [from, to] of [
    [label.width - 2, label.width + 7],
    [2, 22],
  ] as const) {
    await page.mouse.move(label.x + from, label.y + 5)
    await page.mouse.down()
    await page.mouse.move(label.x + to, label.y + 5)
    await page.mouse.up()
    await expect(headers(page).nth(0)).toHaveAttribute('aria-sort', 'descending')
  }
})

test('Enter picks a row, and presses a button only for who has gone there by keyboard', async ({ page }) => {
  await page.goto('/#/gallery')
  const price = page.locator('#Orders').getByRole('columnheader', { name: 'Price' }).first()
  await price.getByRole('button').click()
  await page.keyboard.press('Enter')
  await expect(price).toHaveAttribute('aria-sort', 'descending')

  await page.keyboard.press('Shift+Tab')
  await page.keyboard.press('Enter')
  const symbol = page.locator('#Orders').getByRole('columnheader', { name: 'Symbol' }).first()
  await expect(symbol).toHaveAttribute('aria-sort', 'descending')
})

test('a scroll box asks for more at its end, also when it cannot scroll, and its bar fits what has come', async ({
  page,
}) => {
  await page.goto('/#/gallery')
  const news = page.locator('#news')
  for (const [last, part] of [
    [25, '.box'],
    [45, '.track'],
  ] as const) {
    await news.locator(part).hover()
    await page.mouse.wheel(0, 5000)
    await expect(news.getByText(`Announcement ${last}`)).toBeAttached()
    const share = await news
      .locator('.box')
      .evaluate(({ clientHeight, scrollHeight }) => clientHeight / scrollHeight)
    const bar = news.locator('.scrollable-y-bar')
    await expect.poll(async () => (await bar.boundingBox())!.height / 160).toBeCloseTo(share, 2)
  }
})
