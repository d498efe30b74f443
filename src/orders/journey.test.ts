import { mount, type DOMWrapper, type VueWrapper } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { findAnswer } from '../core/input/answerHotKeys'
import { seededRandom } from '../core/seededRandom'
import { configApi } from '../net/calls/configApi'
import { quoteApi } from '../net/calls/quoteApi'
import type { OrderRecord } from '../net/trade/orderRecords'
import { tradeApi } from '../net/trade/tradeApi'
import OrdersPanel from './OrdersPanel.vue'

vi.mock('../net/push/windowPush', async () => ({
  windowPush: (await import('../net/push/fakePush')).fakePush,
}))
vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))
vi.mock('../auth', () => ({ $tradePassword: async () => {} }))

const STEPS = 400
const seed = Number(process.env.SEED) || Date.now() % 1_000_000
const random = seededRandom(seed)
const below = (end: number) => Math.floor(random() * end)
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)]!

/** No two orders ever have the same price, so it tells which one is meant. */
let book: OrderRecord[] = []
const idsByPrice = new Map<string, string>()
let nextPrice = 100

function newPrice(orderId: string): number {
  idsByPrice.set(`${++nextPrice}.000`, orderId)
  return nextPrice
}
function anOrder(): OrderRecord {
  const orderId = `id${nextPrice}`
  const order = { orderId, market: 'HK', symbol: '00001', symbolName: 'One', entrustSide: 'B' }
  const flags = { cancelFlag: 1, modifyFlag: 1, status: oneOf([1, 10, 20, 29, 30]) }
  const figures = { entrustPrice: newPrice(orderId), entrustQty: 1000 + 100 * below(50), businessQty: 0 }
  return { ...order, ...flags, ...figures, entrustProp: 'LMT', orderValidity: 'DAY' } as OrderRecord
}

/** From another device, or from the exchange. */
function changeBook() {
  const order = oneOf(book)
  const [change] = [
    oneOf([
      () => book.unshift(anOrder()),
      () => book.length > 3 && (book = book.filter((one) => one !== order)),
      () =>
        (book = book.map((one) =>
          one === order ? { ...one, entrustPrice: newPrice(one.orderId), status: oneOf([10, 29]) } : one,
        )),
    ]),
  ]
  change()
  $bus.$emit('asset-change-push', { actionType: 'push' })
}

/** Answers come late and out of order, and some never do. */
const unsteady = <Answer>(answer: () => Answer) =>
  new Promise<Answer>((resolve, reject) =>
    setTimeout(
      () => (random() < 0.15 ? reject({ code: 502, statusCode: 502, msg: '' }) : resolve(answer())),
      below(900),
    ),
  )

interface Seen {
  orderId: string
  price: string
  quantity: string
}
/** What the user saw of the order at his last press, and what has been sent since. */
let pressed: Seen | undefined
let sent = 0

function receive(request: { orderId: string; entrustPrice?: unknown; entrustQty?: number }) {
  sent++
  expect.soft(request.orderId).toBe(pressed?.orderId)
  if (!request.entrustQty) return
  // One of both stays as it was on screen.
  const isSame = [
    Number(request.entrustPrice) === Number(pressed?.price),
    request.entrustQty === Number(pressed?.quantity.replace(/,/g, '')),
  ]
  expect.soft(isSame, JSON.stringify({ request, pressed })).toContain(true)
}

