/*
 * Checks the order book panel together with the functions that choose its levels and write its
 * sizes. A click in the panel can travel three ways: over the bus to the trade tickets, as an
 * event to the owner, or through the router to the trade page. A quote that comes without a book
 * makes the panel ask quoteApi for one. The rights on the bus and the stored number of levels are
 * shared state, so they are set anew before each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import type { BusEvents } from '../../core/session/busEvents'
import { scaled } from '../../core/price'
import { $settingsStore } from '../../core/settings/settings'
import { quoteApi } from '../../net/calls/quoteApi'
import type { OrderBookLevel, QuoteRow } from '../../net/records/quoteRow'
import Order from './Order.vue'
import { defaultLevel, hasOrderBook, levelChoices, sharesOf, sizeText } from './orderBook'

const push = vi.fn()
// Vitest lifts this call above the imports. The factory only closes over push and reads it when a
// router is used, by which time it is set.
vi.mock('vue-router', () => ({ useRouter: () => ({ push }) }))

/**
 * Bids fall and asks rise by 0.001 a place: the ask at place 2 is 12_352, shown as 12.352.
 */
const aLevel = (place: number): OrderBookLevel => ({
  bidPrice: scaled(12_345 - place),
  bidSize: 100,
  bidOrderCount: 3,
  askPrice: scaled(12_350 + place),
  askSize: 300,
  askOrderCount: 1,
})
const aQuote = (part: Partial<QuoteRow> = {}): QuoteRow => ({
  market: 'hk',
  symbol: '00001',
  priceBase: 3,
  preClose: scaled(12_346),
  pos: { posData: Array.from({ length: 10 }, (_, place) => aLevel(place)) },
  ...part,
})
const open = (data: QuoteRow, props = {}) =>
  mount(Order, {
    props: { data, chartsfoldingStatus: true, ...props },
  })

beforeEach(() => {
  vi.restoreAllMocks()
  // push is made once for the whole file, so its calls have to be emptied between tests.
  push.mockClear()
  $settingsStore.remove('HandicapLevel')
  Object.assign($bus, { hkQuoteLevel: 3, usQuoteLevel: 2, usQuoteLevelHighest: 2, usaNationQuoteLevel: 0 })
})

/**
 * The array is handed back at once and fills as events come, so listening has to start before the
 * click.
 */
function listen<Event extends 'SET_TRADE_PRICE' | 'SET_TRADE_AMOUNT'>(event: Event) {
  const heard: BusEvents[Event][] = []
  $bus.$on(event, (picked) => heard.push(picked))
  return heard
}

it('hands the price of a level, or what stands down to it, to the tickets of its stock', async () => {
  const [prices, amounts] = [listen('SET_TRADE_PRICE'), listen('SET_TRADE_AMOUNT')]
  const panel = open(aQuote(), { customerPageGroupOrder: 2, canJumpTrade: true })
  const asks = panel.findAll('.ask')
  expect(asks[2]!.text()).toContain('12.352')

  // The price button hands over its own level alone, but the size adds up everything from the best
  // ask down: three levels of 300 make 900.
  await asks[2]!.findAll('button')[0]!.trigger('click')
  await asks[2]!.find('.size').trigger('click')
  expect(prices).toEqual([{ price: '12.352', stockId: 'hk00001', groupOrder: 2 }])
  expect(amounts).toEqual([{ amount: 900, stockId: 'hk00001', groupOrder: 2 }])

  // The quote changes between press and click, and the best ask moves from 12.350 to 12.355. The
  // price that stood there at the press must win, for the click and for the double click after it.
  await asks[0]!.trigger('pointerdown')
  await panel.setProps({ data: aQuote({ pos: { posData: [aLevel(5)] } }) })
  await asks[0]!.trigger('click', { detail: 1 })
  expect(panel.emitted('handlePrice')).toEqual([['12.350']])
  await asks[0]!.trigger('dblclick')
  expect(push).toHaveBeenCalledWith({ path: '/trade', query: { stock: 'hk00001', price: '12.350', tab: 1 } })
})

