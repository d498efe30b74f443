import type { Page } from '@playwright/test'

export interface Screen {
  /** What the screen asks for: how the addresses end. */
  calls: string[]
  open(page: Page): Promise<unknown>
  /** Until it is opened again nothing of it is left. */
  leave(page: Page): Promise<unknown>
  area: string
  /** What the user asks for himself when he opens it: should it fail, he is told, and does so again. */
  byHand?: string[]
  /** It is asked for again and again: a ranking that the services leave out has not come yet. */
  isPolled?: boolean
}

export const go = (hash: string) => (page: Page) => page.evaluate((hash) => void (location.hash = hash), hash)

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
  byHand: ['v3/detail'],
})

/** Over the user's own page. */
const money = (name: string, calls: string[]): Screen => ({
  calls,
  async open(page) {
    await go('#/personal')(page)
    await page.getByRole('button', { name }).click()
  },
  async leave(page) {
    await page.keyboard.press('Escape')
    await page.locator('.exchange').waitFor({ state: 'detached' })
  },
  area: '.exchange',
})

/** Lists of choices and menus that are open. */
const POPPED = '[id^=el-popper-container]'

const statements = ['financeindicatorchart', 'incomestatementchart', 'balancesheetchart', 'cashflowchart']

/** By the stock that is open before, or none. */
export const journeys: Record<string, { stock?: string; screens: Record<string, Screen> }> = {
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

/** Odd answers are not tried on these. */
export const dialogsAndMenus: typeof journeys = {
  'dialogs and menus': {
    screens: {
      services: page('#/personal', ['get-app-system-info/v2'], { area: '.personal', leave: go('#/news') }),
      exchange: money('貨幣兌換', ['init-currency-exchange-page/v1']),
      transfer: money('資金調撥', ['init-cash-transfer-page/v1']),
      industries: {
        ...page('#/quote/hkStock', ['industrycategory/stocknum'], { area: POPPED }),
        async open(page) {
          await go('#/quote/hkStock')(page)
          await page.getByRole('tab', { name: '行業', exact: true }).first().click()
        },
      },
      ticket: {
        ...page('#/trade?stock=usAAPL', ['stock-listBasicInfo/v1'], { area: POPPED }),
        async open(page) {
          await go('#/trade?stock=usAAPL')(page)
          await page.locator('.stock-trade').getByText('限價單').click()
        },
      },
      about: {
        ...page('#/settings', ['get-app-system-info/v2'], { area: '.settings-window main' }),
        async open(page) {
          await go('#/settings')(page)
          await page.getByRole('button', { name: '關於我們' }).click()
        },
      },
    },
  },
}

/** An account that has exercised an option, too. */
export const USER = { account: '800022', password: 'practice1' }