let page: VueWrapper
beforeEach(() => {
  vi.useFakeTimers()
  for (const method of ['log', 'warn'] as const) vi.spyOn(console, method).mockReturnValue()
  Object.assign($bus, { token: 'token', tradeLocked: false, hkQuoteLevel: 3 })
  $bus.fucCfgData.function = { order_normal_limit_hk: true }
  book = Array.from({ length: 8 }, anOrder)

  const quote = { market: 'hk', symbol: '00001', trdUnit: 100, qtyUnit: 500, priceBase: 3, stc: 1 }
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(() => unsteady(() => ({ list: [quote] })))
  vi.spyOn(quoteApi, 'spreadTable').mockResolvedValue({ priceBase: 3, spreadTabe: [] })
  vi.spyOn(configApi, 'getAppGrayConfig').mockRejectedValue({ msg: '' })
  vi.spyOn(tradeApi, 'getTradeStatus').mockResolvedValue({ status: 1 })
  vi.spyOn(tradeApi, 'stockOrderReplaceMax').mockRejectedValue({ msg: '' })
  vi.spyOn(tradeApi, 'stockOrderTodayList').mockImplementation(() => unsteady(() => [...book]))
  for (const call of ['stockOrderCancel', 'stockOrderReplace'] as const)
    vi.spyOn(tradeApi, call).mockImplementation((request: { orderId: string }) => {
      receive(request)
      return unsteady(() => undefined) as never
    })
  page = mount(OrdersPanel, { attachTo: document.body, global: { plugins: [createPinia()] } })
})
afterEach(() => {
  page.unmount()
  vi.useRealTimers()
})

const overlays = () =>
  [...document.querySelectorAll<HTMLElement>('.el-overlay')].filter(({ style }) => style.display !== 'none')
const rows = () => page.findAll('.row')

function see(row: Element | null | undefined): Seen | undefined {
  const [price, quantity] = [...(row?.querySelectorAll('.stepper .value') ?? [])].map(
    (one) => one.textContent!,
  )
  return price && quantity ? { orderId: idsByPrice.get(price)!, price, quantity } : undefined
}

/** The order that the user clicked last, for as long as it has the highlight. */
let clickedId: string | undefined
const highlighted = () => document.querySelector('.row[aria-selected=true]')

/** Presses what belongs to a row, unless something lies over the table or still goes on. */
async function press(row: Element | null | undefined, act: () => unknown) {
  const seen = see(row)
  if (!seen || overlays().length || sent) return
  pressed = seen
  await act()
}
function click(element?: DOMWrapper<Element>) {
  clickedId = see(element?.element.closest('.row'))?.orderId ?? clickedId
  return element?.trigger('click')
}
const pressButton = (name: RegExp) => {
  const row = oneOf(rows())
  const button = row?.findAll('button').filter((one) => name.test(one.text()))
  return button?.length ? press(row.element, () => click(oneOf(button))) : undefined
}
const pressKey = (action: 'killOrder' | 'changeOrder') =>
  press(highlighted(), () => {
    if (pressed?.orderId !== clickedId) pressed = undefined // nothing may be sent
    findAnswer('SHORTCUT_ORDER_ACTION')?.({ action })
  })

const actions: (() => unknown)[] = [
  changeBook,
  changeBook,
  () => click(oneOf(rows())),
  () => oneOf(page.findAll('.header .kq-sort-tab, .header button'))?.trigger('click'),
  () => oneOf(page.findAll('.tags button')).trigger('click'),
  () => pressButton(/改單|撤單/),
  () => pressButton(/[−+]/),
  () => pressKey('killOrder'),
  () => pressKey('changeOrder'),
  () => {
    const buttons = overlays()
      .at(-1)
      ?.querySelectorAll<HTMLElement>('.el-button, .side, .el-dialog__headerbtn')
    if (buttons?.length) oneOf([...buttons]).click()
  },
]

it(`acts on the order that the user saw, with its figures (SEED=${seed})`, async () => {
  let all = 0
  for (let step = 0; step < STEPS; step++) {
    await oneOf(actions)()
    await vi.advanceTimersByTimeAsync(oneOf([0, 16, 120, 400, 2000]))
    if (highlighted() && see(highlighted())?.orderId !== clickedId) clickedId = undefined
    if (overlays().length) continue
    await vi.advanceTimersByTimeAsync(4000) // the last step has come to its end
    all += sent
    sent = 0
  }
  expect(all).toBeGreaterThan(STEPS / 150)
})
