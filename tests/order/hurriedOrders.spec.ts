import { setTimeout as wait } from 'node:timers/promises'
import type { Page, Request, Response } from '@playwright/test'
import { createMarket } from '../../practice/market/market'
import { readQuote } from '../../practice/market/quote'
import { seededRandom } from '../../src/core/seededRandom'
import { expect, keepSettings, ofUser, openDesk, test as base } from '../client'
import { noteChoices, WISHES, type Wish } from './noteChoices'

/**
 * `PRESS_SECONDS=3600` goes on for an hour, in rounds that have a seed each. What is wrong names that of its round:
 * `SEED=…` repeats its choices. Services and client keep their own pace. With `QUESTIONS=1` the customer on the desk is
 * asked before each order, and confirms with Enter.
 */
let seed = (Number(process.env.SEED) || Date.now() % 1_000_000) - 1
const seconds = Number(process.env.PRESS_SECONDS) || 0
const isAsked = !!process.env.QUESTIONS
const PRESSES = 8
let random = Math.random
const below = (end: number) => Math.floor(random() * end)
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)]!

const market = createMarket()
const MARKETS = ['hk', 'us', 'sh', 'sz', 'usoption']
/** How a stock is traded now; its price is money. */
function stockOf(symbol: string) {
  const stock = MARKETS.map((name) => market.find(name, symbol)).find(Boolean)!
  return { lot: stock.lot, price: readQuote(stock, market.now()).price / 10 ** stock.priceBase }
}

/** The steps of a round, for who looks into what went wrong. */
const steps: string[] = []

/** What the customer has typed for each stock. */
const typed = { price: new Map<string, number[]>(), quantity: new Map<string, number[]>() }
/** What he could sell of it at any time: a click on a position fills that in. */
const sellable = new Map<string, number[]>()
async function notePositions(response: Response) {
  if (!response.url().includes('/query-asset-detail/')) return
  const text = await response.text().catch(() => '') // the page has gone
  JSON.parse(text || '{}', (_, value) => {
    if (value?.enableAmount === undefined) return value
    const { symbol, currentAmount, enableAmount } = value
    const amount = Math.min(Number(currentAmount), Number(enableAmount))
    sellable.set(symbol, [...(sellable.get(symbol) ?? []), amount])
  })
}
/** No ticket fills in such a figure by itself, nor is a part of it one that a ticket fills in. */
function aFigure(field: keyof typeof typed, symbol = '') {
  const { lot, price } = stockOf(symbol || '00700')
  const figure =
    field === 'price'
      ? (Math.round(price * oneOf([0.92, 0.93, 0.94, 0.95, 1.05, 1.06, 1.07, 1.08]) * 5) / 5).toFixed(1)
      : String(lot * (oneOf([2, 3, 4, 6, 7, 8, 9]) + (lot === 1 ? 20 : 0)))
  typed[field].set(symbol, [...(typed[field].get(symbol) ?? []), Number(figure)])
  return figure
}

/** What is wrong with an order that goes to the broker: it must be for what was chosen last, with figures for that. */
function faultOf(request: Request, taken: Set<number>) {
  const { symbol, entrustSide, entrustPrice, entrustQty } = request.postDataJSON()
  const order = `${entrustSide} ${symbol} ${entrustQty} at ${entrustPrice}`
  const wishes: Wish[] = JSON.parse(decodeURIComponent(request.headers()[WISHES] ?? '[]'))
  const wish = wishes.find(
    ({ press, ...wish }) => !taken.has(press) && wish.symbol === symbol && wish.side === entrustSide,
  )
  if (!wish) return { order, wanted: wishes.map(({ side, symbol }) => `${side} ${symbol ?? 'nothing'}`) }
  taken.add(wish.press)
  const { lot, price } = stockOf(symbol)
  const [prices = [], quantities = []] = [typed.price.get(symbol), typed.quantity.get(symbol)]
  /** The price of an option moves nearly as much as that of its stock, whatever it costs. */
  const margin = Math.max(price * 0.025, symbol.length > 6 ? 1 : 0.1)
  const isOwnPrice = Math.abs(entrustPrice - price) < margin || prices.includes(Number(entrustPrice))
  const isOwnQuantity = [lot, ...quantities, ...(sellable.get(symbol) ?? [])].includes(entrustQty)
  if (!isOwnPrice || !isOwnQuantity) return { order, typed: [...prices, ...quantities] }
}

