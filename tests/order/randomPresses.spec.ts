/*
 * Plays random clicks and keys against a running desk and checks that each order or cancel request
 * it sends can be given a press of its own. A script put into the pages adds to a request, in a
 * header, the wishes noted at the presses; readSent keeps the presses whose wish agrees with the
 * body, and the judge shares them out. A request left without a press lands in the faults list,
 * which is checked after each step. All choices draw on one seeded generator, so an added or moved
 * draw changes every later choice of a given seed.
 */
import type { Page, Request } from '@playwright/test'
import { seededRandom } from '../../src/core/seededRandom'
import { expect, hold, keepSettings, ofUser, openDesk, test } from '../client'
import { JOINED, notePresses, WISHES, type HotKey, type Wish } from './notePresses'

/** The line that a run prints repeats its choices: put it before the command. Services and client keep their own pace. */
const seed = Number(process.env.SEED) || Date.now() % 1_000_000
/**
 * Unset, unreadable and 0 all fall back to 20 seconds.
 */
const seconds = Number(process.env.PRESS_SECONDS) || 20
const random = seededRandom(seed)
/**
 * A whole number from 0 to end - 1: a draw of 0.99 with end 4 gives 3.
 */
const below = (end: number) => Math.floor(random() * end)
/**
 * An entry listed twice is twice as likely, which the lists below use as weights. An empty list
 * would give undefined in spite of the type, so callers must rule it out.
 */
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)]!

const USER = { account: '800023', password: 'practice1' }

/**
 * One table serves both ends: params go into the user's shortcut settings, and the whole entry
 * goes to the page script that notes presses. A key with a side also counts among ORDER_KEYS.
 */
const hotKeys: Record<string, HotKey & { params: object }> = {
  F1: { side: 'B', params: { action: 'submit', type: 'buy' } },
  F2: { side: 'S', params: { action: 'submit', type: 'sell' } },
  F3: { side: 'B', isWhole: true, params: { action: 'cashBuy', type: 'buy', ratio: 1 / 4 } },
  F4: { side: 'S', isWhole: true, params: { action: 'holdSell', type: 'sell', ratio: 1 / 2 } },
  F6: { params: { action: 'fillPrice', priceKey: 'bidPrice', maxBuyCount: true, ratio: 1 / 4 } },
  F7: { params: { action: 'fillPrice', priceKey: 'latestPrice' } },
  F8: { params: { action: 'priceInput', direction: 'plus' } },
  F9: { cancels: true, params: { action: 'killOrder' } },
}
const shortcuts = Object.entries(hotKeys).map(([key, { cancels, params }]) => {
  const eventName = cancels ? 'SHORTCUT_ORDER_ACTION' : 'SHORTCUT_TRADE_ACTION'
  return { label: key, val: key.toLowerCase(), eventName, params }
})
const settings = {
  ...ofUser(
    {
      shortcutKeyList: [
        ...shortcuts,
        { label: 'fast trade', val: 'space', eventName: 'SHORTCUT_FAST_TRADE' },
      ],
      settings_trade: { submitOrderConfirm: false, cancelOrderConfirm: false },
    },
    USER,
  ),
  // The number of an order stands in view.
  'sort-order-today': 'orderId',
  'sort-order-all': 'orderId',
}

/** As the ticket names what the broker is sent. */
const TYPES: Record<string, string> = {
  ELMT: '增強限價單',
  LMT: '限價單',
  MKT: '市價單',
  AM: '競價市價單',
  AL: '競價限價單',
  SP: '特別限價單',
  NT: '夜盤限價單',
  30: '當現價上升到達（條件單）',
  31: '當現價下降到達（條件單）',
  32: '止蝕/追價（條件單）',
  33: '雙向限價盤（條件單）',
}

/** What came to the broker, and the presses of which it may have come. */
interface Sent {
  body: Record<string, unknown>
  wishes: Wish[]
  /**
   * Only presses of wishes that agree with the body; the other wishes stay in the field above,
   * where a failure prints them.
   */
  presses: string[]
}

/**
 * Without the header the wishes are an empty list, so the request has no press and counts as a
 * fault.
 */
function readSent(request: Request, page: string): Sent {
  const body = request.postDataJSON()
  const wishes: Wish[] = JSON.parse(decodeURIComponent(request.headers()[WISHES] ?? '[]'))
  const asShown: Record<string, unknown> = {
    orderId: body.orderId,
    symbol: body.symbol,
    side: body.entrustSide,
    type: TYPES[body.tradePeriod === 'NT' ? 'NT' : (body.conditionType ?? body.entrustProp)],
    price: Number(body.entrustPrice),
    quantity: body.entrustQty,
  }
  // Strict equality on the wanted names alone, hence the Number() around the price: '61.50' must
  // equal 61.5. A name missing from wanted is not compared.
  const isMeant = ({ wanted }: Wish) =>
    Object.entries(wanted).every(([name, value]) => asShown[name] === value)
  // The window's name goes in front, so that equal press labels from two windows stay two presses.
  const presses = wishes.filter(isMeant).flatMap(({ presses }) => presses.map((press) => `${page} ${press}`))
  return { body, wishes, presses }
}

