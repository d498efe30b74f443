import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { findAnswer } from '../core/input/answerHotKeys'
import { configApi } from '../net/calls/configApi'
import { fakePush } from '../net/push/fakePush'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import type { OrderRecord } from '../net/trade/orderRecords'
import { tradeApi } from '../net/trade/tradeApi'
import { scaled } from '../core/price'
import { newChoice, type StockChoice } from '../quote'
import ElDatePickerEx from '../ui/form/ElDatePickerEx.vue'
import ElSelector from '../ui/form/ElSelector.vue'
import * as toast from '../ui/dialogs/toast'
import { forgetQuantities, saveQuantity } from './commonQuantities'
import { confirmStep } from './confirm/confirmSettings'
import StockTrade from './StockTrade.vue'
import type { TicketProps } from './useTicket'

vi.mock(import('../core/environment/env'), async (load) => {
  const module = await load()
  return { ...module, $env: { ...module.$env } }
})
vi.mock('../net/push/windowPush', async () => ({
  windowPush: (await import('../net/push/fakePush')).fakePush,
}))
vi.mock('../net/calls/searchStocks', async (load) => ({
  ...(await load<object>()),
  searchStocks: async () => ({ list: [{ ...two, name: 'Two' }] }),
}))
vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))
const { unlock } = vi.hoisted(() => ({ unlock: vi.fn(async () => {}) }))
vi.mock('../auth', () => ({ $tradePassword: unlock }))

const most = vi.spyOn(tradeApi, 'stockOrderMaxQty')
const create = vi.spyOn(tradeApi, 'stockOrderCreate')
const tell = vi.spyOn(toast, '$message')
const pressKey = (action: string) => void findAnswer('SHORTCUT_TRADE_ACTION')!({ action, type: 'buy' })

const one = { market: 'hk', symbol: '00001' }
const two = { market: 'hk', symbol: '00002' }
const chosen = (stock: StockChoice['stock'], trade?: StockChoice['trade']) => ({
  choice: newChoice({ stock, trade }),
})

beforeEach(() => {
  vi.useFakeTimers()
  unlock.mockClear()
  Object.assign($bus, { token: 'token', hkQuoteLevel: 3, usoQuoteLevel: 2, greyList: [] })
  $bus.fucCfgData.function = { order_limit_hk: true }
  const prices = { priceBase: 3, latestPrice: scaled(9000), bidPrice: scaled(8990), askPrice: scaled(9010) }
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(async ({ ids }) => ({
    // A lot may come as text.
    list: ids.map(({ market, symbol }) => ({ market, symbol, trdUnit: '100' as never, pos: {}, ...prices })),
  }))
  vi.spyOn(quoteApi, 'spreadTable').mockResolvedValue({ priceBase: 3, spreadTabe: [] })
  vi.spyOn(configApi, 'getAppGrayConfig').mockResolvedValue({ grayConfigRegisterFlag: 0 })
  vi.spyOn(tradeApi, 'getTradeStatus').mockResolvedValue({ status: 1 })
  most.mockReset().mockResolvedValue({ maxBuyQty: 0 } as never)
  tell.mockClear()
  create.mockReset().mockResolvedValue(undefined as never)
  vi.spyOn(tradeApi, 'stockOrderReplaceMax').mockResolvedValue({} as never)
})
afterEach(() => void vi.useRealTimers())

async function open(props: TicketProps & { choice?: StockChoice }) {
  const page = mount(StockTrade, {
    props: { ...props, showRight: false },
    attachTo: document.body,
    global: { plugins: [createPinia()] },
  })
  const wait = async (time = 500) => void (await vi.advanceTimersByTimeAsync(time))
  const field = (name: string) => page.find<HTMLInputElement>(`${name} input`)
  await wait()
  return {
    page,
    wait,
    press: (name: string) => page.find(name).trigger('click'),
    order: () => [field('.mq-price').element.value, field('.quantity-field').element.value],
  }
}

