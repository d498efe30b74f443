import type { Page } from '@playwright/test'
import { expect, hold, keepSettings, ofUser, openDesk, test, typeTradePassword } from '../client'

const NO_QUESTIONS = { submitOrderConfirm: false, cancelOrderConfirm: false }

test.beforeEach(async ({ login, page }) => {
  await keepSettings(page, ofUser({ settings_trade: NO_QUESTIONS }))
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
})

/** On the desk, with 00700 and its first lot in it. */
async function openTicket(page: Page) {
  await openDesk(page)
  const ticket = page.locator('.stock-trade')
  const price = ticket.locator('.mq-price input').first()
  const quantity = ticket.locator('.quantity-field input')
  await expect(quantity).toHaveValue('100')
  return { ticket, price, quantity }
}

test('what is typed is the whole figure, and a key held down buys once', async ({ page, services }) => {
  const faults = `http://localhost:${services.port}/practice/faults`
  const stall = (path: string, ms: number) =>
    page.request.put(faults, { data: { faults: [{ path, kind: 'stall', ms }] } })
  const sent: Record<string, unknown>[] = []
  page.on('requestfinished', (request) => {
    if (request.url().includes('stock-order-create')) sent.push(request.postDataJSON())
  })

  const { ticket, price, quantity } = await openTicket(page)

  // What is typed stands in place of the stock, and is chosen by the press.
  const buy = ticket.getByRole('button', { name: '買入', exact: true })
  await stall('/quotes', 700)
  await ticket.locator('.stock-field input').click()
  await page.keyboard.type('00005')
  await buy.click()
  await expect(page.getByText('正在載入所選股票')).toBeVisible()
  await expect(ticket.locator('.stock-field')).toContainText('【00005.hk】')

  // The price gets the keyboard before the stock has one.
  await ticket.locator('.stock-field input').click()
  await page.keyboard.type('00005')
  await expect(page.getByRole('option').first()).toContainText('00005')
  await page.keyboard.press('Enter')
  await expect(price).toBeFocused()
  await expect(price).toHaveValue(/\d/)
  const inputMethod = await page.context().newCDPSession(page)
  const chinese = '６１．５'
  await inputMethod.send('Input.imeSetComposition', { text: chinese, selectionStart: 4, selectionEnd: 4 })
  await inputMethod.send('Input.insertText', { text: chinese })
  await expect(price).toHaveValue('61.5')
  for (const key of ['Home', 'Delete', 'Delete', '6', '2']) await page.keyboard.press(key)
  await expect(price).toHaveValue('62.5')

  await page.keyboard.press('Enter')
  await page.keyboard.type('1200')
  await page.keyboard.press('Shift+Tab')
  await expect(quantity).toHaveValue('1,200')
  await page.keyboard.press('Tab')
  await page.keyboard.type('400')
  await expect(quantity).toHaveValue('400')
  await quantity.click()
  await page.keyboard.press('End')
  await page.keyboard.type('0')
  await expect(quantity).toHaveValue('4000')

  await stall('/lumo-desk/api/order/stock-order-create', 100)
  while (!(await buy.evaluate((button) => button === document.activeElement)))
    await page.keyboard.press('Tab')
  await hold(page, 'Enter', 1500)
  await expect.poll(() => sent.length).toBe(1)
  await hold(page, 'Enter', 500)
  await expect.poll(() => sent.length).toBe(2)
  expect(sent[1]).toMatchObject({ symbol: '00005', entrustPrice: '62.5', entrustQty: 4000 })
  await page.request.put(faults, { data: { faults: [] } })

  // A new figure does not join the one just ordered.
  await quantity.dblclick()
  await page.keyboard.type('200')
  await buy.click()
  await expect.poll(() => sent.length).toBe(3)
  await page.keyboard.type('500')
  await expect(quantity).toHaveValue('500')

  await ticket.locator('.fields').evaluate((fields) => fields.scrollTo(0, fields.scrollHeight))
  await expect(ticket.locator('.stock-field')).toBeInViewport({ ratio: 1 })
})

test('a figure typed, pasted or corrected is the one that is sent', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const { ticket, price, quantity } = await openTicket(page)

  const inputMethod = await context.newCDPSession(page)
  const type = (text: string) => () => page.keyboard.type(text)
  const press = (keys: string) => async () => {
    for (const key of keys.split(' ')) await page.keyboard.press(key)
  }
  const paste = (text: string) => async () => {
    await page.evaluate((text) => navigator.clipboard.writeText(text), text)
    await page.keyboard.press('Control+V')
  }
  const compose = (text: string) => async () => {
    const end = { selectionStart: text.length, selectionEnd: text.length }
    await inputMethod.send('Input.imeSetComposition', { text, ...end })
    await inputMethod.send('Input.insertText', { text })
  }
  /** Between the thousands and the hundreds of 1,234,567. */
  const click = () => quantity.click({ position: { x: 30, y: 10 } })
  const clickBehind = () => quantity.click({ position: { x: 90, y: 10 } })
  const clickElsewhere = () =>
    page
      .locator('.panel-frame')
      .last()
      .click({ position: { x: 200, y: 5 } })
  for (const [acts, figure] of [
    [[type('100.5')], '100'],
    [[type('1000'), press('Home Delete 2')], '2,000'],
    [[type('1234567'), () => price.focus(), click, click, press('Backspace 9')], '1,239,567'],
    [[type('300'), () => price.focus(), clickBehind, clickBehind, type('400')], '400'],
    [[type('300'), clickElsewhere, clickBehind, type('500')], '500'],
    [[paste('1,200.00'), type('0')], '12,000'],
    [[type('300'), () => ticket.locator('.quantity-field .plus').click(), type('5')], '5'],
    [[compose('２００')], '200'],
  ] as const) {
    await quantity.focus()
    for (const act of acts) await act()
    await price.focus()
    await expect(quantity).toHaveValue(figure)
  }
  await compose('１０３．')()
  const order = page.waitForRequest(/stock-order-create/)
  await ticket.getByRole('button', { name: '買入', exact: true }).click()
  expect((await order).postDataJSON()).toMatchObject({ entrustPrice: '103', entrustQty: 200 })
})

