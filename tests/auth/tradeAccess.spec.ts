/*
 * Checks what stands between a logged-in user and trading: the trade password for the fast-trade
 * window, and the login to a fund account for the trade page. One locator follows the dialog
 * through its steps, from password to reset to confirmation, since it is looked up again at each
 * use. Digits are typed only when the first cell has the focus, because keys pressed earlier would
 * be lost or land elsewhere.
 */
import type { Page } from '@playwright/test'
import { codeIn, expect, test } from '../client'

/**
 * With several dialogs open, the last visible one is meant.
 */
const dialogOf = (page: Page) => page.getByRole('dialog').filter({ visible: true }).last()

/** Into the cells, of which the first has the focus. */
async function typeDigits(page: Page, digits: string) {
  await expect(dialogOf(page).locator('.cells input').first()).toBeFocused()
  await page.keyboard.type(digits)
}

test('the fast-trade window opens once trading is unlocked, and a forgotten password is no obstacle', async ({
  login,
  page,
  services,
}) => {
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  await page.locator('.watch-list-table .row', { hasText: 'SPY' }).click() // indices can't be traded
  const dialog = dialogOf(page)
  await page.keyboard.press('Space')
  // The cells have to keep their place through clicks elsewhere. 67 fills two cells, Backspace
  // empties the second, and 54321 then completes 654321, six digits that are sent off as a wrong
  // password. If a click took the focus away, the number would never be complete.
  await typeDigits(page, '67')
  await dialog.getByRole('heading').click()
  await page.keyboard.press('Backspace')
  await expect(dialog.locator('.cells input').nth(1)).toHaveValue('')
  await page.mouse.click(5, 5) // beside the dialog
  await page.keyboard.type('54321')
  await expect(dialog).toContainText('交易密碼錯誤')

  await dialog.getByRole('button', { name: '忘記密碼?' }).click()
  await expect(dialog.getByRole('textbox')).toBeFocused()
  await page.keyboard.type('A1234563')
  await page.keyboard.press('Enter')
  await expect(dialog).toContainText('+852 60000001')
  await expect(dialog).toContainText(/\d+秒/) // before, the phone may still hold a code of another test
  await typeDigits(page, codeIn(services.messages.get('+852 60000001')))
  await expect(dialog.getByRole('heading')).toHaveText('請重置交易密碼')
  await typeDigits(page, '222222')
  await expect(dialog.getByRole('heading')).toHaveText('請確認交易密碼')
  // The last digit opens the window, so the wait has to begin before the digits are typed.
  const opened = page.waitForEvent('popup')
  await typeDigits(page, '222222')
  await expect(await opened).toHaveURL(/tradeDialog$/)

  // Unlocked from now on: the key asks nothing more. It belongs to the dialog until that is gone.
  await expect(async () => {
    // The short timeout lets a press that the closing dialog has swallowed fail soon, so that the
    // block can press again.
    const fastTrade = page.waitForEvent('popup', { timeout: 2000 })
    await page.keyboard.press('Space')
    await expect(await fastTrade).toHaveURL(/tradeDialog$/)
  }).toPass()
})

test('trading stays closed until the user logs in to his fund account, also in a window that opens on it', async ({
  login,
  page,
}) => {
  await login.logIn({ account: '800012', password: 'practice1' })
  await page.getByRole('link', { name: '交易' }).click()
  const dialog = dialogOf(page)
  await dialog.getByRole('button', { name: '稍後再試' }).click()
  await expect(page).toHaveURL(/optionalStock$/)

  // A window that starts on the trade page has not passed through the menu, so it needs the same
  // check. It too is sent back to the list and offers the login.
  await page.goto('/?new-window#/trade')
  await expect(page).toHaveURL(/optionalStock$/)
  await dialog.getByRole('button', { name: '立即登錄' }).click()
  const submit = dialog.getByRole('button', { name: '登錄', exact: true })
  await dialog.getByPlaceholder('請輸入戶口密碼').fill('wrong')
  await submit.click()
  await expect(page.getByText('戶口密碼錯誤')).toBeVisible()
  // After the error, Tab has to find something within the dialog and not wander into the page
  // behind it.
  await page.keyboard.press('Tab')
  await expect(dialog.locator(':focus')).toBeVisible()
  await dialog.getByPlaceholder('請輸入戶口密碼').fill('practice1')
  await submit.click()
  await expect(dialog).toBeHidden()
  await page.getByRole('link', { name: '交易' }).click()
  await expect(page).toHaveURL(/trade$/)
})