it('sends an order within two frames where nothing is to be confirmed', async () => {
  confirmStep('submitOrderConfirm', false)
  const { page, press, wait } = await open(chosen(one))
  void press('.side.buy')
  await wait(32)
  expect(create).toHaveBeenCalledOnce()
  await flushPromises()
  expect(page.emitted('success')).toHaveLength(1)

  await press('.side.buy') // the finger has pressed twice
  await wait()
  expect(create).toHaveBeenCalledOnce()
  expect(tell.mock.calls).toEqual([['提交成功'], ['重複操作，未再次提交']])
  await press('.side.buy')
  await wait()
  expect(create).toHaveBeenCalledTimes(2)
  page.unmount()
})

it('sends an order for a new share to the exchange in the second in which it opens', async () => {
  confirmStep('submitOrderConfirm', false)
  const onGrey = { exchangeType: 'HK', stockCode: one.symbol, stockName: '' }
  const ask = vi.spyOn(tradeApi, 'queryIpoGrey').mockResolvedValue({ greyIpoInfoDTOS: [onGrey] })
  const { page, wait, press } = await open(chosen(one))
  expect($bus.greyList).toEqual([onGrey])
  ask.mockResolvedValue({ greyIpoInfoDTOS: [] })
  void press('.side.sell')
  await wait(100)
  expect(create.mock.calls.map(([{ tradePeriod, entrustProp }]) => [tradePeriod, entrustProp])).toEqual([
    [undefined, 'ELMT'],
  ])
  page.unmount()
})

it('asks again about an order that the user has given up for what the broker said of it, in any ticket', async () => {
  confirmStep('submitOrderConfirm', true)
  create.mockRejectedValueOnce({ code: 407295, msg: 'Far from the market' })
  const answer = (dialog: string, button: string) =>
    [...document.querySelectorAll(dialog)].at(-1)!.querySelector<HTMLElement>(button)!.click()
  for (const isWanted of [false, true]) {
    const { page, press, wait } = await open(chosen(one))
    await press('.side.buy')
    await wait()
    if (!isWanted) await page.setProps(chosen(two)) // what he confirms is the order from before
    answer('.order-confirm-dialog', '.el-button--primary')
    await wait()
    expect([...document.querySelectorAll('.el-message-box')].at(-1)?.textContent).toContain('Far from')
    answer('.el-message-box', isWanted ? '.el-button--primary' : '.el-button:not(.el-button--primary)')
    await wait()
    expect(create).toHaveBeenCalledTimes(isWanted ? 2 : 1)
    page.unmount()
  }
})

it('begins anew with a stock that it has had before', async () => {
  const { page, wait, order } = await open(chosen(one))
  for (const stock of [two, one]) {
    await page.setProps(chosen(stock))
    await wait()
    expect(order()).toEqual(['9.010', '100'])
  }
  page.unmount()
})

it('asks how much can be traded only of the stock at which a held key stops', async () => {
  const { page, wait } = await open(chosen(one))
  most.mockClear()
  for (const stock of [two, one, two]) {
    await page.setProps(chosen(stock))
    await wait(33)
  }
  await wait()
  expect(new Set(most.mock.calls.map(([{ symbol }]) => symbol))).toEqual(new Set([two.symbol]))
  page.unmount()
})

it('takes a price from an order book, also of another stock that the same click chooses', async () => {
  const { page, wait, order } = await open(chosen(one))
  const pick = () => $bus.$emit('SET_TRADE_PRICE', { price: '8.950', stockId: 'hk00002' })
  pick()
  await page.setProps({ choice: newChoice({ stock: { ...two, isTradable: false } }) })
  expect(order()).toEqual(['9.010', '100'])
  pick()
  await page.setProps(chosen(two))
  await wait()
  expect(order()).toEqual(['8.950', '100'])
  await page.find('.mq-price input').setValue('9')
  pick()
  await wait()
  expect(order()[0]).toBe('8.950')
  const keyboardIn = (field: string) => page.find(`${field} input`).element === document.activeElement
  expect(keyboardIn('.quantity-field')).toBe(true)
  await page.find('.reset').trigger('click')
  expect([order(), keyboardIn('.stock-field')]).toEqual([['', ''], true])
  page.unmount()
})

