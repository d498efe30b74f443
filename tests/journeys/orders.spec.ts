import { expect, test } from './client'

const ACCOUNT = '800003' // trades nowhere else among the tests

/** Keys that act on orders have none of their own. */
const keys = { killOrder: 'F7', changeOrder: 'F10', quickChangeOrderAndCloseWindow: 'F11' }

test('what the user does to an order reaches the one that he sees', async ({
  login,
  page,
  context,
  services,
}) => {
  /** On another device, too far from the market to be filled. */
  const place = (entrustPrice: number) =>
    fetch(`http://127.0.0.1:${services.port}/practice/orders`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ account: ACCOUNT, symbol: '00700', entrustQty: 300, entrustPrice }),
    })

  const entries = Object.entries(keys).map(([action, val]) => ({
    label: action,
    val: val.toLowerCase(),
    eventName: 'SHORTCUT_ORDER_ACTION',
    params: { action },
  }))
  const setting = JSON.stringify({ value: JSON.stringify(entries), time: null })
  await context.addInitScript((setting) => localStorage.setItem('settings.shortcutKeyList', setting), setting)
  await page.reload()
  await login.logIn({ account: ACCOUNT, password: 'practice1' })
  await page.getByRole('link', { name: '交易' }).click()

  const dialog = login.dialog
  const orders = page.locator('.today-orders')
  const rowOf = (price: string) => orders.locator('.row', { hasText: price })
  for (const price of [81, 82, 83]) await place(price)
  await expect(rowOf('81.000')).toBeVisible()

  // The highlight stays with its order while others come and go.
  await rowOf('82.000').getByText('00700').click()
  await place(84)
  await expect(rowOf('84.000')).toBeVisible()
  await expect(rowOf('82.000')).toHaveAttribute('aria-selected', 'true')
  await page.keyboard.press(keys.killOrder)
  await expect(dialog).toContainText('82.000')
  await dialog.getByRole('button', { name: '確認' }).click()
  await expect(dialog).toContainText('交易密碼')
  await page.keyboard.type('123456')
  await expect(rowOf('82.000')).toContainText('已撤單')

  // A step changes the order in whose row it was pressed.
  await rowOf('83.000').getByRole('button', { name: '−' }).first().click()
  await expect(rowOf('82.900')).toBeVisible()

  // The dialog keeps to its order, and so does the key that cancels it from there.
  await rowOf('81.000').getByText('00700').click()
  await page.keyboard.press(keys.changeOrder)
  await expect(dialog.locator('.mq-price input')).toHaveValue('81')
  await page.keyboard.press(keys.killOrder)
  await page.keyboard.press(keys.quickChangeOrderAndCloseWindow)
  await expect(dialog).toContainText('81.000')
  await dialog.getByRole('button', { name: '確認' }).click()
  await expect(rowOf('81.000')).toContainText('已撤單')

  await orders.getByRole('button', { name: '全部撤單' }).click()
  await dialog.getByRole('button', { name: '確認' }).click()
  for (const price of ['82.900', '84.000']) await expect(rowOf(price)).toContainText('已撤單')
})
