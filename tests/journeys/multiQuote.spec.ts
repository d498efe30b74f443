/*
 * Follows one tile of the multi-quote page from its making, through a stock and a view of its own,
 * to its removal, with a reload between to show that the page brings it back.
 */
import { expect, test } from './client'

test('a trader puts a stock on a tile of its own, and finds it there again', async ({ login, page }) => {
  await login.logIn()
  await page.getByRole('link', { name: '多報價' }).click()
  const tiles = page.locator('.quote-price-item')
  await expect(tiles).toHaveCount(9)
  await expect(tiles.first().locator('.price')).toHaveText(/^\d+\.\d{3}$/)

  await page.getByTitle('添加報價').click()
  // `last()` is looked up anew at each use: the tenth tile now, and again after the reload.
  const added = tiles.last()
  await added.getByRole('combobox').fill('00005')
  await expect(page.getByRole('option').first()).toContainText('00005')
  await page.keyboard.press('Enter')
  await added.getByRole('button', { name: 'K線' }).click()
  await page.getByRole('menuitem', { name: '報價', exact: true }).click()
  await expect(added.locator('.order-levels tbody tr')).toHaveCount(10)

  await page.reload()
  await expect(added.locator('.order-levels tbody tr')).toHaveCount(10)
  await expect(added.locator('.stock-search')).toContainText('00005.HK')
  await added.getByTitle('移除').click()
  await expect(tiles).toHaveCount(9)
})