it('takes a quantity that the user trades often in whole lots, at least one, also before it knows them', async () => {
  const { page, wait, order } = await open(chosen(one))
  const quotes = vi.mocked(quoteApi.quoteDetail)
  const answer = quotes.getMockImplementation()!
  quotes.mockImplementation((query) =>
    new Promise((resolve) => setTimeout(resolve, 600)).then(() => answer(query)),
  )
  for (const [often, taken] of [
    [350, '300'],
    [50, '100'],
  ] as const) {
    saveQuantity('hk', 0, often)
    for (const stock of [two, one]) {
      const { choice } = chosen(stock)
      await page.setProps({ choice })
      for (const isLoaded of [false, true]) {
        await page.find('.quantity-field input').setValue('200')
        pressKey('fillCommonQuantity')
        await page.setProps({ choice: { ...choice, stock: { ...stock, name: 'Known by now' } } })
        expect(!!order()[0]).toBe(isLoaded)
        await wait(1000)
        expect(order()[1]).toBe(taken)
      }
    }
  }
  page.unmount()

  // An amendment goes on with what he has typed.
  const part = { orderId: '7', market: 'HK', entrustSide: 'S', entrustProp: 'ELMT', entrustQty: 300 }
  const amendment = await open({ order: { ...one, ...part } as OrderRecord })
  await amendment.page.find('.quantity-field input').setValue('200')
  pressKey('fillCommonQuantity')
  await amendment.wait(1000)
  expect(amendment.order()[1]).toBe('200')
  amendment.page.unmount()
  forgetQuantities()
})

it('sells a position at the price that is offered for it, in whole lots', async () => {
  const { page, wait, order } = await open(chosen(one))
  const turnTo = async (stock: typeof one, trade?: StockChoice['trade']) => {
    await page.setProps(chosen(stock, trade))
    await wait()
    return order()
  }
  expect(order()).toEqual(['9.010', '100'])
  await setPrice(page, '7') // for a purchase that he no longer wants
  expect(await turnTo(one, { amount: 250, isPosition: true })).toEqual(['8.990', '200'])
  expect(await turnTo(one, {})).toEqual(['8.990', '200'])
  expect(await turnTo(two, { amount: 50, isPosition: true })).toEqual(['8.990', '0'])
  expect(await turnTo(one)).toEqual(['9.010', '100'])

  // Who types its code does not mean the position.
  await turnTo(one, { amount: 250, isPosition: true })
  await page.setProps({ choice: newChoice({ text: '1', stock: one }) })
  expect(order()).toEqual(['9.010', '100'])
  page.unmount()
})

it('amends price and quantity of an order, once, after trading is unlocked', async () => {
  const replace = vi.spyOn(tradeApi, 'stockOrderReplace').mockResolvedValue(undefined as never)
  const part = {
    orderId: '7',
    market: 'HK',
    entrustSide: 'S',
    entrustProp: 'ELMT',
    entrustPrice: 9.5,
    entrustQty: 300,
  }
  const record = { ...one, ...part } as OrderRecord
  const { page, wait, press, order } = await open({ order: record })
  expect(order()).toEqual(['9.5', '300'])

  await page.find('.mq-price input').setValue('9.6')
  await page.setProps({ order: { ...record, entrustPrice: 9.4, entrustQty: 200 } }) // amended elsewhere
  expect(order()).toEqual(['9.6', '200'])
  $bus.tradeLocked = true
  void press('.side')
  void press('.side')
  await wait()
  expect(unlock).toHaveBeenCalledOnce()
  expect(replace.mock.calls.map(([request]) => request)).toEqual([
    { entrustPrice: '9.6', entrustQty: 200, orderId: '7' },
  ])
  page.unmount()
})

it('takes an odd lot as it was typed, and whole lots by its buttons', async () => {
  most.mockResolvedValue({ maxBuyQty: 1250, maxSellQty: 50 } as never)
  const { page, press, order } = await open(chosen(one))
  const quantity = () => Number(order()[1]!.replace(',', ''))
  await page.find('.quantity-field input').setValue('1,0a50')
  expect(quantity()).toBe(1050)
  await press('.quantity-field .minus')
  expect(quantity()).toBe(1000)
  await press('.quantity-field .plus')
  expect(quantity()).toBe(1100)

  const parts = (row: string) => page.findAll(`.quick-quantities .${row} button`).map((one) => one.text())
  expect([parts('buy'), parts('sell')]).toEqual([
    ['1,200', '600', '400', '300'],
    ['0', '0', '0', '0'],
  ])
  await press('.quick-quantities .buy button')
  expect(quantity()).toBe(1200)
  await press('.quick-quantities .sell button')
  expect(quantity()).toBe(1200)
  page.unmount()
})

