import type { Page } from '@playwright/test'
import { expect, test } from '../client'

const rows = (page: Page) => page.locator('.watch-list-table .row')
/** Delayed quotes have a mark behind the symbol. */
const row = (page: Page, symbol: string) =>
  rows(page).filter({ has: page.getByRole('gridcell', { name: new RegExp(`^${symbol}( |$)`) }) })

test('the watch list is the same in every window, and after a restart', async ({ login, page, context }) => {
  await login.logIn({ account: '800021', password: 'practice1' })
  await expect(rows(page)).toHaveCount(7)
  const other = await context.newPage()
  await other.goto(page.url())
  await expect(rows(other)).toHaveCount(7)

  await row(page, 'HSCEI').click()
  await page.keyboard.press('Delete')
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^(確定|OK)$/ })
    .click()
  await expect(rows(page)).toHaveCount(6)
  await expect(rows(other)).toHaveCount(6)

  await other.getByTitle('添加分組').click()
  await other.getByRole('dialog').getByRole('textbox').fill('Banks')
  await other.keyboard.press('Enter')
  await expect(other.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByRole('tab', { name: 'Banks(0)' })).toBeVisible()

  await page.reload()
  await expect(page.getByRole('tab', { name: 'Banks(0)' })).toBeVisible()
  await expect(row(page, 'HSCEI')).toHaveCount(0)

  await rows(page).first().click()
  await row(other, 'SPY').click({ button: 'right' })
  await other.getByText('置頂').click()
  await expect(rows(page).first()).toContainText('SPY')
  await page.keyboard.press('Delete')
  await expect(page.getByRole('dialog')).toContainText('HSI 恆生指數') // the one clicked, not the first now
})

test('groups are named, filled from a file, moved and deleted in their dialog', async ({ login, page }) => {
  await login.logIn({ account: '800014', password: 'practice1' })
  await page.getByTitle('分組管理').click()
  const manager = page.getByRole('dialog', { name: '分組管理' })
  const groups = manager.locator('li')

  await manager.getByRole('button', { name: '添加分組' }).click()
  const naming = page.getByRole('dialog', { name: '添加分組' })
  await naming.getByRole('textbox').fill('Banks')
  await naming.getByRole('button', { name: '確定' }).click()
  const placeOfHandle = async () => (await groups.last().locator('.icon-tuodong').boundingBox())!.x
  const place = await placeOfHandle()
  await groups.filter({ hasText: 'Banks' }).click()
  await expect(manager.getByTitle('重命名')).toBeVisible()
  expect(await placeOfHandle()).toBe(place) // and no button has come under the pointer
  await manager.getByTitle('重命名').click()
  await manager.locator('li input').fill('Favourites')
  await manager.getByText('導入股票').click()
  await expect(groups.last()).toHaveText(/^Favourites\s*0/)

  const buffer = Buffer.from('\uFEFFhk00700\r\nusAAPL\r\nhk99999x')
  await manager.locator('input[type=file]').setInputFiles({ name: 'a.csv', mimeType: 'text/csv', buffer })
  await expect(page.getByText('2檔股票上傳成功1檔股票上傳失敗')).toBeVisible()
  await expect(groups.last()).toHaveText(/^Favourites\s*2/)

  const handle = (await groups.last().locator('.icon-tuodong').boundingBox())!
  await page.mouse.move(handle.x + 5, handle.y + 5)
  await page.mouse.down()
  await page.waitForTimeout(150)
  await page.mouse.move(handle.x + 5, handle.y - 300, { steps: 5 })
  const saved = page.waitForResponse(/setgroup/)
  await page.mouse.up()
  await expect(groups.first()).toHaveText(/^Favourites/)

  await saved
  await page.reload()
  await expect(page.getByRole('tab', { name: /\(\d+\)/ }).first()).toHaveText('Favourites(2)')
  await page.getByTitle('分組管理').click()
  await groups.first().click()
  await manager.getByTitle('刪除分組').click()
  await page.getByRole('dialog').last().getByRole('button', { name: '確定' }).click()
  await expect(groups).toHaveCount(4)
})

test('the stocks are shown as charts that follow their prices, and as a table again', async ({
  login,
  page,
}) => {
  await login.logIn({ account: '800004', password: 'practice1' })
  await page.getByTitle('切換為多圖').click()
  const cells = page.locator('.chart-grid li')
  await expect(cells.locator('svg')).toHaveCount(7)
  const prices = cells.locator('b')
  await expect(prices).toHaveText(Array(7).fill(/^\d+\.\d+$/))
  const before = await prices.allTextContents()
  await expect.poll(() => prices.allTextContents()).not.toEqual(before) // one alone may stand still for half a minute

  await page.keyboard.press('F2')
  await expect(page.locator('.chart-grid')).toContainText('5日')
  await expect(cells.first()).toContainText(/\d\d-\d\d/)
  await cells.first().locator('svg').dblclick()
  await expect(page).toHaveURL(/optional\/hkHSI$/)
  await page.keyboard.press('Escape')
  await expect(cells.first()).toBeVisible()
  await page.keyboard.press('F11')
  await expect(rows(page)).toHaveCount(7)
})
