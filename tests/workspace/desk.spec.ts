import type { Locator, Page } from '@playwright/test'
import { expect, keepSettings, ofUser, openDesk, test } from '../client'

const USER = { account: '800024', password: 'practice1' }

const [BUY, SELL] = ['F8', 'F9']
const keys = [
  { label: 'fast trade', val: 'space', eventName: 'SHORTCUT_FAST_TRADE' },
  { label: 'buy', val: 'f8', eventName: 'SHORTCUT_TRADE_ACTION', params: { action: 'submit', type: 'buy' } },
  {
    label: 'sell',
    val: 'f9',
    eventName: 'SHORTCUT_TRADE_ACTION',
    params: { action: 'submit', type: 'sell' },
  },
]

/** What the broker has answered: until then a ticket takes no further order. */
function watchOrders(page: Page) {
  const orders: string[] = []
  page.on('requestfinished', (request) => {
    if (!request.url().includes('stock-order-create')) return
    const { symbol, entrustSide, entrustQty } = request.postDataJSON()
    orders.push([entrustSide, entrustQty, symbol].join(' '))
  })
  return orders
}

test.beforeEach(async ({ login, page }) => {
  const settings = { shortcutKeyList: keys, settings_trade: { submitOrderConfirm: false } }
  await keepSettings(page, ofUser(settings, USER))
  await login.logIn(USER)
  await openDesk(page)
  await expect(stockOf(page.locator('.stock-trade'))).toContainText('00700')
})

const stockOf = (ticket: Locator) => ticket.locator('.stock-field')
const quantityOf = (ticket: Locator) => ticket.locator('.quantity-field input')
const positionIn = (page: Page, code: string) => page.locator('.positions .row', { hasText: code }).first() // options on it come after it
async function setGroup(panel: Locator, name: string) {
  await panel.locator('.group-badge').click()
  const picker = panel.page().locator('.group-picker').filter({ visible: true })
  await picker.getByRole('button', { name, exact: true }).click()
  await panel.page().keyboard.press('Escape')
  await expect(picker).toHaveCount(0)
}
const watched = (page: Page, code: string) =>
  page.locator('.optional-stock-bar').getByText(code, { exact: true }).first()

test('a ticket orders the stock that its head names, however late the quotes are', async ({ page }) => {
  const orders = watchOrders(page)
  const ticket = page.locator('.stock-trade')
  await expect(quantityOf(ticket)).toHaveValue('100')
  let quotes = Promise.resolve()
  await page.route('**/quotes-dataservice-app/**', async (route) => {
    await quotes
    await route.continue()
  })
  /** Chooses a stock, and is quicker than its quote. */
  async function chooseAndPress(choose: () => Promise<unknown>) {
    let letGo = () => {}
    quotes = new Promise((resolve) => (letGo = resolve))
    await choose()
    await ticket.getByRole('button', { name: '買入', exact: true }).click({ force: true })
    for (const key of [BUY, SELL]) await page.keyboard.press(key)
    letGo()
  }

  await chooseAndPress(() => watched(page, 'SPY').click())
  await expect(quantityOf(ticket)).toHaveValue('1')
  await page.keyboard.press(BUY)
  await expect.poll(() => orders).toEqual(['B 1 SPY'])

  // It might be an index.
  await chooseAndPress(() => page.goto('/#/trade?stock=usDIA'))
  await expect(stockOf(ticket)).toContainText('DIA')
  await expect(quantityOf(ticket)).toHaveValue('1')
  await page.keyboard.press(BUY)
  await expect.poll(() => orders).toEqual(['B 1 SPY', 'B 1 DIA'])

  await chooseAndPress(() => positionIn(page, '600519').getByRole('button', { name: '交易' }).click())
  await expect(quantityOf(ticket)).toHaveValue(/00$/)
  await page.keyboard.press(SELL)
  await expect.poll(() => orders.slice(2)).toEqual([expect.stringMatching(/^S \d+00 600519$/)])

  // Whoever doesn't want to wait looks for another one.
  await chooseAndPress(async () => {
    await page.goto('/#/trade?stock=usQQQ')
    await stockOf(ticket).click()
    await page.keyboard.type('00005')
    await expect(page.getByRole('option').first()).toContainText('00005')
    await page.keyboard.press('Enter')
  })
  await expect(stockOf(ticket)).toContainText('00005')
  await expect(quantityOf(ticket)).toHaveValue(/00$/)
  await page.keyboard.press(BUY)
  await expect.poll(() => orders.slice(3)).toEqual([expect.stringMatching(/^B \d+00 00005$/)])
})

test('who trades a position begins at the price of now, also of the stock that the ticket has had for days', async ({
  page,
  services,
}) => {
  const setClock = (time: string) =>
    page.request.post(`http://localhost:${services.port}/practice/clock`, { data: { time, stands: true } })
  const ticket = page.locator('.stock-trade')
  const price = ticket.locator('.mq-price input')
  const trade = async (code: string) => {
    await positionIn(page, code).getByRole('button', { name: '交易' }).click()
    await expect(stockOf(ticket)).toContainText(code)
    await expect(price).toHaveValue(/\d/)
  }
  await setClock('2027-01-04T02:00Z')
  await trade('600519')
  const old = await price.inputValue()
  const newest = ticket.locator('.stock-header')
  const before = await newest.textContent()
  await setClock('2027-01-14T02:00Z')
  await expect(newest).not.toHaveText(before!)

  await trade('600519')
  await expect(price).not.toHaveValue(old)
  const again = await price.inputValue()
  await trade('00700')
  await trade('600519')
  await expect(price).toHaveValue(again)
})