type Page = Awaited<ReturnType<typeof open>>
/** The service of the figures fails. */
let isDown = false
const setPrice = (page: Page['page'], price: string) => page.find('.mq-price input').setValue(price)

it.each<[string, string, (ticket: Page) => unknown, [string, unknown[]]]>([
  ['for the new price', 'cashBuy', () => {}, ['4,500', [['2', 4500]]]],
  ['once, pressed twice', 'cashBuy', () => pressKey('cashBuy'), ['4,500', [['2', 4500]]]],
  ['and no order at a price unseen', 'cashBuy', (ticket) => setPrice(ticket.page, '3'), ['3,000', []]],
  ['and nothing of another stock', 'cashBuy', ({ page }) => page.setProps(chosen(two)), ['100', []]],
  ['and nothing where they fail', 'cashBuy', () => (isDown = true), ['100', []]],
  [
    'and no order once another quantity is typed',
    'cashBuy',
    ({ page }) => page.find('.quantity-field input').setValue('300'),
    ['300', []],
  ],
  ['for the field', 'fillCashAmount', () => {}, ['4,500', []]],
  ['for who orders at once', 'fillCashAmount', () => pressKey('submit'), ['4,500', [['2', 4500]]]],
  [
    'also when its stock is wanted again',
    'fillCashAmount',
    ({ page }) => page.setProps(chosen(one, {})),
    ['4,500', []],
  ],
  [
    'unless a quantity is typed',
    'fillCashAmount',
    ({ page }) => page.find('.quantity-field input').setValue('300'),
    ['300', []],
  ],
])('a key for all I can buy waits for the figures, %s', async (_, action, meanwhile, outcome) => {
  isDown = false
  confirmStep('submitOrderConfirm', false)
  const mostAt = async (price: unknown) => ({ maxBuyQty: 9000 / Number(price) }) as never
  most.mockImplementation(({ entrustPrice }) => mostAt(entrustPrice))
  const ticket = await open(chosen(one))
  await setPrice(ticket.page, '1')
  await ticket.wait()

  most.mockImplementation(async ({ entrustPrice }) => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    if (isDown) throw { msg: '' }
    return mostAt(entrustPrice)
  })
  await setPrice(ticket.page, '2')
  pressKey(action)
  await ticket.wait()
  expect([ticket.order()[1], create.mock.calls]).toEqual(['', []])
  tell.mockClear()
  await meanwhile(ticket)
  await ticket.wait(5000)
  const sent = create.mock.calls.map(([order]) => [order.entrustPrice, order.entrustQty])
  expect([ticket.order()[1], sent]).toEqual(outcome)
  if (action === 'cashBuy') expect(tell).toHaveBeenCalled() // whatever has become of the order
  ticket.page.unmount()
})

it.each([
  [{}, '請輸入股票代碼後,再次進行交易'],
  [chosen(one), '暫時查不到可交易數量，請稍後再試'],
])('a key for all I hold says why nothing is sold without a quote: %o', async (props, reason) => {
  vi.mocked(quoteApi.quoteDetail).mockReturnValue(new Promise(() => {}))
  const { page, wait } = await open(props)
  pressKey('holdSell')
  await wait()
  expect([tell.mock.calls, create.mock.calls]).toEqual([[[reason]], []])
  page.unmount()
})

it.each(['MKT', 'AM'])(
  'asks how much can be bought at market (%s), not at the price that no longer counts',
  async (type) => {
    $bus.fucCfgData.function = { order_limit_hk: true, order_market_hk: true, order_bidding_hk: true }
    const ticket = await open(chosen(one))
    await setPrice(ticket.page, '3')
    ticket.page.findAllComponents(ElSelector)[0]!.vm.$emit('update:modelValue', type)
    await ticket.wait()
    expect(most).toHaveBeenLastCalledWith({ entrustPrice: 0, market: 'HK', symbol: '00001' })
    ticket.page.unmount()
  },
)