/** A search that is late or comes to nothing, and a slow broker. */
const someFaults = () => [
  ...oneOf([
    [],
    [{ kind: 'stall', ms: below(800) }],
    [{ kind: 'stall', ms: below(3000) }],
    [{ kind: oneOf(['fail', 'drop']) }],
  ]).map((fault) => ({ path: '/quotes-search', ...fault })),
  ...(random() < 0.2
    ? [{ path: '/lumo-desk/api/order/stock-order-create', kind: 'stall', ms: 1500, times: 1 }]
    : []),
]

interface Hurry {
  /** Each round begins with it. */
  begin: () => Promise<unknown>
  /** The customer chooses, and goes on at once. */
  choose: () => Promise<unknown>
  /** He orders. */
  press: () => Promise<unknown>
  /** Who takes his time gets what he wants. Returns it. */
  calm: () => Promise<string>
}

base.use({ actionTimeout: 20_000 })
const test = base.extend<{
  setFaults: (faults: object[]) => Promise<unknown>
  hurry: (steps: Hurry) => Promise<void>
}>({
  setFaults: ({ context, services }, use) =>
    use((faults) =>
      context.request.put(`http://localhost:${services.port}/practice/faults`, { data: { faults } }),
    ),
  hurry: async ({ context, page, setFaults }, use) => {
    test.setTimeout(seconds * 1500 + 180_000)
    await context.addInitScript(noteChoices, WISHES)
    const faults: object[] = []
    const note = (fault: object) => {
      faults.push({ SEED: seed, ...fault, steps: steps.slice(-12) })
      console.log(JSON.stringify(faults.at(-1)))
    }
    page.on('response', notePositions)
    const orders: string[] = []
    let taken = new Set<number>()
    page.on('request', (request) => {
      if (request.method() !== 'POST' || !/order-create\//.test(request.url())) return
      const { entrustSide, symbol } = request.postDataJSON()
      orders.push(`${entrustSide} ${symbol}`)
      const fault = faultOf(request, taken)
      if (fault) note(fault)
    })

    /** The broker asks about large orders, and about prices far from the market's. */
    const no = page.getByRole('dialog').getByRole('button', { name: '取消' }).last()
    // One that he has just confirmed fades away before it can be clicked.
    await page.addLocatorHandler(no, () => no.click({ timeout: 1000 }).catch(() => {}), { noWaitAfter: true })
    const refuse = () => expect(no).toBeHidden()

    await use(async ({ begin, choose, press, calm }) => {
      let presses = 0
      const end = Date.now() + seconds * 1000
      do {
        random = seededRandom(++seed)
        console.log(`SEED=${seed}`)
        steps.length = 0
        for (const figures of Object.values(typed)) figures.clear()
        await begin()
        taken = new Set()
        for (let left = PRESSES; left; left--) {
          await refuse()
          const troubles = someFaults()
          steps.push(
            JSON.stringify(troubles.map(({ path, ...trouble }) => [path.split('/').at(-1), trouble])),
          )
          await setFaults(troubles)
          await choose()
          await refuse() // a question that fades away still takes the next click
          const placed = orders.length
          const { told, ...before } = await page.evaluate(() => ({
            told: window.told,
            wanted: window.chosen() ?? 'nothing',
            isBusy: !!document.querySelector('.stock-trade [aria-busy=true]'),
            isInert: !!document.querySelector('.stock-trade [inert]'),
            keyboard: document.activeElement?.className,
          }))
          await press()
          presses++
          await page.waitForTimeout(oneOf([0, 100, 600]))
          if (random() < 0.5) continue
          const isHeard = async () =>
            orders.length > placed || (await page.evaluate(() => window.told)) > told || no.isVisible()
          await expect
            .poll(isHeard, { timeout: 10_000 })
            .toBe(true)
            .catch(() => note({ silent: before }))
        }
        await setFaults([])
        await page.waitForTimeout(3000) // for what is still under way
        await refuse()
        const placed = orders.length
        const wanted = await calm()
        await expect.poll(() => orders.slice(placed), `SEED=${seed}`).toEqual([wanted])
      } while (Date.now() < end)
      console.log(`${orders.length} orders of ${presses} presses`)
      expect(faults).toEqual([])
    })
  },
})

/** Whatever lies over it, as a mouse does it. */
async function clickOn(page: Page, selector: string) {
  steps.push(selector)
  const find = () => page.locator(selector).first().boundingBox()
  const { x, y, height } = (await find()) ?? (await find())! // a button that gives way to another has no place
  await page.mouse.click(x + 10, y + height / 2)
}

async function typeInto(page: Page, field: string, text: string) {
  await clickOn(page, field)
  await page.keyboard.press('Control+A')
  steps.push(text)
  await page.keyboard.type(text, { delay: oneOf([0, 0, 30, 80]) })
}

const CODES = ['00700', '00005', '09988', '00388', '03690', 'AAPL', 'NVDA', 'TSLA']
const UNKNOWN = ['77777', 'QQQQX', '99998']
const TICKET = '.stock-trade .stock-field input'
const LINKED_PANEL = '.panel-frame:has(.mini-quote) .stock-search input'
const PRICE = '.stock-trade .mq-price input'

/** Often he chooses the stock that he has chosen before. */
async function typeCode(page: Page, field: string) {
  const isKnown = random() < 0.8
  const before = await page.evaluate(() => window.chosen())
  const code = isKnown ? oneOf([...CODES, ...Array<string>(4).fill(before ?? '00700')]) : oneOf(UNKNOWN)
  await typeInto(page, field, code)
  await page.waitForTimeout(oneOf([0, 0, 100, 250, 400, 1000]))
  await page.evaluate((code) => window.choose(code), isKnown ? code : undefined)
  const way = oneOf(['Enter', 'Enter', 'Tab', 'click'])
  steps.push(way)
  if (way === 'click') await clickOn(page, PRICE)
  else await page.keyboard.press(way)
}

async function fillIn(page: Page, isAtPrice: boolean) {
  const symbol = await page.evaluate(() => window.chosen())
  const [price, quantity] = [aFigure('price', symbol), aFigure('quantity', symbol)]
  if (isAtPrice) {
    steps.push(price, 'Enter', quantity)
    await page.keyboard.type(price)
    await page.keyboard.press('Enter')
    return page.keyboard.type(quantity)
  }
  if (random() < 0.5) await typeInto(page, PRICE, price)
  if (random() < 0.5) await typeInto(page, '.stock-trade .quantity-field input', quantity)
}

test('who is in a hurry on the desk trades what he has chosen last', async ({ page, login, hurry }) => {
  await page.setViewportSize({ width: 1960, height: 900 })
  const key = (label: string, type: string) => ({
    label,
    val: label.toLowerCase(),
    eventName: 'SHORTCUT_TRADE_ACTION',
    params: { action: 'submit', type },
  })
  const settings = {
    shortcutKeyList: [key('F1', 'buy'), key('F2', 'sell')],
    settings_trade: { submitOrderConfirm: isAsked, cancelOrderConfirm: false },
  }
  await keepSettings(page, ofUser(settings))
  await login.logIn()
  await openDesk(page)

  /** Whether he has seen the question or not. */
  async function confirm(pace: number) {
    await page.waitForTimeout(pace)
    steps.push(`Enter after ${pace}`)
    await page.keyboard.press('Enter')
  }

  const inTicket = () => typeCode(page, TICKET)
  const inPanel = () => typeCode(page, LINKED_PANEL)
  const inPositions = () => clickOn(page, `.positions .body .row >> nth=${below(4)} >> button`)
  const ways = [inTicket, inTicket, inPanel, inPanel, inPositions]

  await hurry({
    begin: () => page.goto('/#/trade?stock=hk00700'),
    async choose() {
      // What is typed beside the fields may have led to another page.
      if (!page.url().endsWith('/trade')) await page.goto('/#/trade')
      if (random() < 0.3) await oneOf(ways)()
      const way = oneOf(ways)
      await way()
      await page.waitForTimeout(oneOf([0, 0, 0, 50, 300, 1500]))
      // The keyboard is in the price by then, and Enter leads on to the quantity.
      await fillIn(page, way !== inPositions && random() < 0.4)
    },
    async press() {
      await oneOf([
        () => {
          steps.push(oneOf(['F1', 'F2']))
          return page.keyboard.press(steps.at(-1)!)
        },
        () => clickOn(page, oneOf(['.stock-trade .side.buy', '.stock-trade .side.sell'])),
      ])()
      if (isAsked) await confirm(oneOf([30, 150, 700]))
    },
    async calm() {
      await typeInto(page, TICKET, '09988')
      await page.getByRole('option', { name: '09988' }).click()
      await page.evaluate(() => window.choose('09988'))
      await expect(page.locator('.stock-trade .stock-field')).toContainText('09988')
      await fillIn(page, true)
      await page.locator('.stock-trade .side.buy').click()
      if (isAsked) {
        await page.waitForFunction(() => document.activeElement?.closest('.order-confirm-dialog'))
        await confirm(1000)
      }
      return 'B 09988'
    },
  })
})

test('who is in a hurry in the hosted edition trades the option and the side that he has chosen last', async ({
  page,
  login,
  services,
  hurry,
}) => {
  await page.setViewportSize({ width: 1600, height: 900 })
  const authorized = page.waitForRequest((request) => !!request.headers().authorization)
  await login.logIn({ account: '800022', password: 'practice1' })
  const { authorization = '' } = (await authorized).headers()
  await page.goto('about:blank')

  // The customer wants no questions, and the page learns that late.
  const free = { secreFree: true, amendment: true, orders: true, costPrice: '0' }
  const update = `http://localhost:${services.port}/lumo-desk/api/user/zv-need-trade-pwd-update/v1`
  await page.request.post(update, { headers: { authorization }, data: free })
  await page.route(/zv-need-trade-pwd\//, async (route) => {
    await wait(oneOf([0, 0, 300, 1500]))
    const headers = {
      'access-control-allow-origin': route.request().headers().origin!,
      'access-control-allow-credentials': 'true',
    }
    await route.fulfill({ headers, json: { code: 0, msg: '', data: free } })
  })

  const underlying = page.getByLabel('相關標的股')
  const rows = page.locator('.chain-table .row[data-code]')
  async function trade(row: number, item: string) {
    steps.push(`${item} ${row}`)
    await rows.nth(row).locator('[role=gridcell]:not([data-key])').last().click({ button: 'right' })
    await page.getByRole('menuitem', { name: item }).click()
    await expect(page.locator('.pop-menu, .pop-menu-mask')).toHaveCount(0) // until then it takes the next click
  }
  await hurry({
    async begin() {
      await page.goto('about:blank')
      await page.goto(`http://quelvar.localhost:${services.port}/?accessToken=${authorization}`)
      await underlying.fill('AAPL')
      await page.getByRole('option', { name: 'AAPL' }).click()
      await expect(rows.first()).toBeVisible()
      // None opens when he has gone on to another stock by then, and there would be nothing to press.
      await trade(0, '閃電買入')
      await expect(page.locator('.stock-trade')).toBeVisible()
    },
    async choose() {
      if (random() < 0.3) {
        await underlying.click()
        await page.keyboard.type(oneOf(['AAPL', 'NVDA', 'SPY', 'QQQQX']))
        await page.waitForTimeout(oneOf([0, 300, 600]))
        await page.keyboard.press('Enter')
      }
      for (let times = oneOf([1, 1, 2]); times; times--)
        await trade(below(4), oneOf(['閃電買入', '閃電賣出']))
      await page.waitForTimeout(oneOf([0, 0, 0, 50, 300, 2000]))
    },
    press: () => clickOn(page, '.stock-trade footer .side'),
    async calm() {
      await trade(1, '閃電買入')
      const code = await page.evaluate(() => window.chosen())
      await expect(page.locator('.option-head')).toContainText(code!)
      await page.locator('.stock-trade footer').getByRole('button', { name: '買入' }).click()
      return `B ${code}`
    },
  })
})
