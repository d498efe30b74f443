/*
 * Buys twice through the ticket on an account without other orders, and counts the rows in today's
 * list after each. The first order is confirmed by the keyboard; the second, by mouse, has its
 * answer lost.
 */
import { expect, openDesk, test } from '../client'

test('a customer buys; an order whose answer is lost is placed once, and he is told to look', async ({
  login,
  page,
  services,
}) => {
  await login.logIn({ account: '800019', password: 'practice1' }) // no orders but these
  await openDesk(page)
  const ticket = page.locator('.stock-trade')
  const today = page.locator('.orders-panel').first()
  const orders = today
    .getByRole('row')
    .filter({ hasText: '00700' })
    .filter({ has: page.getByRole('gridcell', { name: '買', exact: true }) })

  const quantity = ticket.locator('.quantity-field input')
  // Wait for the ticket's own quantity first, or it could arrive late and replace the 300.
  await expect(quantity).toHaveValue('100')
  await quantity.fill('300')
  // The double click must still open only one question.
  const buy = async ({ isByKey = false } = {}) => {
    await ticket.getByRole('button', { name: '買入', exact: true }).dblclick()
    const question = page.getByRole('dialog').filter({ hasText: '確認訂單' })
    await expect(question).toHaveCount(1)
    await expect(question).toContainText('300股')
    const yes = question.getByRole('button', { name: '確認買入' })
    if (!isByKey) return yes.click()
    await expect(yes).toBeFocused()
    await page.keyboard.press('Enter')
  }
  await buy({ isByKey: true })
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(orders).toHaveCount(1)

  const path = '/lumo-desk/api/order/stock-order-create'
  const faults = `http://localhost:${services.port}/practice/faults`
  // Set after the first order, so that only the second one loses its answer.
  await page.request.post(faults, { data: { path, kind: 'lose' } })
  await page.waitForTimeout(500) // sooner it would count as a double press
  await buy()
  await expect(page.getByText('委託結果未知，請先查看今日訂單')).toBeVisible()
  await page.request.put(faults, { data: { faults: [] } })
  // One row from each purchase: a third would mean that the lost order was sent again.
  await expect(orders).toHaveCount(2)
})
