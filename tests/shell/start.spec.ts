import { expect } from '@playwright/test'
import { LoginWindow } from '../loginWindow'
import { test } from '../program'

test('npm start opens the client, in which the account it names sees prices move', async ({ program }) => {
  await program.startAsUser()
  const login = await program.window('#/login')
  await expect.poll(() => program.output).toContain('The client opens in chromium')
  const [, account = '', password = ''] = /account (\w+) and password (\w+)/.exec(program.output)!
  await new LoginWindow(login).logIn({ account, password })

  const main = await program.window('#/quote')
  const prices = main.locator('.watch-list-table .row .right .cell')
  await expect(prices.first()).toBeVisible()
  const before = await prices.allTextContents()
  await expect.poll(() => prices.allTextContents()).not.toEqual(before)

  program.interrupt()
  expect(await program.exitCode).toBe(0)
  expect(program.pages()).toEqual([])
})
