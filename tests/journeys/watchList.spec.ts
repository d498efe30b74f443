/*
 * Runs one watch list in two windows of the same browser context. A stock deleted in the first
 * must vanish from the second, and a group added in the second must be in the first once that is
 * reloaded; there a stock is then put on top.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './client'

const rows = (page: Page) => page.locator('.watch-list-table .row')
/**
 * `exact` keeps out rows where the symbol is only part of a cell's text.
 */
const row = (page: Page, symbol: string) =>
  rows(page).filter({ has: page.getByRole('gridcell', { name: symbol, exact: true }) })

test('the watch list is the same in every window, and after a restart', async ({ login, page, context }) => {
  await login.logIn()
  await expect(rows(page)).toHaveCount(7)
  const other = await context.newPage()
  await other.goto(page.url())
  await expect(rows(other)).toHaveCount(7)

  await row(page, 'HSCEI').click()
  await page.waitForTimeout(400) // it becomes the current stock
  await page.keyboard.press('Delete')
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^(確定|OK)$/ })
    .click()
  await expect(rows(page)).toHaveCount(6)

  await other.getByTitle('添加分組').click()
  await other.getByRole('dialog').getByRole('textbox').fill('Banks')
  await other.getByRole('dialog').getByRole('button', { name: '確定' }).click()
  await expect(other.getByRole('tab', { name: 'Banks(0)' })).toBeVisible()
  // Nothing reloaded this window: its seven rows fell to six by the deletion in the other.
  await expect(rows(other)).toHaveCount(6)

  await page.reload()
  await expect(page.getByRole('tab', { name: 'Banks(0)' })).toBeVisible()
  await expect(row(page, 'HSCEI')).toHaveCount(0)
  await row(page, 'SPY').click({ button: 'right' })
  await page.getByText('置頂').click()
  await expect(rows(page).first()).toContainText('SPY')
})