/** Finds each order and cancel a press of its own. */
function createJudge() {
  // The request that holds each press at present; a later request may move it to another press.
  const takers = new Map<string, Sent>()
  // Looks for a free press, or makes the holder of a taken one move. Say A fits p1 and p2 and
  // holds p1, and B fits only p1: B asks A to look again, A skips the tried p1 and takes p2, and B
  // gets p1. So a request fails only when no sharing out would serve them all, not because an
  // earlier one chose badly. The shared tried set ends the recursion, and a failed search leaves
  // takers as it was.
  return function findPress(sent: Sent, tried = new Set<string>()): boolean {
    for (const press of sent.presses) {
      if (tried.has(press)) continue
      tried.add(press)
      const other = takers.get(press)
      if (other && !findPress(other, tried)) continue
      takers.set(press, sent)
      return true
    }
    return false
  }
}

const PLACES = [
  '.stock-trade .side',
  '.stock-trade input',
  '.stock-trade input',
  '.stock-trade button',
  '.stock-trade .quick-quantities button',
  '.optional-stock-bar .row, .optional-stock-bar li',
  '.orders-panel .body .row',
  '.orders-panel .body .grayClass',
  '.positions .body .row, .positions .body button',
  '.mini-quote .order button, .mini-quote .order li',
  '.el-select-dropdown__item, .el-dropdown-menu__item',
  '.el-message__closeBtn',
]

/** Somewhere on one of the elements that are on screen, whatever lies over it. */
async function pointTo(page: Page, selector: string) {
  // Measured in the browser at this instant, with no waiting: what is not yet drawn is not found.
  // Clicking by coordinates later skips the checks of a locator click, so a covering element takes
  // the click.
  const boxes = await page.locator(selector).evaluateAll((elements) =>
    elements
      .map((element) => element.getBoundingClientRect())
      .filter(
        ({ x, y, width, height }) => width && height && x > 0 && y > 0 && x < innerWidth && y < innerHeight,
      )
      .map(({ x, y, width, height }) => ({ x: x + width / 2, y: y + height / 2 })),
  )
  // With nothing on screen no number is drawn, so the later choices of a seed also depend on what
  // the pages showed.
  return boxes.length ? oneOf(boxes) : undefined
}

/**
 * Tells whether there was anything to click, which lets click fall back to another place.
 */
async function clickOn(page: Page, selector: string, clickCount = 1) {
  const place = await pointTo(page, selector)
  if (place) await page.mouse.click(place.x, place.y, { clickCount })
  return !!place
}
/**
 * Half of the time a button in an open overlay comes first, or dialogs would seldom be answered.
 * If there is none, one of PLACES is tried, and only there does clickCount apply.
 */
const click = async (page: Page, clickCount?: number) =>
  (random() < 0.5 && (await clickOn(page, '.el-overlay button'))) || clickOn(page, oneOf(PLACES), clickCount)

/** Outside the panels a key may log out. */
const stayInPanels = (page: Page) =>
  page.evaluate(() => {
    const { activeElement } = document
    if (!activeElement?.closest('.stock-trade, .data-table, .el-overlay'))
      (activeElement as HTMLElement | null)?.blur()
  })
async function press(page: Page, keys: readonly string[]) {
  await stayInPanels(page)
  const key = oneOf(keys)
  // Three presses in ten are held, for 100 to 999 ms.
  if (random() < 0.3) await hold(page, key, 100 + below(900))
  else await page.keyboard.press(key)
}

const KEYS = ['Enter', 'Enter', 'Space', 'Tab', 'Tab', 'ArrowUp', 'ArrowDown', 'Backspace', '0']
/**
 * F1 to F4, the keys with a side.
 */
const ORDER_KEYS = Object.keys(hotKeys).filter((key) => hotKeys[key]!.side)
const TEXTS = ['5', '100', '300', '1200', '0.5', '61.5', '104', '00005', '00700', 'AAPL', 'SPY']

/** By mouse, by hot key, or with the Tab key at the button. */
const order = (page: Page) =>
  oneOf([
    () => clickOn(page, '.stock-trade .side', 1 + below(2)),
    () => press(page, ORDER_KEYS),
    async () => {
      const buttons = page.locator('.stock-trade .side')
      // The number is drawn here and handed over, as the callback runs in the browser. It wraps
      // round: 3 with two buttons focuses the second. With no buttons the index is NaN and the
      // focus stays where it was.
      await buttons.evaluateAll((all: HTMLElement[], place) => all[place % all.length]?.focus(), below(4))
      await hold(page, oneOf(['Enter', 'Enter', 'Space']), below(1500))
    },
  ])()

/**
 * Each entry is equally likely. The longer ones go on even if their first click found nothing.
 */
