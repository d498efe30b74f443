import { mount, type VueWrapper } from '@vue/test-utils'
import { ElDropdown } from 'element-plus'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { findAnswer } from '../core/input/answerHotKeys'
import { scaled } from '../core/price'
import { seededRandom } from '../core/seededRandom'
import { configApi } from '../net/calls/configApi'
import { fakePush } from '../net/push/fakePush'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import { tradeApi } from '../net/trade/tradeApi'
import { ORDER_TYPE_LIST } from '../trade'
import { newChoice } from '../quote'
import { confirmStep } from './confirm/confirmSettings'
import { wholeLots } from './orderForm'
import StockTrade from './StockTrade.vue'

vi.mock('../net/push/windowPush', async () => ({
  windowPush: (await import('../net/push/fakePush')).fakePush,
}))
vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))
const { unlock } = vi.hoisted(() => ({ unlock: vi.fn(async () => {}) }))
vi.mock('../auth', () => ({ $tradePassword: unlock }))

const STEPS = 400
const seed = Number(process.env.SEED) || Date.now() % 1_000_000

const random = seededRandom(seed)
const below = (end: number) => Math.floor(random() * end)
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)]!

/** What the user sees of an order, or what the broker receives. */
interface Seen {
  symbol: string
  side: string
  type: string
  price: number
  quantity: number
}

/** How much the cash buys. */
const mostAt = (price: number) => Math.floor(1_000_000 / (price || 100))

const MARKETS = { sh: 1, sz: 2, hk: 3, us: 4 }
/** Prices that the user types or hands over lie below. */
const HIGHEST_TYPED = 15
/** Their prices lie far apart, so that one never passes for another. */
const stocks = [
  { market: 'hk', symbol: '00001', trdUnit: 100, start: 1000 },
  { market: 'hk', symbol: '00002', trdUnit: 500, start: 20_000 },
  { market: 'us', symbol: 'AAPL', trdUnit: 1, start: 300_000 },
  { market: 'sz', symbol: '000001', trdUnit: 100, start: 4_000_000 },
] as const

function quoteOf({ market, symbol, trdUnit, start }: (typeof stocks)[number]): QuoteRow {
  const price = start + below(50) * 10
  const level = { bidPrice: scaled(price - 10), askPrice: scaled(price + 10), bidSize: 9, askSize: 9 }
  const pos = { posData: [{ ...level, bidOrderCount: 1, askOrderCount: 1 }] }
  const row = { market, symbol, trdUnit, priceBase: 3, latestPrice: scaled(price), name: symbol, stc: 1 }
  return { ...row, pos, scmType: 1 }
}

/** Answers come late and out of order, and some never do. */
function unsteady<Answer>(answer: () => Answer): Promise<Answer> {
  return new Promise((resolve, reject) =>
    setTimeout(
      () => (random() < 0.15 ? reject({ code: 502, statusCode: 502, msg: '' }) : resolve(answer())),
      below(900),
    ),
  )
}

let page: VueWrapper
/** The order on screen at the last press that may lead to one. */
let pressed: Seen | undefined
/** That press was to buy for all the cash. */
let buysAll = false
/** The broker has said what becomes of it, or will never say: it must not come again. */
let isSettled = false
let isPending = false
const received: Seen[] = []
/** An error in the broker would pass for a lost connection. */
const faults: unknown[] = []

const LOCKED = { code: 100058, msg: 'locked' }
const NEEDS_CONSENT = { code: 407295, msg: 'Sure?' }
const REFUSALS = [LOCKED, NEEDS_CONSENT, { code: 123, msg: 'No' }, { code: 'ETIMEDOUT', msg: '' }]

