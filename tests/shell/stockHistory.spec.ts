import { expect, type Page } from '@playwright/test'
import { LoginWindow } from '../journeys/loginWindow'
import { test } from './program'

/** As a chart does at a double click on a past day. */
const choose = (main: Page, symbol: string, time: string) =>
  main.evaluate(
    (params) => {
      const windowName = 'historyWindow'
      window.shellHost!.writeSetting('stockHistoryInfo', { value: params, time: null })
      const turnOpenWindow = () =>
        window.callShellBridge!.windowIpc(null, { windowName, ipcName: 'historyChangeStock', params })
      const size = { width: 960, height: 572 }
      window.callShellBridge!.createNewWindow(turnOpenWindow, windowName, size, '#/stockHistory')
    },
    { time, stock: `hk${symbol}`, stockInfo: { name: 'Practice', market: 'hk', symbol } },
  )

test('a trader reads the trades of a past day, and turns the same window to others', async ({ program }) => {
  const { createPractice } = await import(`${process.cwd()}/dist/practice/server.js`)
  const services = await createPractice({ port: 0, deliver: () => {} })
  await program.startClient(services.buildSettings)
  await new LoginWindow(await program.window('#/login')).logIn()
  const main = await program.window('#/quote')
  await choose(main, '00005', '2026-06-08')

  const history = await program.window('#/stockHistory')
  const figures = history.locator('.figures dd')
  const trades = history.locator('.history-tick li')
  await expect(trades).toHaveCount(100)
  await expect(history.locator('#stock-history-chart [class$=scaleX]')).toContainText('16:00')
  const monday = await figures.allTextContents()
  await trades.last().hover()
  await history.mouse.wheel(0, 5000)
  await expect(trades).toHaveCount(200)

  await history.locator('.day-picker button').first().click()
  await expect(history.locator('.day-picker input')).toHaveValue('2026-06-05')
  await expect(figures.first()).toHaveText(/^\d/)
  expect(await figures.allTextContents()).not.toEqual(monday)

  await choose(main, '00700', '2026-06-08')
  await expect(history.getByRole('heading', { name: '00700.HK' })).toBeVisible()
  await expect(trades).toHaveCount(100)
  expect(program.pages()).toHaveLength(2)

  await history.locator('.icon-guanbi').click()
  await expect.poll(() => history.isClosed()).toBe(true)
  await services.close()
})