const actions: ((page: Page) => unknown)[] = [
  click,
  click,
  (page) => click(page, 2),
  // The Tab key scrolls it.
  (page) =>
    page.locator('.orders-panel .scroller').evaluateAll((all) => all.forEach((one) => (one.scrollLeft = 0))),
  (page) => page.keyboard.type(oneOf(TEXTS)),
  (page) => press(page, KEYS),
  (page) => press(page, Object.keys(hotKeys)),
  order,
  async (page) => {
    await clickOn(page, '.optional-stock-bar li')
    await order(page)
  },
  async (page) => {
    await clickOn(page, '.stock-trade .mq-price input')
    await page.keyboard.press(oneOf(['Enter', 'Tab']))
    await page.keyboard.type(oneOf(['1', '200', '300', '1000']))
    await order(page)
  },
  async (page) => {
    await clickOn(page, '.stock-trade .order-fields .el-select')
    // clickOn does not wait, so the list needs time to open before its items are measured.
    await page.waitForTimeout(300)
    await clickOn(page, '.el-select-dropdown__item')
    await order(page)
  },
  async (page) => {
    await clickOn(page, '.today-orders .body .row')
    await page.waitForTimeout(oneOf([0, 500]))
    await press(page, ['F9'])
  },
]

const [QUOTES, ORDERS, CREATE] = [
  '/quotes',
  '/lumo-desk/api/order',
  '/lumo-desk/api/order/stock-order-create',
]
const aFault = () => ({
  path: oneOf([QUOTES, QUOTES, ORDERS, ORDERS, CREATE, '/lumo-desk']),
  ...oneOf([{ kind: 'stall', ms: below(3000) }, { kind: 'fail' }, { kind: 'drop' }, { kind: 'lose' }]),
  times: 1 + below(8),
})

test('each order is one that was on screen at a press of its own', async ({
  page,
  login,
  context,
  services,
}) => {
  // The pressing time plus three minutes for what surrounds it: 20 seconds give 200,000 ms.
  test.setTimeout(seconds * 1000 + 180_000)
  const run = `SEED=${seed} PRESS_SECONDS=${seconds}`
  console.log(run)
  // Must come before the desk is loaded, since it takes effect at a page's next load. It holds for
  // the whole context, so windows opened later note their presses too.
  await context.addInitScript(notePresses, { keys: hotKeys, header: WISHES, joined: JOINED })
  await page.setViewportSize({ width: 1960, height: 900 })
  await keepSettings(page, settings)
  await login.logIn(USER)
  await openDesk(page)

  // Awaited from before the click, or the popup could open unnoticed.
  const opening = page.waitForEvent('popup')
  await page.getByRole('button', { name: '工具箱' }).click()
  const toolBox = await opening
  await toolBox.getByRole('tab', { name: '交易' }).click()
  await toolBox.getByRole('button', { name: '交易' }).click()
  const tickets = page.locator('.panel-frame').filter({ has: page.locator('.stock-trade') })
  await expect(tickets).toHaveCount(2)
  await toolBox.close()
  const head = tickets.last().locator('.panel-head .name')
  await head.dragTo(page.locator('.trade-screen'), { targetPosition: { x: 1600, y: 60 } })

  const findPress = createJudge()
  const faults: unknown[] = []
  context.on('console', (message) => message.text().startsWith(JOINED) && faults.push(message.text()))
  let count = 0
  let steps = 0
  // Closed windows stay in the map, so its size never repeats and neither does a name: 'window 1',
  // then 'window 2'.
  const windows = new Map([[page, 'desk']])
  context.on('page', (opened) => windows.set(opened, `window ${windows.size}`))
  // Fires when the request leaves the page, so orders whose answer is stalled or lost are judged
  // as well. Changes to an order do not match the pattern and are not counted.
  context.on('request', (request) => {
    if (request.method() !== 'POST' || !/order-(create|cancel)\//.test(request.url())) return
    const sent = readSent(request, windows.get(request.frame().page())!)
    count++
    if (!findPress(sent)) faults.push(sent)
  })

  const practice = `http://localhost:${services.port}/practice`
  const setFaults = (faults: object[]) => context.request.put(`${practice}/faults`, { data: { faults } })
  // Goes on past the time until three requests were counted, so that a run cannot pass without
  // having judged any; the test's timeout bounds it.
  for (const end = Date.now() + seconds * 1000; Date.now() < end || count < 3;) {
    steps++
    if (random() < 0.05) await setFaults([aFault(), aFault(), aFault()])
    if (random() < 0.02)
      await context.request.post(`${practice}/orders`, { data: { account: USER.account, cancel: true } })
    const [desk, ...others] = context.pages()
    // Leaves the desk and the newest other window, before one is chosen to act in.
    for (const old of others.slice(0, -1)) await old.close()
    // A random click may have led away from the trade page.
    if (!desk!.url().endsWith('/trade')) await desk!.goto('/#/trade')
    const window = random() < 0.7 ? desk! : oneOf(context.pages())
    await window.waitForLoadState()
    await oneOf(actions)(window)
    await page.waitForTimeout(oneOf([0, 0, 0, 30, 120, 500]))
    // Checked at each step, so a failure shows up near the press that caused it, with the line
    // that repeats the run.
    expect(faults, run).toEqual([])
  }
  await setFaults([])
  console.log(`${count} orders and cancels in ${steps} steps`)
})
