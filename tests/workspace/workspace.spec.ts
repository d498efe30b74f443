import type { Locator, Page } from '@playwright/test'
import { expect, test } from '../client'

const placeOf = async (panel: Locator) => {
  const { x, y } = (await panel.boundingBox())!
  return { x: Math.round(x), y: Math.round(y) }
}

/** Takes a panel by the title in its head. */
async function takeHold(panel: Locator) {
  const { x, y } = (await panel.locator('.panel-head .name').boundingBox())!
  return { x: x + 5, y: y + 5 }
}

async function dragByTouch(page: Page, panel: Locator, by: { x: number; y: number }) {
  const { x, y } = await takeHold(panel)
  const browser = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', share = 0) =>
    browser.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x: x + by.x * share, y: y + by.y * share }],
    })
  await touch('touchStart')
  for (const share of [0.2, 0.6, 1]) await touch('touchMove', share)
  await touch('touchEnd')
}

test('panels follow the mouse and a finger, and lie where they were left after a new start', async ({
  login,
  page,
}) => {
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  let savedAt = Infinity
  page.on('requestfinished', (request) => {
    if (/config-pc-home-layout/.test(request.url())) savedAt = Date.now()
  })
  await page.goto('/#/trade')
  const panelWith = (content: string) => page.locator('.panel-frame').filter({ has: page.locator(content) })
  const ticket = panelWith('.stock-trade')
  const list = panelWith('.optional-stock-bar')

  const [ticketBefore, listBefore] = [await placeOf(ticket), await placeOf(list)]
  const { x, y } = await takeHold(ticket)
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x + 50, y + 10)
  await page.mouse.move(x + 120, y + 40)
  expect(await placeOf(ticket)).toEqual({ x: ticketBefore.x + 120, y: ticketBefore.y + 40 })
  await page.mouse.up()

  // Also by a button of its head, which does not take that for a click.
  const positions = panelWith('.positions')
  const { x: left, y: top } = await placeOf(positions)
  const button = (await positions.getByTitle('關閉').boundingBox())!
  await page.mouse.move(button.x + 5, button.y + 5)
  await page.mouse.down()
  await page.mouse.move(button.x - 15, button.y + 25)
  await page.mouse.up()
  expect(await placeOf(positions)).toEqual({ x: left - 20, y: top + 20 })

  savedAt = Infinity
  await dragByTouch(page, list, { x: 90, y: -60 })
  const [ticketAfter, listAfter] = [await placeOf(ticket), await placeOf(list)]
  expect(ticketAfter).toEqual({ x: ticketBefore.x + 120, y: ticketBefore.y + 40 })
  expect(listAfter).toEqual({ x: listBefore.x + 90, y: listBefore.y - 60 })

  await expect.poll(() => Date.now() - savedAt, 'nothing is left to save').toBeGreaterThan(1000)
  await page.reload()
  await expect.poll(() => placeOf(ticket)).toEqual(ticketAfter)
  expect(await placeOf(list)).toEqual(listAfter)

  await ticket.locator('.group-badge').click()
  const picker = page.locator('.group-picker')
  await expect(picker).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(picker).toBeHidden()
  await expect(ticket).toBeVisible()

  // A hand that trembles on a tab drags nothing.
  const more = (await page.locator('.tab-strip').getByTitle('更多').boundingBox())!
  await page.mouse.move(more.x + 5, more.y + 5)
  await page.mouse.down()
  await page.mouse.move(more.x + 11, more.y + 5)
  await page.mouse.up()
  await expect(page.getByRole('menuitem').first()).toBeVisible()
})
