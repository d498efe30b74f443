import type { Locator } from '@playwright/test'
import { expect, keepSettings, test } from '../client'

/** So many places show the whole mark, none but a part of it. */
const expectMarks = (places: Locator, count: number) =>
  expect
    .poll(() =>
      places.locator('.mark.delay').evaluateAll((marks) => {
        const endOf = (part: Element) => part.getBoundingClientRect().right
        return marks.filter((mark) => mark.clientWidth && endOf(mark) <= endOf(mark.parentElement!)).length
      }),
    )
    .toBeGreaterThanOrEqual(count)

test('a price that comes late says so wherever it stands', async ({ login, page }) => {
  await keepSettings(page, { langType: '3' })
  await login.logIn({ account: '800014', password: 'practice1' })
  await expectMarks(page.locator('.app-footer .indices'), 3)
  await page.locator('[title="Show as charts"]').click()
  await expectMarks(page.locator('.chart-header'), 7)

  await page.goto('/#/optional/hkHSI')
  await expectMarks(page.locator('.stock-detail [role=gridcell]'), 5)
  await page.goto('/#/ipo')
  await expectMarks(page.locator('[role=gridcell]'), 5)
  await page.goto('/#/trade?stock=hk00700')
  await expectMarks(page.locator('.mini-quote .price-line'), 1)
  await expectMarks(page.locator('.positions [role=gridcell]'), 3)
})