it('says that a quantity is not known yet, and counts what the broker leaves out as none', async () => {
  $bus.fucCfgData.function = { order_limit_us: true, order_us_short: true }
  let answer = (_: object) => {}
  most.mockReturnValue(new Promise((resolve) => (answer = resolve as typeof answer)))
  const { page, wait, press } = await open(chosen({ market: 'us', symbol: 'AAPL' }))
  const sell = () => page.find('.quick-quantities .sell button').text()
  expect(sell()).toBe('--')
  answer({ maxBuyQty: 500, shortSellQty: 300 })
  await wait()
  expect(sell()).toBe('0')
  await press('.side.sell')
  await wait()
  expect(create.mock.calls[0]![0]).toMatchObject({ entrustSide: 'S', shortSell: 'Y' })

  // What was bought just now is sold, not short.
  most.mockResolvedValue({ maxSellQty: 100 } as never)
  $bus.$emit('asset-change-push', {} as never)
  await press('.side.sell')
  await wait()
  expect(create.mock.calls[1]![0]).toMatchObject({ entrustSide: 'S', shortSell: 'N' })
  page.unmount()
})

it.each<[string, (ticket: Page) => unknown, number]>([
  ['is sent for who waits', () => {}, 1],
  ['is not sent for who changes it', (ticket) => setPrice(ticket.page, '3'), 0],
  ['is not sent for who leaves it', ({ page }) => page.unmount(), 0],
])('an order that waits to know whether it sells short %s', async (_, meanwhile, count) => {
  confirmStep('submitOrderConfirm', false)
  $bus.fucCfgData.function = { order_limit_us: true, order_us_short: true }
  most.mockResolvedValue({ shortSellQty: 300 } as never)
  const ticket = await open(chosen({ market: 'us', symbol: 'AAPL' }))
  most.mockReturnValue(new Promise(() => {}))
  $bus.$emit('asset-change-push', {} as never)
  await ticket.press('.side.sell')
  await ticket.wait()
  expect(create).not.toHaveBeenCalled()
  await meanwhile(ticket)
  await ticket.wait(5000)
  expect([create.mock.calls.length, tell.mock.calls.length]).toEqual([count, 1])
  ticket.page.unmount()
})

it('takes the marked type of an order by Tab', async () => {
  $bus.fucCfgData.function = { order_limit_hk: true, order_market_hk: true }
  const { page, wait } = await open(chosen(one))
  const type = page.find<HTMLInputElement>('.order-fields [role=combobox]')
  type.element.focus()
  for (const code of ['Enter', 'ArrowDown', 'Tab']) {
    await type.trigger('keydown', { key: code, code })
    await wait()
  }
  expect(page.find('.order-fields').text()).toContain('市價單')
  expect(document.activeElement).toBe(page.find('.quantity-field input').element)
  page.unmount()
})

it('asks the broker nothing more for an order in the middle of which the user has left', async () => {
  $bus.fucCfgData.function = { order_limit_us: true, order_us_short: true }
  most.mockResolvedValue({ shortSellQty: 300 } as never)
  const { page, wait, press } = await open(chosen({ market: 'us', symbol: 'AAPL' }))
  most.mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 100, { shortSellQty: 300 })))
  $bus.$emit('asset-change-push', {} as never)
  await press('.side.sell')
  page.unmount()
  const { length } = most.mock.calls
  await wait(5000)
  expect(most).toHaveBeenCalledTimes(length)
})