function broker(order: Parameters<typeof tradeApi.stockOrderCreate>[0]) {
  const { symbol, entrustSide: side, entrustProp: type, entrustPrice, entrustQty: quantity } = order
  const seen = { symbol, side, type, price: Number(entrustPrice), quantity }
  received.push(seen)
  // By key, the quantity is what the cash buys at the price that has been reached.
  const { start, trdUnit } = stocks.find((stock) => stock.symbol === symbol)!
  const part = (ratio: number) => wholeLots(mostAt(seen.price) * ratio, trdUnit)
  const expected = buysAll
    ? { ...pressed, price: seen.price, quantity: part(1) }
    : { ...pressed, quantity: pressed!.quantity || part(0.5) } // half of the cash was still being worked out
  const isForeign = seen.price > HIGHEST_TYPED && Math.abs(seen.price - start / 1000) > 5
  if (isSettled || isPending || isForeign || JSON.stringify(seen) !== JSON.stringify(expected))
    faults.push({ seen, expected, isSettled, isPending, isForeign })
  const refusal = random() < 0.4 ? oneOf(REFUSALS) : undefined
  isPending = true
  return new Promise<void>((resolve, reject) =>
    setTimeout(() => {
      isPending = false
      isSettled = refusal !== LOCKED && refusal !== NEEDS_CONSENT
      if (refusal) reject(refusal)
      else resolve()
    }, below(1500)),
  )
}

beforeEach(() => {
  vi.useFakeTimers()
  for (const method of ['log', 'warn'] as const) vi.spyOn(console, method).mockReturnValue()
  Object.assign($bus, {
    token: 'token',
    tradeLocked: false,
    hkQuoteLevel: 3,
    usQuoteLevel: 2,
    hsQuoteLevel: 2,
  })
  $bus.fucCfgData.function = {
    order_limit_hk: true,
    order_normal_limit_hk: true,
    order_market_hk: true,
    order_limit_us: true,
    order_market_us: true,
    order_limit_cn: true,
  }
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(({ ids }) =>
    unsteady(() => ({ list: stocks.filter(({ symbol }) => ids[0]!.symbol === symbol).map(quoteOf) })),
  )
  vi.spyOn(quoteApi, 'spreadTable').mockResolvedValue({
    priceBase: 3,
    spreadTabe: [{ stc: 1, data: [{ from: 0, to: 10_000_000, value: 10 }] }],
  })
  const sums = { purchasePower: 1, shortCloseQty: 0, shortSellQty: 0, shortPurchasePower: 0, holdQty: 1000 }
  vi.spyOn(tradeApi, 'stockOrderMaxQty').mockImplementation(({ entrustPrice }) =>
    unsteady(() => ({ ...sums, maxBuyQty: mostAt(Number(entrustPrice)), maxSellQty: 100 * below(90) })),
  )
  vi.spyOn(tradeApi, 'getTradeStatus').mockResolvedValue({ status: 1 })
  vi.spyOn(configApi, 'getAppGrayConfig').mockRejectedValue({ msg: '' })
  vi.spyOn(tradeApi, 'stockOrderCreate').mockImplementation(broker)
  page = mount(StockTrade, {
    props: { showRight: false },
    attachTo: document.body,
    global: { plugins: [createPinia()] },
  })
})
afterEach(() => {
  page.unmount()
  vi.useRealTimers()
})

const settle = (time = 0) => vi.advanceTimersByTimeAsync(time)
const inputOf = (name: string) => page.find<HTMLInputElement>(`${name} input`)
const questions = () =>
  [...document.querySelectorAll<HTMLElement>('.order-confirm-dialog, .el-message-box')].filter(
    (box) => box.closest<HTMLElement>('.el-overlay')?.style.display !== 'none',
  )

function readScreen(side: string): Seen {
  const label = page.findAll('.el-select')[1]!.text()
  const type = ORDER_TYPE_LIST.find((item) => item.label === label)?.value ?? ''
  return {
    symbol:
      page
        .find('.stock-search')
        .text()
        .match(/【(.+)\./)?.[1] ?? '',
    side,
    type,
    price: type === 'MKT' ? 0 : Number(inputOf('.mq-price').element.value),
    quantity: Number(inputOf('.quantity-field').element.value.replace(/,/g, '')),
  }
}

