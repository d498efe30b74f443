import { mkdirSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { expect } from '@playwright/test'
import { LoginWindow } from '../loginWindow'
import { test } from '../program'

test('a trader keeps the watch list in a small window, and puts it in order there', async ({ program }) => {
  const { createPractice } = await import(`${process.cwd()}/dist/practice/server.js`)
  const services = await createPractice({ port: 0, deliver: () => {} })
  mkdirSync(path.dirname(program.settingsFile), { recursive: true })
  writeFileSync(program.settingsFile, JSON.stringify({ langType: { value: '2', time: null } }))
  await program.startClient(services.buildSettings)
  await new LoginWindow(await program.window('#/login')).logIn()
  const main = await program.window('#/quote')
  await main.getByTitle('自選股小窗').click()
  const list = await program.window('#/only-stock-list')
  const rows = list.locator('.list-item')
  await expect(rows.nth(5)).toContainText(/QQQ.*%/)

  const chooseOrder = async (name: string) => {
    await rows.first().click({ button: 'right' })
    await list.getByRole('menuitem', { name: '股票排序' }).hover()
    await list.getByRole('menuitemradio', { name }).click()
  }
  const drag = async () => {
    const { x, y } = (await rows.nth(5).boundingBox())!
    await list.mouse.move(x + 5, y + 5)
    await list.mouse.down()
    await list.waitForTimeout(150)
    await list.mouse.move(x + 5, 0, { steps: 5 })
    await list.mouse.up()
  }
  await chooseOrder('股票代碼')
  await expect(rows.first()).toContainText('DIA')
  await drag()
  await chooseOrder('默認排序')
  await expect(rows.first()).toContainText('HSI')
  await drag()
  await expect(rows.first()).toContainText('QQQ')

  await expect(main.locator('.watch-list-table .row').first()).toContainText('QQQ')

  await main.getByRole('button', { name: '繁體中文' }).click()
  await main.getByRole('menuitem', { name: 'English' }).click()
  await main.getByRole('dialog').getByRole('button', { name: '確定' }).click()
  await expect(rows.first()).toContainText('Nasdaq')
  await list.getByTitle('Close').click()
  await expect.poll(() => list.isClosed()).toBe(true)
  await services.close()
})