test('the marked ticket has the hot keys', async ({ page }) => {
  const orders = watchOrders(page)
  const tickets = page.locator('.panel-frame').filter({ has: page.locator('.stock-trade') })
  const [first, second] = [tickets.nth(0), tickets.nth(1)]
  await expect(quantityOf(first)).toHaveValue('100')
  const opening = page.waitForEvent('popup')
  await page.getByRole('button', { name: '工具箱' }).click()
  const toolBox = await opening
  await toolBox.getByRole('tab', { name: '交易' }).click()
  await toolBox.getByRole('button', { name: '交易' }).click()

  // One just added.
  await expect(second).toHaveClass(/active/)
  await expect(quantityOf(second)).toHaveValue('100')
  await quantityOf(second).fill('200')
  await page.keyboard.press(BUY)
  await expect.poll(() => orders).toEqual(['B 200 00700'])

  // The one for which a stock was chosen.
  await setGroup(second, '獨立')
  await watched(page, 'SPY').click()
  await expect(quantityOf(first)).toHaveValue('1')
  await expect(stockOf(second)).toContainText('00700')
  await page.keyboard.press(BUY)
  await expect.poll(() => orders).toEqual(['B 200 00700', 'B 1 SPY'])

  // The one in which he writes.
  await quantityOf(second).fill('300')
  await page.keyboard.press(BUY)
  await expect.poll(() => orders.slice(2)).toEqual(['B 300 00700'])

  // The one whose button he clicks, though a list stood open in the other.
  await first.locator('.order-fields .el-select').click()
  await expect(page.getByRole('option', { name: '限價單', exact: true })).toBeVisible()
  await second.locator('.quantity-field .plus').click()
  await page.keyboard.press(BUY)
  await expect.poll(() => orders.slice(3)).toEqual(['B 400 00700'])

  // One that another panel covers since it was touched: the first press brings it forth.
  await stockOf(first).click()
  await quantityOf(second).click()
  const list = page.locator('.panel-frame').filter({ has: page.locator('.optional-stock-bar') })
  await list.locator('.panel-head .name').dragTo(stockOf(second))
  for (const _press of [1, 2]) await page.keyboard.press(SELL)
  await expect.poll(() => orders.slice(4)).toEqual(['S 400 00700'])
})

test('what the user wants to trade arrives in a ticket, once, and other panels keep their stocks', async ({
  page,
  services,
}) => {
  const ticket = page.locator('.panel-frame').filter({ has: page.locator('.stock-trade') })
  const quote = page.locator('.panel-frame').filter({ has: page.locator('.mini-quote') })
  await setGroup(ticket, '3')
  await setGroup(quote, '獨立')
  await quote.locator('.stock-search').click()
  await page.keyboard.type('00005')
  await expect(page.getByRole('option').first()).toContainText('00005')
  await page.keyboard.press('Enter')
  await expect(quote.locator('.stock-search')).toContainText('00005')

  // A part of the position waits to be sold.
  const sale = {
    account: USER.account,
    symbol: '00700',
    entrustSide: 'S',
    entrustQty: 100,
    entrustPrice: 120,
  }
  const renewed = page.waitForResponse(async (answer) => {
    if (!answer.url().includes('query-asset-detail')) return false
    const { holdInfoList } = (await answer.json()).data
    const held = holdInfoList.find(({ symbol }: { symbol: string }) => symbol === sale.symbol)
    return Number(held.enableAmount) < Number(held.currentAmount)
  })
  await page.request.post(`http://localhost:${services.port}/practice/orders`, { data: sale })
  await expect(page.locator('.today-orders .row', { hasText: '120.000' })).toBeVisible()
  await renewed
  await positionIn(page, '00700').dblclick()
  await expect(quantityOf(ticket)).toHaveValue(/^(?!100$)[\d,]+00$/)
  await page.keyboard.press(SELL)
  await expect(page.getByText('提交成功')).toBeVisible()

  await positionIn(page, 'NVDA').click()
  const opening = page.waitForEvent('popup')
  await page.keyboard.press('Space')
  await expect(stockOf((await opening).locator('.stock-trade'))).toContainText('NVDA')
  await expect(stockOf(ticket)).toContainText('00700')

  await page.getByRole('link', { name: '多報價' }).click()
  const tile = page.locator('.quote-price-item').filter({ hasText: '00700' })
  await tile.getByRole('button', { name: 'K線' }).click()
  await page.getByRole('menuitem', { name: '報價', exact: true }).click()
  const ask = tile.locator('.order li').nth(4).locator('.ask')
  const listener = await ask.evaluateHandle((cell) => ({
    price: new Promise<string>((resolve) =>
      cell.addEventListener('dblclick', () => resolve(cell.querySelector('button')!.textContent!.trim())),
    ),
  }))
  await ask.dblclick({ position: { x: 2, y: 8 } }) // beside the price, which is a button
  await expect(page).toHaveURL(/trade$/)
  await expect(ticket.locator('.mq-price input').first()).toHaveValue(
    await listener.evaluate(({ price }) => price),
  )
  await page.reload()
  await expect(quote.locator('.stock-search')).toContainText('00005')
})