it('begins the next order with the choice of its stock, and places none until it is there', async () => {
  confirmStep('submitOrderConfirm', false)
  const { page, wait, press, order } = await open(chosen(one))
  const told = async () => {
    const reasons = []
    for (const act of [() => press('.side.buy'), () => pressKey('submit')]) {
      tell.mockClear()
      await act()
      reasons.push(...tell.mock.calls.flat())
    }
    return [...new Set(reasons)]
  }
  const code = page.find<HTMLInputElement>('.stock-field input')
  for (const [act, reason, text] of [
    [() => pressKey('submit'), '請輸入股票代碼後,再次進行交易', '2'],
    [() => press('.side.buy'), '委託未提交，請重新下單', ''],
  ] as const) {
    code.element.focus()
    await code.setValue('2')
    await act()
    await wait()
    expect([code.element.value, tell.mock.lastCall]).toEqual([text, [reason]])
  }
  expect(page.find('.stock-field').text()).toContain('Two')

  const search = newChoice({ text: '2' })
  await page.setProps({ choice: search })
  expect([order(), await told()]).toEqual([['', ''], ['正在載入所選股票，請稍候']])
  tell.mockClear()
  for (const field of ['.mq-price', '.quantity-field']) await press(`${field} .plus`)
  expect(tell.mock.calls.flat()).toEqual(Array(2).fill('正在載入所選股票，請稍候'))
  await setPrice(page, '7')
  await page.setProps({ choice: { ...search, stock: two } })
  await wait()
  expect(order()).toEqual(['7', '100'])

  await page.setProps({ choice: newChoice({ text: '1' }) })
  await setPrice(page, '8')
  await page.setProps(chosen(one)) // meanwhile, elsewhere
  await wait()
  expect(order()).toEqual(['9.010', '100'])
  await page.setProps({ choice: newChoice({ text: '1', stock: one }) })
  await wait()
  expect([order(), create.mock.calls]).toEqual([['9.010', '100'], []])

  // What he has typed for a code that was not found may be for the next one, or not: he has to say.
  await page.setProps({ choice: newChoice({ text: '9', isMissing: true }) })
  await setPrice(page, '6')
  await page.setProps({ choice: newChoice({ text: '1', stock: one }) })
  await wait()
  expect([order(), await told()]).toEqual([['', '100'], ['價格不能為0']])
  page.unmount()
})

it.each<[string, Partial<StockChoice>, typeof one | undefined, string[]]>([
  ['an index', { stock: { ...two, isTradable: false } }, undefined, ['', '']],
  ['an index, and turns to the former stock', { stock: { ...two, isTradable: false } }, one, ['8', '100']],
  ['nothing', { isMissing: true }, undefined, ['', '']],
  ['nothing, and turns to the former stock', { isMissing: true }, one, ['8', '100']],
  ['nothing, and turns to another one', { isMissing: true }, two, ['9.010', '100']],
])(
  'has an order again that made way for a search only if it is meant: he finds %s',
  async (_, found, next, shown) => {
    const { page, wait, order } = await open(chosen(one))
    await setPrice(page, '8')
    const search = newChoice({ text: '2' })
    await page.setProps({ choice: search })
    await page.setProps({ choice: { ...search, ...found } })
    if (next) await page.setProps(chosen(next))
    await wait()
    expect(order()).toEqual(shown)
    page.unmount()
  },
)

it('says of an order that it was not placed, as the one before still waits for its answer', async () => {
  confirmStep('submitOrderConfirm', false)
  create.mockReturnValue(new Promise(() => {}))
  const { page, wait, press } = await open(chosen(one))
  await press('.side.buy')
  await wait()
  await page.setProps(chosen(two))
  await wait()
  await press('.side.sell')
  expect(tell).toHaveBeenLastCalledWith({ message: '上一筆委託仍在提交，本次未提交', type: 'warning' })
  expect(create).toHaveBeenCalledOnce()
  page.unmount()
})

it('places no order that the user has changed before his settings are known', async () => {
  Object.assign($env, { isQuelvar: true })
  const settings = { secreFree: true, amendment: true, orders: true, costPrice: 0 }
  vi.spyOn(tradeApi, 'zvNeedTradePwd').mockImplementation(
    () => new Promise((resolve) => setTimeout(() => resolve(settings as never), 1000)),
  )
  const { page, wait, press } = await open(chosen({ market: 'usoption', symbol: 'AAPL260717C200000' }))
  for (const isChanged of [true, false]) {
    await press('.side.buy')
    await wait()
    if (isChanged) await page.find('.quantity-field input').setValue('7')
    await wait(1000)
    expect(create).toHaveBeenCalledTimes(isChanged ? 0 : 1)
  }
  expect(tell).toHaveBeenCalledWith('委託未提交，請重新下單')
  page.unmount()
  Object.assign($env, { isQuelvar: false })
})