it('picks nothing where a side has no price', async () => {
  const prices = listen('SET_TRADE_PRICE')
  // An ask of 0 stands for an empty side: neither its buttons nor the row itself may hand on a
  // price.
  const bare = { ...aLevel(0), askPrice: scaled(0), askSize: 0 }
  const panel = open(aQuote({ pos: { posData: [bare] } }))
  for (const button of panel.find('.ask').findAll('button')) await button.trigger('click')
  await panel.find('.ask').trigger('click')
  expect([prices, panel.emitted('handlePrice')]).toEqual([[], undefined])
})

it('completes a quote without an order book once, and never with that of another stock', async () => {
  const answers: Record<string, (reply: never) => void> = {}
  // Keeps the resolver of each request by symbol, so the test decides when and in which order the
  // answers arrive.
  const ask = vi
    .spyOn(quoteApi, 'quoteDetail')
    .mockImplementation(({ ids }) => new Promise((resolve) => (answers[ids[0]!.symbol] = resolve)))
  const panel = open(aQuote({ pos: undefined }))
  // Same stock, newer row: this must not ask again. Only the change to 00002 makes the second
  // request.
  await panel.setProps({ data: aQuote({ pos: undefined, volume: 1 }) })
  await panel.setProps({ data: aQuote({ pos: undefined, symbol: '00002' }) })
  expect(ask).toHaveBeenCalledTimes(2)

  // This answer is late, as the panel now shows 00002, so its ten levels must not appear.
  answers['00001']!({ list: [aQuote()] } as never)
  await flushPromises()
  expect(panel.findAll('li')).toHaveLength(0)
  answers['00002']!({ list: [aQuote({ pos: { posData: [aLevel(0)] } })] } as never)
  await flushPromises()
  expect(panel.findAll('li')).toHaveLength(1)
})

it('lets the user choose how many levels a market has', () => {
  expect(levelChoices({ market: 'sg' })).toEqual([1])
  // A stored 10 is not among the choices 1 and 5 of sh, so the largest choice is taken. Below, the
  // stored text '5' counts as the number 5.
  expect(defaultLevel({ market: 'sh' }, 10)).toBe(5)
  expect(defaultLevel({ market: 'hk' }, '5')).toBe(5)
  expect(defaultLevel({ market: 'us' }, undefined)).toBe(10)
})

it.each([
  [999, {}, '999'],
  [1000, {}, '1.00K'],
  [1_500_000, {}, '1.50 M'],
  [0, {}, '--'],
  [150, { market: 'sh', trdUnit: 100 }, '1.5'],
])('writes a quantity of %i in short', (size, row, text) => {
  expect(sizeText(size, row)).toBe(text)
})

it('shares a bar between the best bid and ask', () => {
  // Added as text, these sizes would join to 300100; as numbers they give 300 / 400, or 75%.
  const asText = { bidSize: '300', askSize: '100' } as object
  expect(sharesOf({ ...aLevel(0), ...asText })).toEqual({
    buy: '75.00%',
    sell: '25.00%',
    width: 75,
  })
  expect(sharesOf({ ...aLevel(0), bidSize: 0, askSize: 0 })).toEqual({ buy: '--', sell: '--', width: 50 })
})

// Levels 0 and 1 bring no book in hk unless the stock is grey. In us only usQuoteLevel counts, so
// usaNationQuoteLevel 1 does not help, and usoption and sh ask for neither.
it.each([
  ['hk', { hkQuoteLevel: 1 }, {}, false],
  ['hk', { hkQuoteLevel: 0 }, { greyFlag: 1 }, true],
  ['us', { usQuoteLevel: 0, usaNationQuoteLevel: 1 }, {}, false],
  ['usoption', { usQuoteLevel: 0 }, {}, true],
  ['sh', { hkQuoteLevel: 0, usQuoteLevel: 0 }, {}, true],
])('shows levels of %s for a user with %j: %j', (market, rights, part, isShown) => {
  Object.assign($bus, rights)
  expect(hasOrderBook({ market, ...part })).toBe(isShown)
})
