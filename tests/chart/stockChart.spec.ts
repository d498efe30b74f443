/*
 * Opens stocks from the watch list and checks the chart page around them: periods, indicators,
 * recent stocks, news and trade marks. What the user sets in one part must not upset another, so
 * several tests go away and come back, or press Escape step by step. The tests mostly wait for
 * something the chart shows, since its data arrive after the page does.
 */
import { expect, test } from '../client'

test('a trader opens a stock from his watch list and chooses what its chart shows', async ({
  login,
  page,
}) => {
  await login.logIn()
  await page.locator('.watch-list-table').getByRole('gridcell', { name: 'SPY' }).dblclick()
  await expect(page).toHaveURL(/optional\/usSPY$/)
  const panel = page.locator('.stock-chart')
  await expect(panel.locator('.price')).toHaveText(/^\d+\.\d{3}$/)

  const bar = page.locator('.optional-stock-bar')
  const stocks = bar.locator('.list-item')
  await stocks.filter({ hasText: 'HSTECH' }).click()
  await expect(panel).toContainText('HSTECH')
  await bar.getByRole('tab', { name: '最近瀏覽' }).click()
  // The latest stock comes first, and the order counts in this check. Picking SPY from the list
  // itself must not move it to the top, or the rows would change under the pointer.
  await expect(stocks).toContainText(['HSTECH', 'SPY'])
  await stocks.last().click()
  await expect(panel).toContainText('SPY')
  await expect(stocks).toContainText(['HSTECH', 'SPY'])
  await page.keyboard.press('F6')
  await expect(bar).toBeHidden()

  await panel.getByRole('tab', { name: '日', exact: true }).click()
  await panel.getByRole('button', { name: '籌碼' }).click()
  const chips = panel.locator('.stock-chips')
  await expect(chips.locator('dd').last()).toHaveText(/^\d+\.\d\d%$/)

  await panel.getByRole('tab', { name: '月' }).click()
  // The chip distribution was opened on the daily chart and has to go away on the monthly one.
  await expect(chips).toBeHidden()
  const dates = panel.locator('.kline-chart [class$=scaleX] text')
  await expect(dates.first()).toHaveText(/^20\d\d-\d\d-\d\d$/)
  const legend = panel.locator('.kline-chart [class$=text_main]')
  await expect(legend).toContainText('MA5')
  await panel.getByRole('button', { name: 'BOLL' }).click()
  await expect(legend).toContainText('UPPER')
  await panel.getByRole('button', { name: 'KDJ' }).click()
  await expect(panel.locator('.kline-chart')).toContainText('KDJ')

  // Listening starts before the menu is used, so the request that the choice sets off can't be
  // missed.
  const unadjusted = page.waitForRequest(/kline\?.*direction=0/)
  await panel.getByRole('button', { name: '前復權' }).click()
  await page.getByRole('menuitem', { name: '不復權' }).click()
  await unadjusted

  await panel.getByRole('button', { name: '指標管理' }).click()
  const settings = page.getByRole('dialog', { name: '名額設定' })
  await settings.getByRole('button', { name: 'BOLL' }).click()
  await settings.getByLabel('計算週期').fill('30')
  await settings.getByText('LOWER', { exact: true }).click()
  // This Escape closes just the settings, with the changes kept: LOWER is gone from the legend and
  // UPPER stays. The next one leaves the stock for the list.
  await page.keyboard.press('Escape')
  await expect(legend).not.toContainText('LOWER')
  await expect(legend).toContainText('UPPER')

  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(/optionalStock$/)
})

test('in the smallest window at the largest zoom a chart still has its place', async ({ login, page }) => {
  await page.setViewportSize({ width: 852, height: 506 })
  await login.logIn()
  await page.locator('.watch-list-table').getByRole('gridcell', { name: 'SPY' }).dblclick()
  const panel = page.locator('.stock-chart')
  const boxOf = async (selector: string) => (await page.locator(selector).boundingBox())!
  for (const period of ['分時', '日']) {
    await panel.getByRole('tab', { name: period, exact: true }).click()
    await expect(panel.locator('.kline-chart [class$=scaleX]')).toBeVisible()
    expect((await boxOf('.stock-chart .kline-chart')).height).toBeGreaterThan(100)
    // The right edge of the buttons may touch that of the panel but not pass it: in a panel from 0
    // to 600, buttons at 500 may be 100 wide at most.
    const [all, buttons] = [await boxOf('.stock-chart'), await boxOf('.stock-chart .more')]
    expect(buttons.x + buttons.width).toBeLessThanOrEqual(all.x + all.width)
  }
})

test('news and announcements below a chart stay where they were', async ({ login, page }) => {
  await login.logIn()
  await expect(page.locator('.side')).toBeVisible()
  await page.goto('/#/optional/hk00700')
  const area = page.locator('.bottom-area')
  const news = area.locator('li')
  await expect(news).toHaveCount(20)
  // The wheel acts on what is under the pointer, so the pointer has to be over the news first.
  // Scrolling then brings 20 more items to the 20 already there.
  await news.first().hover()
  await page.mouse.wheel(0, 3000)
  await expect(news).toHaveCount(40)
  await expect(news.first()).not.toBeInViewport()

  // Each tab has a scroll position of its own: the announcements begin at the top, while the news
  // come back with all 40 items and as far down as before.
  await area.getByRole('tab', { name: '公告' }).click()
  await expect(news.first()).toBeInViewport()
  await area.getByRole('tab', { name: '新聞' }).click()
  await expect(news).toHaveCount(40)
  await expect(news.first()).not.toBeInViewport()
  // Another page covers the stock here, and on the way back the list must neither shrink to its
  // first 20 items nor jump to the top.
  await page.locator('.side').getByText('IPO').click()
  await expect(area).toBeHidden()
  await page.keyboard.press('Escape')
  await expect(news).toHaveCount(40)
  await expect(news.first()).not.toBeInViewport()
})

test('a trade made elsewhere stands in the chart that is open', async ({ login, page, services }) => {
  const tell = (what: string, data: object) =>
    page.request.post(`http://localhost:${services.port}/practice/${what}`, { data })
  // The clock is set before the login, so all that the page loads already goes by this time.
  await tell('clock', { time: '2026-07-08T10:00+08:00' })
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  await page.goto('/#/optional/hk00005')
  const bought = page.locator('.stock-chart svg').getByText('B', { exact: true })
  // A price shows that the panel has data. Without this wait, finding no mark would prove nothing,
  // as an empty chart has none either.
  await expect(page.locator('.stock-chart .price')).toHaveText(/\d/)
  await expect(bought).toHaveCount(0)
  // The order goes straight to the services, past the page, so the mark can appear only if the
  // open chart learns of it by itself.
  await tell('orders', { account: '800001', symbol: '00005', entrustQty: 400, entrustPrice: 175 })
  await expect(bought).toHaveCount(1)
})
