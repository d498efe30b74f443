/*
 * Checks who gets a key press: a field, a focused button or link, an open dialog, the search, or
 * the hot keys of the window. The tests mostly press keys on the page and not on a located
 * element, so the focus left by the steps before decides the result. For that reason the order of
 * clicks, Tab presses and keys is part of what is tested. The outcome is read from the address,
 * the dialogs and the number of open pages.
 */
import { expect, test } from './client'

test('hot keys move through the screens of the main window, and not through the login', async ({
  login,
  page,
}) => {
  // These keys are pressed in the account field, and the address must stay at the login.
  await login.account.press('F9')
  await login.account.press('Space')
  await expect(page).toHaveURL(/login$/)

  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  await page.keyboard.press('Escape')
  await page.keyboard.press('F8')
  await expect(page).toHaveURL(/optional$/)
  await page.keyboard.press('F9')
  await expect(page).toHaveURL(/trade$/)
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(/optional$/)
  await page.locator('.stock-page').getByText('HSCEI').click()
  // On the page of one index, F4 leads to another, hkHSI.
  await page.keyboard.press('F4')
  await expect(page).toHaveURL(/optional\/hkHSI$/)
})

test('Space opens the fast trade, and keys press what the user has gone to by keyboard, and only that', async ({
  login,
  page,
  context,
}) => {
  await login.logIn()
  const settings = page.getByRole('button', { name: '設置' })
  await page.locator('.watch-list-table .row').nth(2).click()
  // This click opens the second page of the context. It also puts the focus on the button by
  // mouse, which must not count as going there by keyboard.
  await settings.click()
  await page.keyboard.press('Shift+Tab')
  await page.keyboard.press('Enter') // a link, and not the stock that is highlighted
  await expect(page).toHaveURL(/personal$/)
  // Tab leads from the link back to the settings button, so Space presses it now and a third page
  // opens.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Space')
  await expect.poll(() => context.pages().length).toBe(3)
  await expect(login.dialog).toBeHidden()

  // A click elsewhere ends the movement by keyboard. The next click on the settings opens the
  // fourth page, and Space then asks for the trading password instead of opening a fifth.
  await page.locator('.app-header').click()
  await settings.click()
  await page.keyboard.press('Space')
  await expect(login.dialog).toContainText('交易密碼')
  await expect.poll(() => context.pages().length).toBe(4)
})

test('after a link or a menu the keys mean the list and the chart again', async ({ login, page }) => {
  await login.logIn()
  await expect(page.locator('.watch-list-table .row')).toHaveCount(7)
  await page.keyboard.press('Tab')
  await page.getByRole('link', { name: '我的' }).focus()
  // The focus is on a link, yet both keys must go to the list: the arrow moves its highlight and
  // Enter opens the stock.
  for (const key of ['ArrowDown', 'Enter']) await page.keyboard.press(key)
  await expect(page).toHaveURL(/optional\/hkHSCEI$/)

  const chart = page.locator('.stock-chart')
  const day = chart.getByRole('tab', { name: '日', exact: true })
  await day.click()
  // With the chart in use, Tab changes its period, which shows in the day tab losing its
  // selection.
  await page.keyboard.press('Tab')
  await expect(day).toHaveAttribute('aria-selected', 'false')
  await day.click()
  await chart.getByRole('button', { name: '前復權' }).click()
  await page.getByRole('menuitem', { name: '不復權' }).click()
  // The menu was opened by a click on a button. Space must not press that button again but open
  // the fast trade.
  await page.keyboard.press('Space')
  await expect(login.dialog).toContainText('交易密碼')
})

test('on the overview of a market no key means the stock of the list before', async ({ login, page }) => {
  await login.logIn()
  await page.locator('.watch-list-table .row').nth(4).click()
  await page.getByRole('tab', { name: '港股', exact: true }).first().click()
  await expect(page.getByText('市場縱覽')).toBeVisible()
  await page.keyboard.press('Delete') // would ask whether to take it off the watch list
  await page.keyboard.press('Space')
  await expect(login.dialog).toContainText('交易密碼')
  // Exactly one visible dialog means that Delete asked nothing; its question would be the second.
  await expect(page.getByRole('dialog').filter({ visible: true })).toHaveCount(1)
})

