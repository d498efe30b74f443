import type { Page } from '@playwright/test'
import { expect, test } from './client'
import { replay, type Change } from './replay'

/** Puts another value in place of each part of an answer, the innermost first. */
function deep(change: Change): Change {
  const walk = (part: unknown): unknown => {
    if (Array.isArray(part)) return change(part.map(walk))
    if (typeof part !== 'object' || part === null) return change(part)
    return change(Object.fromEntries(Object.entries(part).map(([name, value]) => [name, walk(value)])))
  }
  return walk
}

/** The `null` comes last: in some lists the place tells what a record is. */
function writeOddly(part: unknown) {
  if (typeof part === 'number') return String(part)
  return Array.isArray(part) && typeof part[0] === 'object' ? [...part, null] : part
}

const leaveOut = (part: unknown) => (typeof part === 'object' ? part : null)

/** What a service may say in place of its true answer, and how a screen takes it. */
const odd: { name: string; change: Change; reads: 'as true' | 'as empty' | 'as failure' | 'somehow' }[] = [
  { name: 'numbers as text, null among records', reads: 'as true', change: deep(writeOddly) },
  { name: 'records without fields', reads: 'somehow', change: deep(leaveOut) },
  { name: 'null', reads: 'as empty', change: () => null },
  { name: 'nothing in it', reads: 'as empty', change: (data) => (Array.isArray(data) ? [] : {}) },
  { name: 'another kind', reads: 'as failure', change: (data) => (Array.isArray(data) ? {} : []) },
]

interface Screen {
  /** What the screen asks for: how the addresses end. */
  calls: string[]
  open(page: Page): Promise<unknown>
  /** Until it is opened again nothing of it is left. */
  leave(page: Page): Promise<unknown>
  area: string
  /** It is asked for again and again: a ranking that the services leave out has not come yet. */
  isPolled?: boolean
}

const go = (hash: string) => (page: Page) => page.evaluate((hash) => void (location.hash = hash), hash)

/** Another screen has taken its place. */
async function goAway(page: Page) {
  await go('#/personal')(page)
  await page.locator('.personal').waitFor()
}

const page = (hash: string, calls: string[], more: Partial<Screen> = {}): Screen => ({
  ...{ calls, open: go(hash), leave: goAway, area: '.screen' },
  ...more,
})

const tab = (name: string, calls: string[]): Screen => {
  const click = (name: string) => (page: Page) =>
    page.locator('.stock-detail').getByRole('tab', { name, exact: true }).click()
  return { calls, open: click(name), leave: click('盤口'), area: '.stock-detail .middle' }
}

/** Of the dialog; without a name the one on which it opens. */
const section = (calls: string[], group?: string, name?: string): Screen => ({
  calls,
  async open(page) {
    await page.keyboard.press('F10')
    const menu = page.locator('.company-data nav')
    for (const button of [group, name])
      if (button) await menu.getByRole('button', { name: button, exact: true }).click()
  },
  async leave(page) {
    await page.keyboard.press('F10')
    await page.locator('.company-data').waitFor({ state: 'detached' })
  },
  area: '.company-data',
})

const statements = ['financeindicatorchart', 'incomestatementchart', 'balancesheetchart', 'cashflowchart']

