import { mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { scaled } from '../core/price'
import { seededRandom } from '../core/seededRandom'
import { wait } from '../core/timing'
import { letFiguresBeTypedAnew } from '../core/input/typedFigures'
import { quoteApi } from '../net/calls/quoteApi'
import type { PositionRecord } from '../net/trade/assetRecords'
import { tradeApi } from '../net/trade/tradeApi'
import { reloadOrders } from '../trade'
import { offerPopMenu, showPopMenu } from '../ui/menus/popMenu'
import { saveUsOptionColumns } from './chain/useOptionColumns'
import { otherRight } from './otherRight'
import UsOptionPage from './page/UsOptionPage.vue'

vi.mock(import('../core/environment/env'), async (load) => {
  const module = await load()
  return { ...module, $env: { ...module.$env, isQuelvar: true } }
})
vi.mock('../net/push/windowPush', async () => ({
  windowPush: (await import('../net/push/fakePush')).fakePush,
}))
vi.mock('vue-router', async (load) => ({
  ...(await load<typeof import('vue-router')>()),
  useRoute: () => ({ name: 'usOptionId', params: { stockId: 'usA' }, query: {} }),
  useRouter: () => ({ replace: () => {}, push: () => {} }),
}))
vi.mock('../ui/dialogs/toast', () => ({ $message: vi.fn() }))
vi.mock('../auth', () => ({ $tradePassword: async () => {} }))
vi.mock('../ui/menus/popMenu')

const STEPS = Number(process.env.STEPS) || 400
const seed = Number(process.env.SEED) || Date.now() % 1_000_000
const random = seededRandom(seed)
const below = (end: number) => Math.floor(random() * end)
const PAUSES = [1, 1, 30, 120, 350, 1000, 3000]
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)]!

const DAYS = [270101, 270108]
const codes = DAYS.flatMap((day) =>
  [10, 11].flatMap((strike) => [`A${day}C${strike}000`, `A${day}P${strike}000`]),
)
/** In the middle between bid and ask. */
const priceOf = (code: string) => 20 + codes.indexOf(code)
const quoteOf = (code: string) => ({
  bidPrice: scaled((priceOf(code) - 1) * 100),
  askPrice: scaled((priceOf(code) + 1) * 100),
  latestPrice: scaled(priceOf(code) * 100),
  priceBase: 2,
})

/** What the customer means, whatever the client makes of it. */
interface Wish {
  code: string
  side: 'B' | 'S'
  /** The best one, which he has taken from the chain. */
  offer?: number
  /** Typed, as is the quantity. */
  price?: number
  quantity?: number
  /** It has gone to the broker, and he has set nothing but its side since. */
  isSent?: boolean
}

let isCalm = false
/** An answer that takes its time, and may not come at all. */
async function answer<Reply>(reply: Reply): Promise<Reply> {
  await wait(isCalm ? 10 : oneOf([0, 20, 150, 400, 1200, 2500]))
  if (!isCalm && random() < 0.1) throw { msg: 'down' }
  return reply
}

beforeEach(() => {
  vi.useFakeTimers()
  for (const method of ['log', 'warn'] as const) vi.spyOn(console, method).mockReturnValue()
  Object.assign($bus, { token: 'token', usoQuoteLevel: 1, greyList: [] })
  $bus.fucCfgData.function = {}
  saveUsOptionColumns(['买一价', '卖一价'])
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(({ ids }) =>
    answer({
      list: ids.map(({ market, symbol }) =>
        market === 'usoption'
          ? { market, symbol, trdUnit: 1, pos: {}, ...quoteOf(symbol) }
          : { market, symbol, latestPrice: scaled(1050), priceBase: 2 },
      ),
    }),
  )
  const list = DAYS.map((day) => ({ maturityDate: 20000000 + day, maturityPeriodType: 1, remainingTime: 1 }))
  vi.spyOn(quoteApi, 'optionDate').mockImplementation(() => answer({ list }))
  vi.spyOn(quoteApi, 'optionAggregate').mockImplementation(() => answer({}))
  vi.spyOn(quoteApi, 'optionChain').mockImplementation(({ maturityDate }) => {
    const sideOf = (right: string, strike: number) => {
      const code = `A${maturityDate - 20000000}${right}${strike}000`
      return { code, ...quoteOf(code) }
    }
    const rowList = [10, 11].map((strike) => ({
      strikePrice: scaled(strike * 100),
      callData: sideOf('C', strike),
      putData: sideOf('P', strike),
    }))
    return answer({ priceBase: 2, rowList: random() < 0.5 ? rowList : rowList.reverse() })
  })
  vi.spyOn(quoteApi, 'spreadTable').mockResolvedValue({ priceBase: 2, spreadTabe: [] })
  vi.spyOn(tradeApi, 'zvNeedTradePwd').mockImplementation(() =>
    answer({ secreFree: true, amendment: true, orders: true, costPrice: 0 } as never),
  )
  vi.spyOn(tradeApi, 'queryAssetDetail').mockImplementation(() => {
    const held = codes.filter(() => isCalm || random() < 0.8)
    const holdInfoList = held.map(
      (symbol) =>
        ({ market: 'OP', symbol, stockCode: symbol, currentAmount: 1, currency: 'USD' }) as PositionRecord,
    )
    return answer({ holdInfoList, exchangeRateMap: {} } as never)
  })
  vi.spyOn(tradeApi, 'stockOrderMaxQty').mockImplementation(() => answer({ maxBuyQty: 0 } as never))
})
afterEach(() => void vi.useRealTimers())

