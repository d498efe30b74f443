/*
 * Lets the broker fail for four seconds around a new order, a change and a cancel, one after
 * another. Each round expects the lists to be marked as out of date during the trouble and to show
 * the true outcome soon after it. At the end a freshly opened page must show the same list as the
 * one that lived through it all.
 */
import type { Page } from '@playwright/test'
import { expect, keepSettings, ofUser, openDesk, stepOrder, test } from '../client'

const TROUBLE = 4_000
/** Without a failure the lists would come again after a minute. The machine may be busy. */
const SOON = 10_000

test('a brief trouble of the broker leaves no old list behind, and none stands unmarked meanwhile', async ({
  login,
  page,
  services,
}) => {
  await page.setViewportSize({ width: 1500, height: 1000 })
  await keepSettings(
    page,
    ofUser({ settings_trade: { submitOrderConfirm: false, cancelOrderConfirm: false } }),
  )
  await login.logIn()
  await openDesk(page)
  const server = `http://localhost:${services.port}/practice`
  // Later fields win, so data with an orderId and a price addresses an existing order instead of
  // placing another.
  const onPhone = async (data: object) => {
    const order = { account: '800001', symbol: '00700', entrustQty: 100, ...data }
    return (await (await page.request.post(`${server}/orders`, { data: order })).json()).data.orderId
  }
  const setFaults = (faults: object[]) => page.request.put(`${server}/faults`, { data: { faults } })

  const orders = page.locator('.today-orders')
  // Prices are matched as the list writes them: 52.9 becomes '52.900'.
  const rowOf = (price: number) => orders.locator('.row', { hasText: price.toFixed(3) })
  const filled = await onPhone({ entrustPrice: 51 })
  for (const entrustPrice of [52, 53]) await onPhone({ entrustPrice })
  await expect(rowOf(53)).toBeVisible()

  const ticket = page.locator('.stock-trade')
  // The rounds build on the orders placed above: 54 is new, 53 becomes 52.9, 52 is cancelled, and
  // the one at 51 is raised to 120 and fills.
  const troubles = [
    {
      call: 'stock-order-create',
      act: async () => {
        await ticket.locator('.mq-price input').first().fill('54')
        await ticket.getByRole('button', { name: '買入', exact: true }).click()
      },
      outcome: () => expect(rowOf(54)).toContainText('等待成交', { timeout: SOON }),
    },
    {
      call: 'stock-order-replace',
      act: () => stepOrder(rowOf(53), '−'),
      outcome: () => expect(rowOf(52.9)).toBeVisible({ timeout: SOON }),
    },
    {
      call: 'stock-order-cancel',
      act: async () => {
        await rowOf(52).getByRole('button', { name: '撤單' }).click()
        await onPhone({ orderId: filled, entrustPrice: 120 })
      },
      outcome: async () => {
        await expect(rowOf(52)).toContainText('已撤單', { timeout: SOON })
        await expect(rowOf(120)).toContainText('全部成交', { timeout: SOON })
      },
    },
  ]
  for (const { call, act, outcome } of troubles) {
    // Resolves four seconds after the call is caught, not after the click. The route has to be set
    // before act sends the call.
    const isOver = new Promise((resolve) =>
      page.route(`**/${call}/**`, async (route) => {
        // The broker carries it out, but from this moment nobody hears of it, nor of anything else.
        await setFaults([
          { path: `/lumo-desk/api/order/${call}`, kind: 'lose' },
          { path: '/lumo-desk', kind: 'fail' },
        ])
        // The faults are in place before the call goes on, so it is sure to meet them.
        setTimeout(resolve, TROUBLE)
        await route.continue()
      }),
    )
    await act()
    await expect(page.getByText('委託結果未知')).toBeVisible()
    // Checked before isOver is awaited, while the lists still cannot be fetched.
    await expect(orders.getByText(/數據未更新|正在更新/)).toBeVisible()
    await isOver
    await setFaults([])
    await outcome()
  }
  await expect(orders.getByText(/數據未更新|正在更新/)).toBeHidden()

  const fresh = await page.context().newPage()
  // The same size, so that both pages have the same room for the list.
  await fresh.setViewportSize(page.viewportSize()!)
  await fresh.goto(page.url())
  const read = (window: Page) => window.locator('.today-orders').innerText()
  await expect.poll(() => read(fresh)).toBe(await read(page))
})