it('places no order at a price that came only after the press', async () => {
  confirmStep('submitOrderConfirm', false)
  $bus.greyList = [{ exchangeType: 'HK', stockCode: one.symbol, stockName: '' }]
  vi.spyOn(tradeApi, 'queryIpoGrey').mockReturnValue(new Promise(() => {}))
  const quote = vi.mocked(quoteApi.quoteDetail).getMockImplementation()!
  vi.mocked(quoteApi.quoteDetail).mockImplementation(async (asked) => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    return quote(asked)
  })
  const { page, wait, press, order } = await open(chosen(one))
  await press('.side.buy')
  await wait(1000)
  expect(order()).toEqual(['9.010', '100'])
  await wait(1000)
  expect([create.mock.calls, tell.mock.lastCall]).toEqual([[], ['委託未提交，請重新下單']])
  page.unmount()
})

it('buys back what was sold short, and shows no quantity for a price that has gone', async () => {
  $bus.fucCfgData.function = { order_limit_us: true, order_us_short: true }
  most.mockResolvedValue({ maxBuyQty: 500, shortCloseQty: 200, shortSellQty: 300, holdQty: -200 } as never)
  const ticket = await open(chosen({ market: 'us', symbol: 'AAPL' }))
  const shown = () => ticket.page.findAll('.quantity-summary dd').map((figure) => figure.text())
  await ticket.wait()
  pressKey('fillCashAmount')
  await ticket.wait()
  expect(ticket.order()[1]).toBe('200')
  most.mockRejectedValue({ msg: '' })
  await setPrice(ticket.page, '3')
  expect(shown()).toEqual(['200', '300', '0.00'])
  await ticket.wait(3000)
  expect(shown()).toEqual(['200', '--', '0.00'])
  most.mockResolvedValue({ shortCloseQty: 200, shortSellQty: 100, holdQty: -200 } as never)
  await ticket.wait(10_000)
  expect(shown()).toEqual(['200', '100', '0.00'])
  ticket.page.unmount()
})

it('sends no order without a price for which it is to wait, and names the missing one', async () => {
  $bus.accountStatusInfoList = [{ fundAccount: '1', accountType: 'M' }]
  $bus.fundAccount = '1'
  $bus.fucCfgData.function = {
    order_limit_hk: true,
    condition_hkmkt: true,
    hs_condition_twoway_limit_order: true,
  }
  const createSmart = vi.spyOn(tradeApi, 'smartOrderCreate').mockResolvedValue(undefined as never)
  const { page, wait, press } = await open(chosen(one))
  page.findAllComponents(ElSelector)[0]!.vm.$emit('update:modelValue', 43)
  await wait()
  const fields = page.findAll('.mq-price input')
  const places = page
    .findAll<HTMLInputElement>('.mq-price input, .quantity-field input')
    .map(({ element }) => element)
  places[0]!.focus()
  for (const [row, field] of fields.entries()) {
    await field.trigger('keydown', { key: 'Enter' })
    expect(places.indexOf(document.activeElement as HTMLInputElement)).toBe(row + 1)
  }
  expect(fields).toHaveLength(3)
  for (const field of fields) {
    await field.setValue('')
    await press('.side.sell')
    await wait()
    await field.setValue('9')
  }
  expect(createSmart).not.toHaveBeenCalled()
  const named = ['止賺觸發價', '止蝕觸發價', '止蝕價']
  expect(tell.mock.calls).toEqual(named.map((name) => [`請輸入${name}後,再次進行交易`]))
  await press('.side.sell')
  await wait()
  expect(createSmart).toHaveBeenCalledOnce()
  page.unmount()
})

it('sets the triggers of a condition to the market of when it is chosen', async () => {
  $bus.fucCfgData.function = {
    order_limit_hk: true,
    condition_hkmkt: true,
    hs_condition_twoway_limit_order: true,
  }
  const { page, wait } = await open(chosen(one))
  const row = { ...one, trdUnit: 100, priceBase: 3, latestPrice: scaled(8000), askPrice: scaled(8010) }
  vi.mocked(quoteApi.quoteDetail).mockResolvedValue({ list: [row as QuoteRow] })
  fakePush.reconnect()
  await wait()
  page.findAllComponents(ElSelector)[0]!.vm.$emit('update:modelValue', 43)
  await wait()
  const prices = page.findAll<HTMLInputElement>('.mq-price input').map(({ element }) => element.value)
  expect(prices).toEqual(['8.010', '8.010', '8.010'])
  page.unmount()
})