/** What the customer of this test neither uses nor looks at. */
const UNUSED = [
  ...['StockDetail', 'QuelvarBackBar', 'UnderlyingSelect', 'UnderlyingQuote', 'ElSelector'],
  ...['OrdersPanel', 'ExerciseRecords', 'TicketQuotes', 'AccountChange', 'OrderTypeField'],
  ...['QuickQuantities', 'QuantitySummary', 'ValidityRows'],
]
const TRADE = { B: '閃電買入', S: '閃電賣出' }
const OFFER = { B: 'askPrice', S: 'bidPrice' }

it(
  `orders the option that the customer has named last, as he wants it (SEED=${seed})`,
  { timeout: 120_000 + STEPS * 500 },
  async () => {
    letFiguresBeTypedAnew()
    const page = mount(UsOptionPage, {
      attachTo: document.body,
      global: {
        plugins: [createPinia()],
        stubs: UNUSED,
      },
    })
    /** Never none: a component doesn't hear what happens in the millisecond in which it comes. */
    const pass = (time = oneOf(PAUSES)) => vi.advanceTimersByTimeAsync(time)
    const all = (selector: string) => [
      ...(page.element as HTMLElement).querySelectorAll<HTMLElement>(selector),
    ]

    /** None while the panel is closed. */
    let wish: Wish | undefined
    /** The order of his last press, after those of panels that he has closed since: they may still be under way. */
    let pressed: Wish[] = [{ code: '', side: 'B' }]
    const steps: string[] = []
    const note = (kind: string, what: object) => {
      throw new Error(`${kind} ${JSON.stringify(what)} after ${steps.slice(-40).join(' · ')}`)
    }
    let faults: unknown
    let orders = 0
    vi.spyOn(tradeApi, 'stockOrderCreate').mockImplementation(
      async ({ symbol, entrustSide, entrustPrice, entrustQty }) => {
        orders++
        const sent = [symbol, entrustSide, Number(entrustPrice), entrustQty]
        const wanted = pressed.map(({ code, side, price, offer, quantity = 1 }) => [
          ...[code, side, price ?? offer ?? priceOf(code), quantity],
        ])
        if (!wanted.some((wish) => wish.join() === sent.join())) faults ??= { sent, wanted }
        if (wish?.code === symbol) wish.isSent = true
        return answer(undefined as never)
      },
    )

    function turnTo(code: string, part: Partial<Wish> = {}) {
      wish = { ...(wish?.code === code && !wish.isSent ? wish : { code, side: wish?.side ?? 'B' }), ...part }
    }
    const contracts = () => all('.chain-table .row[data-code]')
    const codeOf = (row: HTMLElement) =>
      row.dataset.code ?? codes.find((code) => row.textContent.includes(code))!
    const lit = () => all('.chain-table .row.selected')[0]?.dataset.code
    const positions = () => all('.option-positions [role=row][aria-rowindex]').filter((row) => codeOf(row))
    const click = (element?: HTMLElement) => element?.click()

    /** The customer often comes back to the row that he has clicked last. */
    let clicked = ''
    function rowStep(rows: HTMLElement[], name: string) {
      if (!rows.length) return
      const row = (random() < 0.5 && rows.find((row) => codeOf(row) === clicked)) || oneOf(rows)
      clicked = codeOf(row)
      steps.push(`${name} ${clicked}`)
      if (wish) turnTo(clicked)
      click(row)
    }
    async function trade(row: HTMLElement, side = oneOf(['B', 'S'] as const)) {
      steps.push(`${TRADE[side]} ${codeOf(row)}`)
      const code = codeOf(row)
      vi.mocked(showPopMenu).mockClear()
      row.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true, cancelable: true }))
      const [menu] = vi.mocked(showPopMenu).mock.lastCall ?? []
      if (!menu) return // the rows have just moved
      const { list } = menu
      await pass()
      list.find(({ text }) => text === TRADE[side])!.callback!([])
      wish = { code, side }
    }
    async function press() {
      const [button] = all('.option-trade-panel footer .side')
      if (!button) return
      steps.push('ORDER')
      if (!button.closest('[aria-busy=true]')) pressed.splice(-1, 1, { ...wish! })
      click(button)
      await pass(1)
    }
    async function figure(field = oneOf(['price', 'quantity'] as const), typed = 30 + below(60)) {
      const [input] = all(
        field === 'price' ? '.mq-price input' : '.quantity-field input',
      ) as HTMLInputElement[]
      if (!input || !wish) return
      steps.push(`${field} ${typed}`)
      input.focus()
      input.value = ''
      for (const letter of String(typed)) {
        input.value += letter
        input.dispatchEvent(new InputEvent('input', { bubbles: true, data: letter, inputType: 'insertText' }))
        await pass(oneOf([1, 1, 60]))
      }
      Object.assign(wish, { [field]: typed, isSent: false })
      input.blur()
    }

    const actions: (() => unknown)[] = [
      () => rowStep(contracts(), 'row'),
      () => rowStep(contracts(), 'row'),
      () => rowStep(positions(), 'position'),
      async function holdKey() {
        const pane = oneOf(all('.chain-table .pane[role=rowgroup]'))
        const key = oneOf(['ArrowUp', 'ArrowDown'])
        for (let count = oneOf([1, 1, 2, 4]); pane && count > 0; count--) {
          const before = lit()
          pane.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }))
          await pass(1)
          steps.push(`${key} to ${lit()}`)
          if (wish && lit() && lit() !== before) turnTo(lit()!)
          await pass(33)
        }
      },
      () => contracts().length && trade(oneOf(contracts())),
      () => contracts().length && trade(oneOf(contracts())),
      () => positions().length && trade(oneOf(positions())),
      async function takeBestPrice() {
        const side = oneOf(['B', 'S'] as const)
        const cells = all(`.chain-table [data-key=${OFFER[side]}]`)
        if (!cells.length) return
        const cell = oneOf(cells)
        const code = codeOf(cell.closest<HTMLElement>('[data-code]')!)
        vi.spyOn(cell, 'matches').mockReturnValue(true)
        vi.mocked(offerPopMenu).mockClear()
        cell.dispatchEvent(new Event('pointerover', { bubbles: true }))
        await pass(300)
        const [[item] = []] = vi.mocked(offerPopMenu).mock.lastCall ?? []
        if (!item) return
        steps.push(`best price ${side} ${code}`)
        item.callback!([])
        wish = { code, side, offer: priceOf(code) + (side === 'B' ? 1 : -1) }
      },
      function changeSide() {
        const side = oneOf(['B', 'S'] as const)
        if (!wish) return
        steps.push(`side ${side}`)
        wish.side = side
        click(all('.direction button')[side === 'B' ? 0 : 1])
      },
      function flip() {
        if (!wish) return
        steps.push('call/put')
        turnTo(otherRight(`usoption${wish.code}`).slice(8))
        click(all('.option-head button')[0])
      },
      () => figure(),
      () => figure(),
      () => figure(),
      press,
      press,
      function fold() {
        steps.push('expiry')
        click(oneOf(all('.chain-table .bars > div > *')))
      },
      function sort() {
        steps.push('sort')
        click(oneOf(all('.option-positions [role=columnheader] *')))
      },
      function load() {
        steps.push('load')
        reloadOrders()
      },
      function changeTab() {
        steps.push('tab')
        click(oneOf(all('.option-trade-panel [role=tab]')))
      },
      function close() {
        if (!wish || random() < 0.6) return
        steps.push('close')
        click(all('.option-trade-panel > header .icon-guanbi')[0])
        wish = undefined
        pressed = [...pressed.slice(-3), { code: '', side: 'B' }]
      },
      /** Without hurry the customer gets what he wants. */
      async function calm() {
        if (random() < 0.7) return
        isCalm = true
        await pass(20_000)
        steps.push('CALM')
        if (!contracts().length) actions.find(({ name }) => name === 'fold')!()
        await pass(1000)
        await trade(oneOf(contracts()))
        await pass(1000)
        await figure('price')
        await figure('quantity')
        const before = orders
        await press()
        await pass(1000)
        if (orders !== before + 1) note('NONE', wish!)
        isCalm = false
      },
    ]

    await pass(6000)
    for (let step = 0; step < STEPS; step++) {
      await oneOf(actions)()
      const time = oneOf(PAUSES)
      if (time > 1) steps.push(`${time}ms`)
      await pass(time)
      if (faults) note('WRONG', faults)
      steps.splice(0, steps.length - 40)
    }
    page.unmount()
    expect(orders).toBeGreaterThan(STEPS / 100)
  },
)