test('the key that asked for an exchange does not answer the question about it', async ({ page, login }) => {
  const sent: string[] = []
  page.on('request', (request) => {
    if (request.url().includes('exchange-apply/apply')) sent.push(request.url())
  })
  await page.goto('/#/personal')
  await page.getByRole('button', { name: '貨幣兌換' }).click()
  await expect(login.dialog.getByRole('button', { name: /^[\d.]+港幣$/ })).toBeVisible()
  await page.keyboard.type('2000')
  await page.keyboard.press('Enter')
  await typeTradePassword(page)
  await expect(login.dialog).toContainText('確認兌換')
  await login.dialog.getByRole('button', { name: '取消' }).click()
  await login.dialog.locator('input[inputmode=decimal]').click()

  await hold(page, 'Enter', 1500)
  await expect(login.dialog).toContainText('確認兌換')
  expect(sent).toEqual([])
  await page.keyboard.press('Enter')
  await expect.poll(() => sent.length).toBe(1)
})

test("the broker's question names its order, and no key or click answers it before anyone can have read it", async ({
  page,
}) => {
  const sent: string[] = []
  page.on('request', (request) => {
    if (request.url().includes('stock-order-create')) sent.push(request.postDataJSON().entrustPrice)
  })
  const { ticket, price } = await openTicket(page)
  await page.evaluate(() =>
    addEventListener('focusin', ({ target }) => {
      const box = (target as HTMLElement).closest<HTMLElement>('.el-message-box')
      if (box) box.dataset.shown ??= String(Date.now())
    }),
  )
  const buy = ticket.getByRole('button', { name: '買入', exact: true })
  await price.fill('1037')
  await buy.click()
  const question = page.locator('.el-message-box')
  for (const part of ['(00700)', '買入', '1,037.00', '100股']) await expect(question).toContainText(part)

  // A busy machine is never as quick as a hand: the keys say themselves when they were pressed.
  const browser = await page.context().newCDPSession(page)
  const shown = Number(await question.getAttribute('data-shown'))
  const codes = { Tab: [9, undefined], Enter: [13, '\r'] } as const
  const press = async (key: keyof typeof codes, delay: number) => {
    const [windowsVirtualKeyCode, text] = codes[key]
    const event = { key, code: key, windowsVirtualKeyCode, timestamp: (shown + delay) / 1000 }
    await browser.send('Input.dispatchKeyEvent', { type: 'keyDown', text, ...event })
    await browser.send('Input.dispatchKeyEvent', { type: 'keyUp', ...event })
  }
  await press('Tab', 100)
  await press('Tab', 200)
  await expect(question.getByRole('button', { name: '繼續提交' })).toBeFocused()
  for (const impatient of [300, 900, 1500]) await press('Enter', impatient)
  await expect(question).toBeVisible()
  expect(sent).toEqual(['1037'])
  await press('Enter', 2300)
  await expect.poll(() => sent).toEqual(['1037', '1037'])

  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(question).toBeHidden()
  await browser.send('Animation.enable')
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 })
  await price.fill('52')
  await ticket.getByRole('button', { name: '賣出', exact: true }).click()
  const goOn = question.getByRole('button', { name: '繼續提交' })
  const { x, y } = (await goOn.boundingBox())!
  await page.mouse.click(x + 5, y + 5)
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 })
  await expect(question).toContainText('52.00')
  expect(sent).toHaveLength(3)
  await goOn.click()
  await expect.poll(() => sent).toHaveLength(4)
})

test('a double click on an entry of a menu changes nothing that lies below it', async ({ page }) => {
  await page.setViewportSize({ width: 1500, height: 900 }) // the menus lie over quantities and stocks
  const { ticket, quantity } = await openTicket(page)
  async function choose(name: string) {
    const entry = page.getByRole('menuitem', { name, exact: true })
    await entry.hover()
    for (const clickCount of [1, 2]) {
      await page.mouse.down({ clickCount })
      await page.mouse.up({ clickCount })
      await expect(entry).toBeHidden()
    }
  }

  for (const name of ['跟買一', '跟賣一']) {
    await ticket.locator('.mq-price button').last().click()
    await choose(name)
    await expect(quantity).toHaveValue('100')
  }
  await page.locator('.optional-stock-bar').getByText('DIA', { exact: true }).click({ button: 'right' })
  await choose('交易')
  await expect(ticket.locator('.stock-field')).toContainText('DIA')
})
