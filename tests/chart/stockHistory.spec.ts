/*
 * Opens the window for a past day from the daily chart of the client program, and checks that a
 * second double click turns that window to another day instead of opening one more. The main
 * window stays in use beside it: its chart picks the day, and the history window shows the
 * figures, trades and price line for it.
 */
import { expect } from '@playwright/test'
import { LoginWindow } from '../loginWindow'
import { test } from '../program'

test('a double click on a past day opens its window, which the next one turns to another day', async ({
  program,
}) => {
  const { createPractice } = await import(`${process.cwd()}/dist/practice/server.js`)
  const services = await createPractice({ port: 0, deliver: () => {} })
  await program.startClient(services.buildSettings)
  await new LoginWindow(await program.window('#/login')).logIn()
  const main = await program.window('#/quote')
  await main.getByText('Quotes', { exact: true }).click()
  await main.getByRole('tab', { name: 'D', exact: true }).click()
  const chart = main.locator('.stock-chart .kline-chart')
  // A dash in the axis means dates, as opposed to times like 16:00, so the daily bars are there to
  // be clicked.
  await expect(chart.locator('[class$=scaleX]')).toContainText('-')
  await chart.dblclick({ position: { x: 200, y: 150 } })

  const history = await program.window('#/stockHistory')
  const day = history.locator('.day-picker input')
  const figures = history.locator('.figures dd')
  const trades = history.locator('.history-tick li')
  await expect(trades).toHaveCount(100)
  await expect(history.locator('#stock-history-chart [class$=scaleX]')).toContainText('16:00')
  // Read only after trades and axis have come, so the figures kept for comparison belong to a
  // loaded day.
  const [first, firstFigures] = [await day.inputValue(), await figures.allTextContents()]
  await trades.last().hover()
  await history.mouse.wheel(0, 5000)
  await expect(trades).toHaveCount(200)

  // This point lies 150 pixels to the right of the first, so the day has to be a later one.
  await chart.dblclick({ position: { x: 350, y: 150 } })
  await expect(day).not.toHaveValue(first)
  const second = await day.inputValue()
  expect(second > first).toBe(true)
  // One day back from the second day is still not the first, so the figures have to differ from
  // those kept above.
  await history.getByTitle('Previous day').click()
  await expect(day).not.toHaveValue(second)
  await expect(figures.first()).toHaveText(/^\d/)
  expect(await figures.allTextContents()).not.toEqual(firstFigures)
  // The main window and one history window: the second double click has added none.
  expect(program.pages()).toHaveLength(2)

  await history.getByTitle('Close').click()
  await expect.poll(() => history.isClosed()).toBe(true)
  await services.close()
})