it('asks again till when an order can stand, if that has failed', async () => {
  vi.setSystemTime('2026-07-08T12:00')
  $bus.fucCfgData.function = { order_limit_hk: true, order_time_gtd_hk: true }
  const ask = vi.spyOn(tradeApi, 'stockOrderQueryGtdDate').mockRejectedValueOnce({ msg: '' })
  ask.mockResolvedValue({ orderExpiryDate: 90 })
  const { page, wait, press } = await open(chosen(one))
  page.findAllComponents(ElSelector).at(-1)!.vm.$emit('update:modelValue', 'GTD')
  await wait()
  const date = () => page.find<HTMLInputElement>('.expiry-date input').element.value
  expect(date()).toBe('')
  await press('.side.buy')
  await wait()
  expect(create).not.toHaveBeenCalled()

  page.findComponent(ElDatePickerEx).vm.$emit('visible-change', true)
  await wait()
  expect(date()).toBe('2026-10-05')
  page.unmount()
})

it('gives an option the price that was handed over for it, and no other, also without rights to its quotes', async () => {
  $bus.usoQuoteLevel = 0
  const [option, other] = ['AAPL260717C200000', 'AAPL260717C210000'].map((symbol) => ({
    market: 'usoption',
    symbol,
  }))
  const { page, wait, order } = await open(chosen(option, { price: '1.50' }))
  const turnTo = async (stock: typeof option, trade?: StockChoice['trade']) => {
    await page.setProps(chosen(stock, trade))
    await wait()
    return order()[0]
  }
  expect(order()).toEqual(['1.50', '1'])
  expect(await turnTo(other, { price: '2.25' })).toBe('2.25')
  expect([await turnTo(option), await turnTo(other)]).toEqual(['9.00', '9.00'])
  expect([await turnTo(other, { price: '2.50' }), await turnTo(option)]).toEqual(['2.50', '9.00'])
  page.unmount()
})

it('begins at the price of now when its option is named again, unless the user has his own for this order', async () => {
  confirmStep('submitOrderConfirm', false)
  const option = { market: 'usoption', symbol: 'AAPL260717C200000' }
  const { page, press, wait, order } = await open(chosen(option))
  const priceNow = (price: number) => {
    const pos = { posData: [{ bidPrice: scaled(price), askPrice: scaled(price) }] }
    const row = { market: 'usoption', symbol: 'AAPL260717C200000', priceBase: 3, pos } as QuoteRow
    vi.mocked(quoteApi.quoteDetail).mockResolvedValue({ list: [row] })
    fakePush.reconnect()
    return wait()
  }
  const want = async (trade: StockChoice['trade'] = {}) => {
    await page.setProps(chosen(option, trade))
    await wait()
    return order()[0]
  }
  await priceNow(4000)
  expect([order()[0], await want()]).toEqual(['9.00', '4.00'])
  await page.find('.mq-price input').setValue('3.5')
  await priceNow(2000)
  expect(await want()).toBe('3.5')
  await press('.side.buy')
  await wait()
  expect([order()[0], await want()]).toEqual(['3.5', '2.00'])

  // Who says again that he buys begins anew.
  await page.find('.mq-price input').setValue('3.5')
  await page.find('.quantity-field input').setValue('4')
  await want({ side: 'buy' })
  expect(order()).toEqual(['2.00', '1'])
  page.unmount()
})

it('shows the hours of an order that is amended after them', async () => {
  const quote = {
    market: 'us',
    symbol: 'AAPL',
    priceBase: 2,
    latestPrice: scaled(900),
    msInfo: { status: 32 },
  }
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({ list: [quote] })
  const part = { orderId: '7', market: 'US', symbol: 'AAPL', entrustProp: 'LMT', tradePeriod: 'AB' }
  const { page } = await open({ order: { ...part, entrustPrice: 9, entrustQty: 1 } as OrderRecord })
  expect(page.find('.is-checked').text()).toBe('允許')
  page.unmount()
})
