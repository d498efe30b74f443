/*
 * Opens a stock page whose localStorage throws on each access and checks that the chart still
 * appears with no uncaught error.
 */
import { expect, test } from './client'

test('a page within that of another site works without the browser’s storage', async ({ page, services }) => {
  const failures: Error[] = []
  // Listens before the page loads, so errors during its start are caught too.
  page.on('pageerror', (error) => failures.push(error))
  // As a browser does that keeps its storage from framed pages.
  await page.addInitScript(() =>
    Object.defineProperty(window, 'localStorage', {
      // A getter that throws makes even reading window.localStorage fail, not just its methods.
      get() {
        throw new DOMException('Access is denied for this document.', 'SecurityError')
      },
    }),
  )
  await page.goto(`http://quelvar.localhost:${services.port}/#/optional/hk00700`)
  await expect(page.locator('.kline-chart')).toBeVisible()
  expect(failures).toEqual([])
})
