import { expect, keepSettings, ofUser, openDesk, test } from '../client'

test('the stock that was chosen last is ordered, or none', async ({ page, login }) => {
  await keepSettings(page, ofUser({ settings_trade: { submitOrderConfirm: false } }))
  await login.logIn()
  await openDesk(page)
  let searches = Promise.resolve()
  await page.route(/quotes-search/, async (route) => {
    await searches
    await route.continue()
  })
  /** Until the result is called, no search is answered. */
  function holdSearches() {
    let letGo = () => {}
    searches = new Promise((resolve) => (letGo = resolve))
    return letGo
  }
  const sent: string[] = []
  page.on('requestfinished', (request) => {
    if (request.url().includes('stock-order-create')) sent.push(request.postDataJSON().symbol)
  })
  const ticket = page.locator('.stock-trade')
  const stock = ticket.locator('.stock-field')
  const price = ticket.locator('.mq-price input').first()
  const buy = ticket.getByRole('button', { name: '買入', exact: true })
  const linked = page.locator('.panel-frame', { hasNot: ticket }).locator('.stock-search')
  const told = (words: string) => expect(page.getByText(words).first()).toBeVisible()
  const isTaken = async (code: string) => {
    await expect(stock).toContainText(code)
    await expect(price).toHaveValue(/\d/)
  }
  await isTaken('00700')

  for (const field of [stock, linked]) {
    const look = async (code: string) => {
      await field.locator('input').click()
      await page.keyboard.type(code)
    }
    const letGo = holdSearches()
    await look('00005')
    await page.keyboard.press('Enter')
    if (field !== stock) await price.click()
    await page.keyboard.type('60')
    await page.keyboard.press('Enter')
    await page.keyboard.type('400')
    await page.locator('.mini-quote .info').click() // else that chooses its stock
    await buy.click({ force: true })
    await told('正在載入所選股票，請稍候')
    letGo()
    await isTaken('00005')
    await expect(price).toHaveValue('60')
    await expect(ticket.locator('.quantity-field input')).toHaveValue('400')

    await look('99999')
    await page.keyboard.press('Enter')
    await told('沒有找到該股票，請重新選擇')
    await buy.click({ force: true })
    await expect(stock).toHaveText('請輸入股票名稱或代碼')

    // Also the one from before is free again once it is chosen.
    await look('00005')
    await page.getByRole('option').first().click({ force: true }) // as soon as it is there
    await isTaken('00005')
    if (field === stock) await expect(price).toBeFocused()
  }
  expect(sent).toEqual([])

  // What is found too late is no longer wanted, though the ticket has the stock of the row already.
  const trade = page
    .locator('.positions .row', { hasText: '00700' })
    .first()
    .getByRole('button', { name: '交易' })
  await trade.click()
  await isTaken('00700')
  const letGo = holdSearches()
  await stock.locator('input').click()
  await page.keyboard.type('00005')
  const found = page.waitForResponse(/quotes-search/)
  await page.keyboard.press('Enter')
  await trade.click()
  letGo()
  await found
  await isTaken('00700')
  await buy.click()
  await expect.poll(() => sent).toEqual(['00700'])
  await expect(stock).toContainText('00700')

  // Nor is it when he chooses in the list what the ticket has.
  const answer = holdSearches()
  await linked.locator('input').click()
  await page.keyboard.type('00005')
  const asked = page.waitForRequest(/quotes-search/)
  const late = page.waitForResponse(/quotes-search.*00005/)
  await page.keyboard.press('Enter')
  await asked
  searches = Promise.resolve()
  await stock.locator('input').click()
  await page.keyboard.type('00700')
  await page.getByRole('option').first().click({ force: true }) // as soon as it is there
  answer()
  await late
  await isTaken('00700')
  await buy.click()
  await expect.poll(() => sent).toEqual(['00700', '00700'])
})
