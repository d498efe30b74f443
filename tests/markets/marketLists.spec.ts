/*
 * Walks through the market lists by mouse and by keyboard: tabs for the markets, menus for
 * industries and indices, sorting, scrolling, and the way into a single stock and back. Small
 * helpers make locators that look up their elements anew at each use, while `column` and
 * `isFalling` turn the drawn rows into values to judge. Where a list has yet to load or sort
 * itself, those values are polled until they fit.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../client'

const rows = (page: Page) => page.getByRole('grid').locator('.row')
const tabs = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })
/** The markets come before the groups of the watch list, some of which have the same names. */
const tab = (page: Page, name: string) => tabs(page, name).first()
const entry = (page: Page, name: string) => page.getByRole('menuitemradio', { name, exact: true })
/** Texts of a column, as far as its cells are drawn. */
const column = (page: Page, number: number) =>
  rows(page).evaluateAll(
    (all, number) => all.map((row) => row.querySelectorAll('[role=gridcell]')[number]?.textContent ?? ''),
    number,
  )

test('a trader goes through the stocks of an industry, and opens one', async ({ login, page }) => {
  await login.logIn()
  await tab(page, '港股').click()
  await tab(page, '主板').click()
  await expect(rows(page).first()).toContainText('%')
  await tab(page, '美股').click()
  await expect(tab(page, '美股熱點')).toHaveAttribute('aria-selected', 'true')
  await tab(page, '港股').click()
  await expect(tab(page, '主板')).toHaveAttribute('aria-selected', 'true')

  await tab(page, '行業').click()
  await entry(page, '銀行').click()
  await expect(tab(page, '銀行')).toHaveAttribute('aria-selected', 'true')
  await expect.poll(async () => (await column(page, 2)).every((name) => name.endsWith('銀行'))).toBe(true)

  await page.getByRole('button', { name: '最新價' }).click()
  const prices = async () => (await column(page, 3)).map(Number)
  await expect.poll(async () => isFalling(await prices())).toBe(true)

  await rows(page).first().hover()
  const bar = (await page.getByRole('grid').locator('..').locator('.scrollable-y-bar').boundingBox())!
  await page.mouse.move(bar.x + 4, bar.y + 4)
  await page.mouse.down()
  // The pointer goes 1000 pixels down, so that the list reaches its end without the test knowing
  // how long the bar is.
  await page.mouse.move(bar.x + 4, bar.y + 1000, { steps: 5 })
  await page.mouse.up()
  const last = rows(page).last()
  // The grid draws only a part of its rows, so the last one drawn is the end of the list only when
  // its index equals the row count.
  await expect(last).toHaveAttribute(
    'aria-rowindex',
    (await page.getByRole('grid').getAttribute('aria-rowcount'))!,
  )
  await expect(last).toContainText('銀行')
  const [symbol] = (await last.getByRole('gridcell').nth(1).textContent())!.match(/\d+/)! // without its mark
  await last.dblclick()
  await expect(page).toHaveURL(new RegExp(`optional/hk${symbol}`))

  await page.keyboard.press('Escape')
  await expect(page.locator('.row[aria-selected=true]')).toContainText(symbol)
  // Read once, without a poll: the sorting must be there already when the list is back.
  expect(isFalling(await prices())).toBe(true)
})

/**
 * Equal neighbours count as falling: 9, 7, 7, 5, 4, 2 passes, but 9, 7, 8, 5, 4, 2 fails at the 8.
 * Five prices or fewer fail, so a list that is still filling cannot pass. Text that is no number
 * arrives as NaN, which fails the comparison too.
 */
const isFalling = (prices: number[]) =>
  prices.length > 5 && prices.every((price, place) => !place || price <= prices[place - 1]!)

test('the lists of a market are found by keyboard alone', async ({ login, page }) => {
  await login.logIn()
  await tab(page, '美股').click()
  // A list that has yet to come takes no focus.
  await expect(page.locator('.picker-entry', { hasText: '全部行業' })).toBeAttached()
  await tab(page, '全部美股').focus()
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowRight', 'Enter']) await page.keyboard.press(key)
  await expect(entry(page, '全部行業')).toBeFocused()
  // 銀行 is yínháng in pinyin, so the letter leads to it from the first entry.
  await page.keyboard.press('y')
  await expect(entry(page, '銀行')).toBeFocused()
  await page.keyboard.press('Enter')
  await expect(entry(page, '銀行')).toBeHidden()
  // The focus returns to the tab, which now bears the name of the chosen industry; the next Enter
  // therefore opens the menu again, on that entry.
  await expect(tab(page, '銀行')).toBeFocused()

  await page.keyboard.press('Enter')
  await expect(entry(page, '銀行')).toBeFocused()
  await page.keyboard.press('Escape')
  await expect(entry(page, '銀行')).toBeHidden()
  await expect(tab(page, '銀行')).toHaveAttribute('aria-selected', 'true')
  await expect(page).toHaveURL(/usStock$/)
})

test('a trader sees what moves Hong Kong, and what is bought there through Stock Connect', async ({
  login,
  page,
}) => {
  await login.logIn()
  await tab(page, '港股').click()
  await page.getByRole('button', { name: /^恆生指數.?$/ }).click()
  await page.getByRole('menuitem', { name: '紅籌指數' }).click()
  await expect(page.getByRole('button', { name: /^紅籌指數.?$/ })).toBeVisible()
  await expect(page.getByText(/升\d+家/)).toBeVisible()

  await tab(page, 'A股通').click()
  // The last tab of this name is wanted here, which `tab` would not give, as it takes the first.
  await tabs(page, '港股通').last().click()
  const board = page.getByRole('grid').last()
  const names = () => board.locator('.row').allTextContents()
  await expect.poll(async () => (await names()).length).toBeGreaterThan(5)
  const before = await names()
  await page.locator('.day').last().click()
  await page.getByRole('option').filter({ visible: true }).nth(3).click()
  // A board that is empty while it loads has `undefined` as its first row, which differs from
  // `before[0]` as well; the count keeps that from passing.
  await expect.poll(async () => (await names()).length > 5 && (await names())[0] !== before[0]).toBe(true)
  await board.locator('.row').first().dblclick()
  await expect(page).toHaveURL(/optional\/hk\d{5}/)
})
