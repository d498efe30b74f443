import { expect, keepSettings, ofUser, stepOrder, test, typeTradePassword } from '../client'

/** Keys that act on orders have none of their own. */
const keys = {
  killOrder: 'F7',
  killLastOrder: 'F8',
  changeOrder: 'F10',
  quickChangeOrderAndCloseWindow: 'F11',
}
const shortcutKeyList = Object.entries(keys).map(([action, val]) => ({
  label: action,
  val: val.toLowerCase(),
  eventName: 'SHORTCUT_ORDER_ACTION',
  params: { action },
}))

/** The customer on another device. His orders of 00700 are too far from the market to be filled. */
const otherDevice = (port: number, account: string) => {
  const send = (data: object) =>
    fetch(`http://127.0.0.1:${port}/practice/orders`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ account, ...data }),
    })
  return {
    send,
    place: (entrustPrice: number) => send({ symbol: '00700', entrustQty: 300, entrustPrice }),
  }
}

test('what the user does to an order reaches the one that he sees', async ({ login, page, services }) => {
  const user = { account: '800003', password: 'practice1' }
  const { place, send } = otherDevice(services.port, user.account)
  await keepSettings(page, ofUser({ shortcutKeyList }, user))
  await login.logIn(user)
  await page.getByRole('link', { name: '交易' }).click()

  const dialog = login.dialog
  const orders = page.locator('.today-orders')
  const rowOf = (price: string) => orders.locator('.row', { hasText: price })
  const { data: first } = await (await place(51)).json()
  for (const price of [52, 53]) await place(price)
  await expect(rowOf('51.000')).toBeVisible()

  // The highlight stays with its order while others come and go.
  await rowOf('52.000').getByText('00700').click()
  await place(54)
  await expect(rowOf('54.000')).toBeVisible()
  await expect(rowOf('52.000')).toHaveAttribute('aria-selected', 'true')
  await page.keyboard.press(keys.killOrder)
  await expect(dialog).toContainText('52.000')
  await dialog.getByRole('button', { name: '確認' }).click()
  await typeTradePassword(page)
  await expect(rowOf('52.000')).toContainText('已撤單')

  // A step changes the order in whose row it was pressed.
  await stepOrder(rowOf('53.000'), '−')
  await expect(rowOf('52.900')).toBeVisible()

  // The dialog keeps to its order, and so does the key that cancels it from there.
  await rowOf('51.000').getByText('00700').click()
  await page.keyboard.press(keys.changeOrder)
  await expect(dialog).toContainText('改單（買）')
  await dialog.locator('.el-dialog__headerbtn').click()
  await page.keyboard.press(keys.changeOrder) // while it still fades away
  await expect(dialog.locator('.mq-price input')).toHaveValue('51')
  await send({ orderId: first.orderId, entrustQty: 200 })
  await expect(dialog.locator('.quantity-field input')).toHaveValue('200')
  await page.keyboard.press(keys.killOrder)
  await page.keyboard.press(keys.quickChangeOrderAndCloseWindow)
  await expect(dialog).toContainText('51.000')
  await dialog.getByRole('button', { name: '確認' }).click()
  await expect(rowOf('51.000')).toContainText('已撤單')

  // What is attached to a filled order is still in the market.
  const { data: main } = await (await place(55)).json()
  const attached = { entrustSide: 'S', entrustQty: 300, entrustPrice: 125, attachedTo: main.orderId }
  await send({ symbol: '00700', ...attached })
  await send({ orderId: main.orderId, entrustPrice: 120 })
  await orders.getByRole('tab', { name: '待成交' }).click()
  await expect(rowOf('125.000')).toContainText('等待成交')
  await orders.getByRole('button', { name: '全部撤單' }).click()
  await expect(dialog).toContainText('3筆')
  await dialog.getByRole('button', { name: '確認' }).click()
  await expect(orders.locator('.row')).toHaveCount(0)
  await orders.getByRole('tab', { name: '全部' }).click()
  for (const price of ['52.900', '54.000', '125.000']) await expect(rowOf(price)).toContainText('已撤單')
})

test('the key for cancelling means the order that was clicked last, on a slow line too', async ({
  login,
  page,
  services,
}) => {
  const user = { account: '800024', password: 'practice1' }
  const { place, send } = otherDevice(services.port, user.account)
  await page.setViewportSize({ width: 1500, height: 1000 })
  await keepSettings(page, ofUser({ shortcutKeyList, settings_trade: { cancelOrderConfirm: false } }, user))
  await login.logIn(user)
  await page.getByRole('link', { name: '交易' }).click()
  await page.getByTitle('解鎖交易').click()
  await typeTradePassword(page)

  const today = page.locator('.today-orders')
  const past = page.locator('.orders-panel').last()
  const rowOf = (list: typeof today, price: number) => list.locator('.row', { hasText: `${price}.000` })
  const ids = new Map<number, string>()
  for (const price of [51, 52, 53, 54]) {
    const { data } = await (await place(price)).json()
    ids.set(price, data.orderId)
  }
  await expect(rowOf(past, 54)).toBeVisible()

  const cancelled: string[] = []
  page.on('request', (request) => {
    if (/order-cancel/.test(request.url())) cancelled.push(request.postDataJSON().orderId)
  })
  const fault = { path: '/lumo-desk/api/order', kind: 'stall', ms: 1000 }
  await page.request.post(`http://localhost:${services.port}/practice/faults`, { data: fault })
  const holdKey = async () => {
    for (let repeat = 0; repeat < 30; repeat++) {
      await page.keyboard.down(keys.killOrder)
      await page.waitForTimeout(50)
    }
    await page.keyboard.up(keys.killOrder)
  }

  await rowOf(today, 51).getByText('00700').click()
  await rowOf(past, 53).getByText('00700').click()
  await holdKey()
  await expect(rowOf(today, 53)).toContainText('已撤單')

  // The one that was clicked is gone, and the highlight has moved on to the first row.
  await today.getByRole('tab', { name: '待成交' }).click()
  await rowOf(today, 52).getByText('00700').click()
  await send({ orderId: ids.get(52), cancel: true })
  await expect(rowOf(today, 54)).toHaveAttribute('aria-selected', 'true')
  // The toast may be gone before the key is up.
  await Promise.all([expect(page.getByText('請先點擊要操作的訂單')).toBeVisible(), holdKey()])

  await rowOf(today, 51).getByText('00700').click()
  await holdKey()
  await expect(rowOf(today, 51)).toBeHidden()
  await expect(rowOf(today, 54)).toBeVisible()

  // The newest order is not in the list yet.
  const { data: newest } = await (await place(55)).json()
  await page.keyboard.press(keys.killLastOrder)
  await expect.poll(() => cancelled).toEqual([ids.get(53), ids.get(51), newest.orderId])
})