test('the search takes letters from anywhere, and gives the keyboard back', async ({ login, page }) => {
  await login.logIn()
  await expect(page.locator('.watch-list-table .row')).toHaveCount(7)
  // No field is clicked before: typing anywhere in the window must start the search.
  await page.keyboard.type('00700')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('option').first()).toContainText('00700')
  await page.keyboard.press('F5') // would load the window anew
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(/optional\/hk00700$/)
  // The search is over, so F3 has to work as a hot key of the window again.
  await page.keyboard.press('F3')
  await expect(page).toHaveURL(/optional$/)
})

test('each search is one of its own, and asks once however long the answer takes', async ({
  login,
  page,
}) => {
  await login.logIn()
  await expect(page.locator('.watch-list-table .row')).toHaveCount(7)
  // This first search leaves a text behind. The one below must ask for 0000 alone and not for both
  // texts joined.
  await page.keyboard.type('00700')
  await page.getByRole('option').first().click()
  await expect(page).toHaveURL(/optional\/hk00700$/)

  const asked: (string | null)[] = []
  let answer = () => {}
  // A promise runs its function at once, so answer already holds the resolver when it is called
  // further down. Until then the requests caught below wait.
  const isDue = new Promise<void>((resolve) => (answer = resolve))
  await page.route(/quotes-search.+search/, async (route) => {
    asked.push(new URL(route.request().url()).searchParams.get('q'))
    await isDue
    await route.continue()
  })
  await page.keyboard.type('0000')
  // Four presses within about 1.2 seconds, all while the answer is held back. They must neither
  // ask again nor open anything.
  for (let press = 0; press < 4; press++) {
    await page.keyboard.press('Enter')
    await page.waitForTimeout(300)
  }
  answer()
  const third = page.getByRole('option').nth(2)
  // The results are not known beforehand, so the code is read from the third entry and compared
  // with the address at the end.
  const code = (await third.textContent())!.match(/\d+/)![0]
  // The highlight starts on the first entry, so two steps reach the third, which is nth(2).
  for (const key of ['ArrowDown', 'ArrowDown']) await page.keyboard.press(key)
  const field = page.getByPlaceholder('代碼/名稱/拚音')
  await field.blur() // as when the user goes to another window for a while
  await field.focus()
  // Gives a search started by the returning focus the time to show itself, either as a second
  // entry in asked or by moving the highlight.
  await page.waitForTimeout(3000)
  await expect(third).toHaveAttribute('aria-selected', 'true')
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(new RegExp(`optional/[a-z]+${code}$`))
  expect(asked).toEqual(['0000'])
})

test('a question has the keyboard to itself', async ({ login, page }) => {
  await login.logIn()
  const rows = page.locator('.watch-list-table .row')
  await expect(rows).toHaveCount(7)
  await rows.nth(2).click()
  const address = page.url()
  await page.keyboard.press('Delete')
  await expect(login.dialog).toBeVisible()
  // Each of these keys does something in the window behind. While the question is open they must
  // neither close it nor reach the list or the address.
  for (const key of ['Escape', 'ArrowDown', 'F3', 'F8', 'F9']) await page.keyboard.press(key)
  await expect(login.dialog).toBeVisible()
  // The third row carries the index 4, the same as before the keys, so ArrowDown did not move the
  // selection.
  await expect(page.locator('.row.selected')).toHaveAttribute('aria-rowindex', '4')
  await page.waitForTimeout(500) // to read it
  await page.keyboard.press('Enter')
  await expect(rows).toHaveCount(6)
  await expect(login.dialog).toBeHidden()
  await expect(page).toHaveURL(address)
  // With the question gone, Enter belongs to the list again and opens a stock.
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(/optional\//)
})