/** Presses once or twice. While an order is on its way, nothing may come of it. */
async function press(act: (side: 'buy' | 'sell') => unknown, forAllCash = false) {
  if (questions().length) return // they lie over the ticket
  const side = forAllCash ? 'buy' : oneOf(['buy', 'sell'] as const)
  const mayOrder = !isPending && !page.find('[aria-busy=true]').exists()
  const before = received.length
  if (mayOrder) {
    pressed = readScreen(side === 'buy' ? 'B' : 'S')
    isSettled = false
    buysAll = forAllCash
  }
  for (let times = 1 + below(2); times > 0; times--) void act(side)
  await settle()
  expect(received.length - before).toBeLessThanOrEqual(mayOrder ? 1 : 0)
  const [question] = questions()
  if (mayOrder && question && !forAllCash) {
    expect(question.textContent).toContain(`(${pressed!.symbol})`)
    expect(question.textContent!.replace(/,/g, '')).toContain(String(pressed!.quantity))
  }
}

const actions: (() => unknown)[] = [
  () =>
    page.setProps({
      choice: newChoice({
        stock: { ...oneOf(stocks) },
        trade: oneOf([undefined, {}, { price: '--' }, { price: '7.5' }]),
      }),
    }),
  () => inputOf('.mq-price').setValue(oneOf(['', '1', '12.34', '0.5'])),
  () => inputOf('.quantity-field').setValue(oneOf(['', '0', '100', '700'])),
  () => page.find(oneOf(['.mq-price .plus', '.mq-price .minus'])).trigger('click'),
  () =>
    page.findComponent(ElDropdown).exists() &&
    page.findComponent(ElDropdown).vm.$emit('command', 1 + below(4)),
  () =>
    page
      .findAllComponents({ name: 'ElSelector' })[0]!
      .vm.$emit('update:modelValue', oneOf(['LMT', 'MKT', 'ELMT'])),
  () =>
    $bus.$emit('SET_TRADE_PRICE', {
      price: (below(9999) / 1000).toFixed(3),
      stockId: oneOf(stocks).market + oneOf(stocks).symbol,
    }),
  () => confirmStep('submitOrderConfirm', random() < 0.5),
  () => random() < 0.3 && page.find('.reset').trigger('click'),
  () => press((side) => page.find(`.side.${side}`).trigger('click')),
  () => press((side) => page.find(`.side.${side}`).trigger('click')),
  () => press((type) => findAnswer('SHORTCUT_TRADE_ACTION')?.({ action: 'submit', type })),
  () => press((type) => findAnswer('SHORTCUT_TRADE_ACTION')?.({ action: 'cashBuy', type }), true),
  () => void findAnswer('SHORTCUT_TRADE_ACTION')?.({ action: 'fillCashAmount', ratio: 0.5 }),
  () => findAnswer('SHORTCUT_TRADE_ACTION')?.({ action: 'fillPrice', priceKey: 'bidPrice' }),
  () => questions()[0]?.querySelectorAll<HTMLElement>('.el-button')[below(2)]!.click(),
  () => questions()[0]?.querySelectorAll<HTMLElement>('.el-button')[1]!.click(),
]

function push() {
  const { market, symbol, ...quoteData } = quoteOf(oneOf(stocks))
  const id = { market: MARKETS[market as 'hk'], code: symbol }
  const topic = `q.rt.v2.${market}.${symbol}.full`
  fakePush.deliver({ topic, quote: [{ rt: { quote: { id, quoteData, pos: quoteData.pos } } }] })
}

it(`sends the order that was on screen, once, for the stock on screen (SEED=${seed})`, async () => {
  for (let step = 0; step < STEPS; step++) {
    await oneOf(actions)()
    if (random() < 0.5) push()
    await settle(oneOf([0, 16, 120, 400, 2000]))
    expect(faults).toEqual([])
  }
  expect(received.length).toBeGreaterThan(STEPS / 150)
})