/** By the stock that is open before, or none. */
const journeys: Record<string, { stock?: string; screens: Record<string, Screen> }> = {
  markets: {
    screens: {
      hot: page('#/quote/hkStock', ['v2-2/rank'], { isPolled: true }),
      connect: page('#/quote/hshk', [
        'trade-date',
        'capflow-kline',
        'v2-2/scm',
        'capflow-rank',
        'traded-active',
      ]),
      ipo: page('#/ipo', ['ipo-list/v1', 'iporecord-list/v1', 'query-ipo-grey/v1', 'v2-2/rank']),
      news: page('#/news', ['recommendnewsbylang', 'v1/detail', 'query/stock']),
      signals: page('#/stareWaterfall', ['signal/list'], { area: '.stare-waterfall' }),
    },
  },
  'warrants and options': {
    screens: {
      overview: page('#/quote/round/roundHot', ['amount', 'stathistory', 'netinflowrank']),
      distribution: page('#/quote/round/bullBearDistribution', [
        'warrantcbbc/top',
        'v1/ranges',
        'v1/details',
      ]),
      list: page('#/quote/round/turboBullBear', ['warrantissuer', 'v2/warrants'], { isPolled: true }),
      exercises: page('#/option-grid', ['option-exercise-apply-page/v1'], { area: '.exercise-records' }),
      chain: page('#/quote/usOption/usAAPL', ['optionaggregate', 'optiondate', 'optionchain']),
    },
  },
  'what the user has': {
    screens: {
      orders: page('#/trade?stock=hk00700', ['today-list/v1'], { area: '.today-orders' }),
      positions: page('#/trade?stock=hk00700', ['asset-detail/v1'], { area: '.positions' }),
    },
  },
  'a company in Hong Kong': {
    stock: 'hk00700',
    screens: {
      capital: tab('資金', ['mincapflow', 'v2-2/capflow']),
      finance: tab('財務', statements),
      profile: tab('簡況', ['companyprofile', 'stockdetail']),
      analysis: tab('分析', ['broker/list', 'sellingratio', 'hshkconnratio/list', 'hshkconnratio/change']),
    },
  },
  'the data of a company': {
    stock: 'hk00700',
    screens: {
      dialog: section(['companyprofile', 'buyback-detail', 'split-comb-detail']),
      holdings: section(['shareholder-detail'], '股東股本', '持股明細'),
      trades: section(['hold-share-change'], '股東股本', '持股變動'),
      income: section(['incomestatementlist'], '財務分析', '利潤表'),
      dividends: section(['stockdetail'], '公司行動', '分紅送轉'),
    },
  },
  'a warrant': { stock: 'hk13003', screens: { terms: tab('簡況', ['hkwarrant']) } },
  'a company on the mainland': {
    stock: 'sh601915',
    screens: {
      finance: tab('財務', statements),
      profile: tab('簡況', ['a/companyprofile', 'dividendrecord']),
      holders: section(['tenholders'], '股東股本', '主要股東'),
      balance: section(['balancesheetlist'], '財務分析', '資產負債表'),
      // It comes with the stock, so another one takes its place.
      news: page('#/optional/hk00700', ['individualbylang'], {
        leave: go('#/optional/hk00005'),
        area: '.bottom-area',
      }),
    },
  },
}

/** He has exercised an option too. */
const USER = { account: '800022', password: 'practice1' }

const SIGNS_OF_A_FAULT = /NaN|undefined|null|Infinity|\[object|頁面加載失敗/

for (const [journey, { stock, screens }] of Object.entries(journeys))
  test(`odd answers about ${journey} take no screen down, and none passes for another`, async ({
    login,
    page,
    services,
  }) => {
    const setFaults = (faults: object[]) =>
      fetch(`http://localhost:${services.port}/practice/faults`, {
        method: 'PUT',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ faults }),
      })
    await setFaults([{ path: '/ws', kind: 'refuse' }]) // what is pushed would change the screens
    await login.logIn(USER)
    await expect(page).toHaveURL(/optionalStock$/)
    const answers = await replay(page)
    const errors: string[] = []
    page.on('pageerror', (error) => errors.push(String(error)))
    page.on('console', (line) => line.type() === 'error' && errors.push(line.text()))
    if (stock) {
      await go(`#/optional/${stock}`)(page)
      await expect(page.locator('.stock-detail')).toContainText(stock.slice(2))
      await answers.rest()
    }

    for (const [name, { calls, open, leave, area, isPolled }] of Object.entries(screens)) {
      const isAsked = (call: string) => [...answers.asked].some((path) => path.endsWith(call))
      const read = () => page.locator(area).innerText()
      /** Opens the screen, and leaves it when all is said about it. */
      const show = async (isReady: () => boolean, look: () => Promise<unknown>) => {
        answers.asked.clear()
        await open(page)
        await expect.poll(isReady, { intervals: [20], message: `${name}: ${calls}` }).toBe(true)
        await answers.rest()
        await look()
        await leave(page)
      }
      const isWhole = () => calls.every(isAsked)
      await show(isWhole, read)
      let truth = ''
      await show(isWhole, () =>
        expect.poll(async () => truth === (truth = await read()), { intervals: [200] }).toBe(true),
      )

      for (const { name: oddity, change, reads } of odd)
        // Some calls follow from the answers to others: their turn comes when those are true.
        for (let left = calls; left.length; left = left.filter((call) => !isAsked(call))) {
          errors.length = 0
          answers.change(left, change)
          await show(
            () => left.some(isAsked),
            async () => {
              const what = `${name}, ${oddity}: ${left.filter(isAsked)}`
              if (reads === 'as true') await expect.soft.poll(read, what).toBe(truth)
              const text = await read()
              expect.soft(text, what).not.toMatch(SIGNS_OF_A_FAULT)
              if (reads === 'as empty' && !isPolled) expect.soft(text, what).not.toContain('失敗')
              if (reads === 'as failure') expect.soft(text, what).not.toContain('暫無')
              expect.soft(errors, what).toEqual([])
            },
          )
          answers.change([])
        }
    }
    await setFaults([])
  })
