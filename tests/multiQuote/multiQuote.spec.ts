/*
 * Tests the tiles of the multi-quote page: one added by the user must come back after a reload,
 * and news on another must lead to a stock with its price of the moment. Both tests log in first
 * and change the view of a tile through the button that names the present one. The second also
 * sets the clock of the service, to make prices move when it wants them to.
 */
import { expect, test } from '../client'

test('a trader puts a stock on a tile of its own, and finds it there again', async ({ login, page }) => {
  await login.logIn()
  await page.getByRole('link', { name: '多報價' }).click()
  const tiles = page.locator('.quote-price-item')
  await expect(tiles).toHaveCount(9)
  await expect(tiles.first().locator('.price')).toHaveText(/^\d+\.\d{3}$/)

  await page.getByTitle('添加報價').click()
  const added = tiles.last()
  await added.getByRole('combobox').fill('00005')
  await expect(page.getByRole('option').first()).toContainText('00005')
  await page.keyboard.press('Enter')
  await added.getByRole('button', { name: 'K線' }).click()
  // Listening starts before the click that causes the save, or a quick answer could be missed. The
  // layout travels as JSON text within JSON, so its quotes carry backslashes, which `String.raw`
  // keeps in the text searched for.
  const saved = page.waitForResponse(
    (response) =>
      /config-pc-home-layout/.test(response.url()) &&
      !!response
        .request()
        .postData()
        ?.includes(String.raw`activePage\":1`),
  )
  await page.getByRole('menuitem', { name: '報價', exact: true }).click()
  await expect(added.locator('.order li')).toHaveCount(10)

  // Without this wait the reload could come before the service has answered the save.
  await saved
  await page.reload()
  await expect(added.locator('.order li')).toHaveCount(10)
  await expect(added.locator('.stock-search')).toContainText('00005.HK')
  await added.getByTitle('移除').click()
  await expect(tiles).toHaveCount(9)
})

test('news on a tile lead to the stocks that they are about, and have their prices of now', async ({
  login,
  page,
  services,
}) => {
  const setClock = (time: string) =>
    page.request.post(`http://localhost:${services.port}/practice/clock`, { data: { time, stands: true } })
  await setClock('2026-07-08T10:00+08:00')
  await login.logIn()
  await page.getByRole('link', { name: '多報價' }).click()
  const tile = page.locator('.quote-price-item').first()
  await tile.getByRole('button', { name: 'K線' }).click()
  await page.getByRole('menuitem', { name: '新聞' }).click()
  const news = tile.locator('li')
  await expect(news).toHaveCount(20)
  // The wheel turns what lies under the pointer, so the pointer has to be over the news first.
  await news.first().hover()
  await page.mouse.wheel(0, 2000)
  await expect(news).toHaveCount(40)
  await news.first().getByRole('button').click()
  const stock = page.getByRole('dialog').getByRole('button', { name: '00700.HK' })
  const price = stock.locator('.price')
  await expect(price).toHaveText(/^\s*\d/)
  const before = (await price.textContent())!
  await setClock('2026-07-08T15:00+08:00')
  // A digit is awaited first, since a price that goes blank for a moment would differ from
  // `before` as well.
  await expect(price).toHaveText(/^\s*\d/)
  await expect(price).not.toHaveText(before)
  await stock.click()
  await expect(page).toHaveURL(/optional\/hk00700$/)
  await expect(page.getByRole('dialog')).toBeHidden()
})
