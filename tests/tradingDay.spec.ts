import type { Page } from '@playwright/test'
import { expect, test } from './client'

interface Screen {
  hash: string
  /** Is opened first. */
  tab?: string
  /** What is compared. */
  regions: string[]
}

/** What stays open from one day to the next. */
const screens: Record<string, Screen> = {
  desk: {
    hash: '#/trade?stock=usAAPL',
    regions: ['.mini-quote', '.optional-stock-bar', '.positions', '.today-orders', '.app-footer .indices'],
  },
  'stock in Hong Kong': { hash: '#/optional/hk00700', regions: ['.screen'] },
  'US stock': { hash: '#/optional/usAAPL', regions: ['.screen'] },
  option: { hash: '#/optional/usoptionAAPL270115C120000', regions: ['.screen'] },
  company: { hash: '#/optional/hk00700', tab: '簡況', regions: ['.stock-detail'] },
  brokers: { hash: '#/optional/hk00700', tab: '分析', regions: ['.stock-detail'] },
  'chain of options': { hash: '#/quote/usOption/usAAPL', regions: ['.screen'] },
  market: { hash: '#/quote/hkStock', regions: ['.screen'] },
  warrants: { hash: '#/quote/round/roundHot', regions: ['.screen'] },
  'Stock Connect': { hash: '#/quote/hshk', regions: ['.screen'] },
}

/** The windows are opened at the first of them. */
const moments = {
  'before the opening': '2026-07-08T09:25+08:00',
  'after the opening': '2026-07-08T09:31+08:00',
  'after the close, before New York opens': '2026-07-08T04:30-04:00',
  'after the opening in New York': '2026-07-08T09:31-04:00',
  'the next morning': '2026-07-09T09:31+08:00',
}

/** Texts of each region. */
const read = (page: Page, regions: string[]) =>
  page.evaluate(
    (regions) =>
      regions.map((region) =>
        [...document.querySelectorAll<HTMLElement>(region)].map(({ innerText }) => innerText).join('\n'),
      ),
    regions,
  )

test('what stays open through a trading day shows what a fresh window shows', async ({
  login,
  page,
  context,
  services,
}) => {
  test.setTimeout(300_000) // a busy machine takes long for so many windows
  const setClock = (data: object) =>
    page.request.post(`http://localhost:${services.port}/practice/clock`, { data })
  const [first, ...later] = Object.entries(moments).map(([name, text]) => [name, Date.parse(text)] as const)
  const opening = first![1]
  await setClock({ time: opening, stands: true })
  await context.clock.install({ time: opening })
  await page.reload()
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)

  const open = async ({ hash, tab, regions }: Screen) => {
    const window = await context.newPage()
    await window.goto(`/${hash}`)
    if (tab) await window.getByRole('tab', { name: tab }).click()
    await expect.poll(() => read(window, regions), { timeout: 120_000 }).not.toContain('')
    return window
  }
  const held = await Promise.all(
    Object.entries(screens).map(async ([name, screen]) => ({ name, screen, window: await open(screen) })),
  )

  let now = opening
  for (const [moment, time] of later) {
    // The market goes first: whoever asks now and then does so as the clock of the windows follows.
    await setClock({ time, stands: true })
    await context.clock.fastForward(time - now)
    now = time
    await Promise.all(
      held.map(async ({ name, screen, window }) => {
        const fresh = await open(screen)
        const compare = async () =>
          expect(await read(window, screen.regions), `${name}, ${moment}`).toEqual(
            await read(fresh, screen.regions),
          )
        await expect(compare).toPass({ timeout: 60_000 })
        await fresh.close()
      }),
    )
  }
  await setClock({})
})
