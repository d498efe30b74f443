import type { Page } from '@playwright/test'
import { expect, test } from '../client'

test('a message box is answered by keyboard, and shows where the keyboard is', async ({ page }) => {
  await page.goto('/#/gallery')
  await page.getByRole('button', { name: 'Without a title' }).focus()
  await page.keyboard.press('Enter')

  const box = page.getByRole('dialog')
  await expect(box.getByRole('button', { name: '確定' })).toBeFocused()
  await page.keyboard.press('Escape')
  await page.keyboard.press('Tab')
  const cancel = box.getByRole('button', { name: '取消' })
  await expect(cancel).toBeFocused()
  await expect(cancel).toHaveCSS('outline-style', 'solid')
  await page.waitForTimeout(500) // to read it
  await page.keyboard.press('Enter')
  await expect(box).toBeHidden()
})

test('a page of the broker opens logged in, can ask the user and save a file', async ({ login, page }) => {
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  await page.goto('/?new-window#/gallery')
  await page.getByRole('button', { name: 'Broker’s page' }).click()
  await expect(page.frameLocator('#phoneInframe').locator('body')).toContainText('800001')
  const frame = page.frame('h5Iframe')!
  page.once('dialog', (question) => question.accept())
  expect(await frame.evaluate(() => confirm('Are you sure?'))).toBe(true)
  const saved = page.waitForEvent('download')
  await frame.evaluate(() =>
    Object.assign(document.createElement('a'), {
      href: 'data:,Statement',
      download: 'statement.txt',
    }).click(),
  )
  expect((await saved).suggestedFilename()).toBe('statement.txt')
})

test('a context menu hands over its ticks when a click elsewhere closes it, and nothing else gets the click', async ({
  page,
}) => {
  await page.goto('/#/gallery')
  await page.locator('#menu').click({ button: 'right' })
  await page.getByRole('menuitem', { name: 'Add to watch list' }).hover()
  await page.getByRole('menuitemcheckbox', { name: 'Technology' }).click()
  await page.getByRole('menuitemcheckbox', { name: 'Banks' }).click()
  await page.getByRole('menuitem', { name: 'View' }).hover()
  await page.locator('#toast').click({ force: true })
  await expect(page.locator('#Menus')).toContainText('groups 2,1')
  await expect(page.getByRole('menu')).toHaveCount(0)
  await expect(page.locator('.el-message')).toBeHidden()
})

test('a context menu is used by keyboard, and gives the focus back', async ({ page }) => {
  await page.goto('/#/gallery')
  const opener = page.locator('#menu')
  await opener.focus()
  await page.keyboard.press('Enter')
  await expect(page.getByRole('menu')).toBeVisible()
  for (const key of ['ArrowDown', 'ArrowRight', 'ArrowDown', ' ', 'Escape']) await page.keyboard.press(key)
  await expect(page.getByRole('menu')).toHaveCount(0)
  await expect(page.locator('#Menus')).not.toContainText('groups')
  await expect(opener).toBeFocused()
  await page.keyboard.press('Enter')
  await expect(page.getByRole('menu')).toBeVisible()
  for (const key of ['ArrowDown', 'ArrowRight', 'ArrowDown', ' ', 'ArrowUp', 'Enter'])
    await page.keyboard.press(key)
  await expect(page.locator('#Menus')).toContainText('default 1')
  await expect(opener).toBeFocused()
})

test('a rise flashes in the colour that the user chose for rises', async ({ page }) => {
  await page.goto('/#/gallery')
  const flashes = await page.evaluate(() => {
    const { classList } = document.documentElement
    const cell = document.body.appendChild(document.createElement('p'))
    return ['kq-stock-rise-red', 'kq-stock-rise-green'].map((convention) => {
      classList.remove('kq-stock-rise-red', 'kq-stock-rise-green')
      classList.add(convention)
      return ['js-bling-rise', 'js-bling-fall'].map((name) => {
        cell.className = name
        return getComputedStyle(cell).backgroundColor
      })
    })
  })
  const red = 'rgba(234, 61, 61, 0.2)'
  const green = 'rgba(0, 186, 96, 0.2)'
  expect(flashes).toEqual([
    [red, green],
    [green, red],
  ])
})

/** Opens and closes something by the buttons that these selectors find. */
async function openAndClose(page: Page, opener: string, closer: string, times: number) {
  await page.evaluate(
    async ([opener, closer, times]) => {
      const visible = () =>
        [...document.querySelectorAll<HTMLElement>(closer)].find((one) => one.checkVisibility())
      const moment = () => new Promise((resolve) => setTimeout(resolve))
      for (let i = 0; i < times; i++) {
        document.querySelector<HTMLElement>(opener)!.click()
        while (!visible()) await moment()
        visible()!.click()
        while (visible()) await moment()
      }
    },
    [opener, closer, times] as const,
  )
}

for (const [opener, closer] of [
  ['#untitled', '.el-message-box__btns button'],
  ['#dialog', '.el-dialog__headerbtn'],
  ['#page', '.phone-dialog .icon-guanbi'],
  ['#table', '#close-table'],
  ['#menu', '.pop-menu li[aria-haspopup=false]'],
  ['.level', '.level-menu li'],
  ['#Forms .is-filterable:not(.is-disabled)', '.el-selector-poper li'],
])
  test(`opened and closed 200 times, ${opener} leaves nothing behind`, async ({ page }) => {
    test.slow()
    await page.goto('/#/gallery')
    await page.addStyleTag({ content: '* { animation: none !important; transition: none !important }' })
    const inspector = await page.context().newCDPSession(page)
    await inspector.send('HeapProfiler.enable')
    await inspector.send('Performance.enable')

    async function count() {
      await page.waitForTimeout(500) // what closes late
      await inspector.send('HeapProfiler.collectGarbage')
      const { metrics } = await inspector.send('Performance.getMetrics')
      const read = (name: string) => metrics.find((metric) => metric.name === name)!.value
      return { nodes: read('Nodes'), listeners: read('JSEventListeners') }
    }

    await page.locator(opener!).waitFor()
    await openAndClose(page, opener!, closer!, 5)
    const before = await count()
    await openAndClose(page, opener!, closer!, 200)
    // The page changes by itself, and what still awaits an answer goes with it. A leak leaves one or more each time, for good.
    const left = async () => {
      const { nodes, listeners } = await count()
      return Math.max(nodes - before.nodes, listeners - before.listeners)
    }
    await expect.poll(left).toBeLessThan(100)
  })
