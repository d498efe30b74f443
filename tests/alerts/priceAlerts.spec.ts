/*
 * Starts the client program against practice services of its own and follows one price alert from
 * the dialog to the inbox. The settings have to be on disk and the services listening before the
 * client starts, because it is launched with their address. Each later step uses what the one
 * before left behind: the alert raises a notification, and a click on that opens the inbox.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { expect } from '@playwright/test'
import { LoginWindow } from '../loginWindow'
import { showNotifications } from '../notifications'
import { test } from '../program'

test('a trader sets an alert, hears when the price is there, and finds it in the inbox', async ({
  program,
}) => {
  const { createPractice } = await import(`${process.cwd()}/dist/practice/server.js`)
  const services = await createPractice({ port: 0, deliver: () => {} })
  mkdirSync(path.dirname(program.settingsFile), { recursive: true })
  // The locators below go by English names, so the language has to be chosen before the first
  // window opens.
  writeFileSync(program.settingsFile, JSON.stringify({ langType: { value: '3', time: null } }))
  await program.startClient({ ...services.buildSettings, priceAlerts: true })
  await new LoginWindow(await program.window('#/login')).logIn()
  const main = await program.window('#/quote')
  await showNotifications(main)
  await main.locator('.watch-list-table .row', { hasText: 'QQQ' }).dblclick()

  await main.getByRole('button', { name: 'Price Alert' }).click()
  const dialog = main.getByRole('dialog', { name: 'Price Alert' })
  await expect(dialog).toContainText('Reminders set(0)')
  await expect(dialog.getByRole('textbox', { name: 'Up to' })).toBeFocused()
  // The field drops the letter and cuts the fourth decimal: x9999.1239 ends up as the 9999.123 in
  // the list below.
  await main.keyboard.type('x9999.1239')
  // The direction is changed by keyboard alone. Enter here works the menu and must not submit the
  // form, which is why the count is still 0 afterwards.
  for (const key of ['Shift+Tab', 'Enter', 'ArrowDown', 'ArrowRight', 'ArrowDown', 'Enter'])
    await main.keyboard.press(key)
  await expect(dialog.getByRole('textbox', { name: 'Down to' })).toBeVisible()
  await expect(dialog).toContainText('Reminders set(0)')
  await main.keyboard.press('Tab')
  await main.keyboard.press('Enter')
  await expect(dialog).toContainText('Reminders set(1)')
  await expect(dialog.locator('.remind-item')).toHaveText('Down to 9999.123| Once only')

  // Nothing in the test moves the price: a limit this high counts as reached by a fall as soon as
  // it is set.
  const notification = main.getByRole('button', { name: '(QQQ.US): The price has fallen to 9999.123' })
  await expect(notification).toBeAttached()
  await dialog.getByRole('tab', { name: 'My Alert' }).click()
  await expect(dialog.getByRole('tab', { name: 'US Stock(1)' })).toBeVisible()
  // The alert was for once only, so after it has fired it is off, and its row offers to turn it on
  // again.
  await dialog.locator('.remind-item').hover()
  await expect(dialog.getByTitle('Turn on')).toBeVisible()
  await dialog.getByRole('button', { name: 'Close' }).click()

  await notification.click()
  const inbox = main.getByRole('dialog', { name: 'Inbox' })
  await expect(inbox.getByRole('button', { name: 'Price Alert' })).toHaveAttribute('aria-current', 'true')
  await expect(inbox.getByRole('article')).toHaveCount(1)
  await services.close()
})
