import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, ref, type App, type Component } from 'vue'
import { createLocks } from '../core/windows/betweenWindows'
import { $bus } from '../core/session/bus'
import { findAnswer } from '../core/input/answerHotKeys'
import { scaled } from '../core/price'
import { seededRandom } from '../core/seededRandom'
import { idOf } from '../core/session/stockId'
import { wait } from '../core/timing'
import { letFiguresBeTypedAnew } from '../core/input/typedFigures'
import { configApi } from '../net/calls/configApi'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import { searchStocks, type StockSearchItem } from '../net/calls/searchStocks'
import { tradeApi } from '../net/trade/tradeApi'
import { useQuotes } from '../net/quotes/useQuotes'
import { confirmStep, StockTrade } from '../order'
import { ALL_GROUPS, NO_GROUP, stockOfPanel, type WorkspacePanel as PanelRecord } from './layout/panel'
import { useWorkspace, type Workspace } from './layout/useWorkspace'
import { useTradeRequests } from './useTradeRequests'
import WorkspacePanel from './WorkspacePanel.vue'

/**
 * A customer in a hurry: he types, clicks and orders at random, whatever is still being loaded. Each order must be for
 * the stock that he has chosen last in its ticket, with the figures that he has typed for it since.
 */
const STEPS = Number(process.env.STEPS) || 200
const seed = Number(process.env.SEED) || Date.now() % 1_000_000
const random = seededRandom(seed)
const below = (end: number) => Math.floor(random() * end)
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)]!

const { told } = vi.hoisted(() => ({ told: vi.fn() }))
vi.mock('../ui/dialogs/toast', () => ({ $message: told }))
vi.mock('../net/push/windowPush', async () => ({
  windowPush: (await import('../net/push/fakePush')).fakePush,
}))
vi.mock('vue-router', () => ({
  useRoute: () => ({ query: {} }),
  useRouter: () => ({}),
  onBeforeRouteUpdate() {},
}))
vi.mock('../auth', () => ({ $tradePassword: async () => {} }))
vi.mock('../quotepanels', async (load) => {
  /** A price in the order book. */
  const Order = defineComponent({
    props: { data: Object, customerPageGroupOrder: Number },
    setup(props) {
      const pick = () =>
        $bus.$emit('SET_TRADE_PRICE', {
          price: `${BOOK_PRICE}`,
          stockId: idOf(props.data as QuoteRow),
          groupOrder: props.customerPageGroupOrder,
        })
      return () => h('button', { class: 'book-price', onClick: pick })
    },
  })
  const names = Object.keys(await load<object>())
  return { ...Object.fromEntries(names.map((name) => [name, () => null])), Order }
})
vi.mock('../net/calls/searchStocks', async (load) => ({
  ...(await load<typeof import('../net/calls/searchStocks')>()),
  searchStocks: vi.fn(),
}))

/**
 * The groups of the tickets that follow a panel: by its own group, where a stock is chosen in it or a price clicked.
 * An independent ticket keeps its stocks to itself.
 */
const FOLLOWERS: Record<'ticket' | 'quote' | 'price', Record<number, number[]>> = {
  ticket: { 1: [1, ALL_GROUPS], 2: [2, ALL_GROUPS], [ALL_GROUPS]: [ALL_GROUPS], [NO_GROUP]: [] },
  quote: { 1: [1, ALL_GROUPS], 2: [2, ALL_GROUPS], [ALL_GROUPS]: [ALL_GROUPS], [NO_GROUP]: [ALL_GROUPS] },
  price: {
    1: [1, ALL_GROUPS],
    2: [2, ALL_GROUPS],
    [ALL_GROUPS]: [ALL_GROUPS],
    [NO_GROUP]: [NO_GROUP, ALL_GROUPS],
  },
}

/** With the ask and the lot that a ticket fills in. */
const stocks: Record<string, [price: number, lot: number]> = { '00001': [11, 100], '00002': [22, 200] }
const known = Object.keys(stocks)
const BOOK_PRICE = 99
/** Nobody can trade it, and tickets don't find it. */
const INDEX = '90000'
const FAILING = '00004'
/** In Hong Kong customers leave out the zeros. */
const CODES = ['00001', '00002', '1', '2', '00003', FAILING]
const stockOfCode = (code: string) => known.find((one) => +one === +code)

let isCalm = false
const late = () => wait(isCalm ? 10 : oneOf([0, 17, 151, 403, 1207, 2511]))

beforeEach(() => {
  vi.useFakeTimers({ now: Date.UTC(2024, 4, 6, 3) })
  HTMLElement.prototype.focus = moveFocus
  for (const method of ['log', 'warn'] as const) vi.spyOn(console, method).mockReturnValue()
  Object.assign($bus, { token: 'token', hkQuoteLevel: 3, tradeLocked: false, greyList: [] })
  $bus.fucCfgData.function = { order_limit_hk: true, order_market_hk: true, trade_account_hk: true }
  confirmStep('submitOrderConfirm', false)
  vi.mocked(searchStocks).mockImplementation(async ({ q, type1 }) => {
    await late()
    if (q === FAILING) throw { msg: 'down' }
    const isFound = known.some((code) => code.includes(q))
    const found = isFound ? [...known].sort(() => random() - 0.5) : []
    if (q === INDEX && type1?.includes('06')) found.push(INDEX)
    return { list: found.map((symbol) => ({ ...nameOf(symbol), market: 'hk' }) as StockSearchItem) }
  })
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(async ({ ids }) => {
    await late()
    return {
      list: ids.map(({ market, symbol }) => {
        const [ask, trdUnit] = stocks[symbol] ?? [1, 1]
        const price = scaled(ask * 1000)
        const prices = { latestPrice: price, askPrice: price, bidPrice: price }
        return { ...nameOf(symbol), ...prices, market, trdUnit, pos: {}, priceBase: 3 }
      }),
    }
  })
  vi.spyOn(quoteApi, 'spreadTable').mockResolvedValue({ priceBase: 3, spreadTabe: [] })
  vi.spyOn(configApi, 'getAppGrayConfig').mockResolvedValue({ grayConfigRegisterFlag: 0 })
  vi.spyOn(tradeApi, 'getTradeStatus').mockResolvedValue({ status: 1 })
  vi.spyOn(tradeApi, 'stockOrderMaxQty').mockResolvedValue({ maxBuyQty: 0 } as never)
})
const nameOf = (symbol: string) => ({ symbol, name: `N${symbol}`, type1: symbol === INDEX ? 6 : 1 })

let app: App
afterEach(() => {
  app.unmount()
  document.body.innerHTML = ''
  vi.useRealTimers()
})

let workspace: Workspace
const shownPanels = () =>
  workspace.panels.value.filter(({ moduleKey }) => /^(stock-trade|mini-quote)$/.test(moduleKey))
/** Tickets with a quote panel beside them. */
const Desk = defineComponent(() => {
  const service = { pcHomeLayoutConfigList: async () => [], configPcHomeLayout: async () => {} }
  workspace = useWorkspace({ service, locks: createLocks() })
  void workspace.load()
  const activePanel = ref<string>()
  const area = { width: 1200, height: 800 }
  useTradeRequests(workspace, () => area, activePanel)
  const ids = () => [
    ...new Set(
      shownPanels()
        .flatMap((panel) => stockOfPanel(panel) ?? [])
        .map(idOf),
    ),
  ]
  const { quotes } = useQuotes(ids, { httpProps: [], socketScene: 'full' })
  return () =>
    shownPanels().map((record) =>
      h(WorkspacePanel, {
        ...{ key: record.domId, id: record.domId, record, isShown: true, area, workspace, quotes },
        activePanel: activePanel.value,
        'onUpdate:activePanel': (domId?: string) => (activePanel.value = domId),
      }),
    )
})

/**
 * What he wants to order. Figures that he has not typed are those of the ticket; one is 0 that he has typed for a code that
 * was not found, until he types it again.
 */
interface Wish {
  stock?: string
  price?: number
  quantity?: number
  isAtMarket?: boolean
  /** It has gone to the broker, and he has set nothing since. */
  isSent?: boolean
  /** Comes back if nothing becomes of this one. */
  before?: Wish
}
const isBegun = ({ price, quantity, isAtMarket }: Wish) => (price ?? quantity) !== undefined || !!isAtMarket

interface Place {
  id: string
  element: HTMLElement
  /** Of a ticket. */
  wish?: Wish
}
type Ticket = Place & { wish: Wish }
const FIELDS = { search: '.stock-search input', price: '.mq-price input', quantity: '.quantity-field input' }
type Field = keyof typeof FIELDS
const inputOf = ({ element }: Place, field: Field) => element.querySelector<HTMLInputElement>(FIELDS[field])!
/** The stock that stands in a panel. */
const shownIn = ({ element }: Place) =>
  /\d{5}(?=\.hk)/i.exec(element.querySelector('.stock-search')!.textContent)?.[0]

const places: [name: string, page: Component, tickets: number][] = [
  ['a ticket alone', StockTrade, 1],
  ['the desk', Desk, 1],
  ['the desk with two tickets', Desk, 2],
]

it.each(places)(
  `on %s each order is for the stock that was chosen last, with the figures typed for it (SEED=${seed})`,
  async (_, page, count) => {
    letFiguresBeTypedAnew()
    app = createApp(page).use(createPinia())
    app.mount(document.body.appendChild(document.createElement('main')))
    await pass(1000)
    const isDesk = page === Desk
    if (count > 1) workspace.addPanel('stock-trade', { width: 1200, height: 800 })
    await pass(1000)

    const panels: Place[] = isDesk
      ? shownPanels().map(({ domId, moduleKey }) => ({
          id: domId,
          element: document.getElementById(domId)!,
          wish: moduleKey === 'stock-trade' ? {} : undefined,
        }))
      : [{ id: '', element: document.querySelector<HTMLElement>('.stock-trade')!, wish: {} }]
    /** The one that he has touched last comes first. */
    const tickets = panels.filter((panel): panel is Ticket => !!panel.wish).reverse()
    const touch = (panel?: Place) => {
      const index = tickets.findIndex((ticket) => ticket === panel)
      if (index > 0) tickets.unshift(...tickets.splice(index, 1))
    }
    const quote = panels.find(({ wish }) => !wish)
    const recordOf = ({ id }: Place): Pick<PanelRecord, 'groupId'> =>
      isDesk ? shownPanels().find(({ domId }) => domId === id)! : { groupId: NO_GROUP }
    const groupOf = (place: Place) => recordOf(place).groupId
    /** The tickets that take over what is chosen in a panel. */
    const followersOf = (chooser: Place) =>
      tickets.filter(
        (ticket) =>
          ticket === chooser ||
          FOLLOWERS[chooser.wish ? 'ticket' : 'quote'][groupOf(chooser)]!.includes(groupOf(ticket)),
      )

    /** Where he thinks that the keyboard is. */
    let at: { place: Place; field: Field } | undefined
    /** The panel that he has touched last. */
    let active: Place | undefined
    /** What stands in a search, not chosen yet. */
    let typed:
      | { code: string; place: Place; /** He was told that it leads to nothing. */ isReturned?: boolean }
      | undefined
    /** A text that leads to nothing comes back to a search that has kept the keyboard. */
    function notice() {
      const place = panels.find((panel) => inputOf(panel, 'search').value)
      if (place && !typed) typed = { code: inputOf(place, 'search').value, place, isReturned: true }
    }
    const steps: string[] = []
    const faults: string[] = []
    const note = (fault: string, what?: unknown) =>
      faults.push(`${steps.slice(-60).join(' · ')}: ${fault} ${JSON.stringify(what)}`)
    const nameOfPlace = (place: Place) => (place.wish ? `ticket ${panels.indexOf(place)}` : 'quote')

    let pressed: Wish = {}
    /** In which he has pressed. */
    let sender: Ticket | undefined
    let orders = 0
    vi.spyOn(tradeApi, 'stockOrderCreate').mockImplementation(async (order) => {
      orders++
      const sent = [order.symbol, Number(order.entrustPrice), order.entrustQty]
      const { stock, isAtMarket, price, quantity } = pressed
      const [ask, lot] = stocks[stock!] ?? []
      const wanted = [stock, isAtMarket ? 0 : (price ?? ask), quantity ?? lot]
      if (JSON.stringify(sent) !== JSON.stringify(wanted)) note('ORDERED', { sent, wanted })
      if (sender!.wish.stock === stock) sender!.wish.isSent = true
      await late()
    })

    /** Its stock has come. */
    const hasStock = (ticket: Ticket) => !!ticket.wish.stock && ticket.wish.stock === shownIn(ticket)
    const look = () => ({
      holders: tickets.filter(hasStock),
      unnamed: tickets.filter((ticket) => !shownIn(ticket)),
    })
    /** He has chosen by a search. */
    function choose({ holders, unnamed }: ReturnType<typeof look>, isLeaving = false) {
      const { code, place } = typed!
      const reached = followersOf(place)
      const next = place.wish ? place : reached[0]
      if (!isLeaving) touch(next)
      for (const ticket of reached) {
        const { wish } = ticket
        const isThere = holders.includes(ticket)
        ticket.wish = {
          ...(unnamed.includes(ticket) && { ...wish, price: wish.price && 0, quantity: wish.quantity && 0 }),
          stock: stockOfCode(code),
          before: isThere ? { ...wish, before: undefined } : wish.before,
        }
      }
      typed = undefined
      at = next && { place: next as Ticket, field: 'price' }
    }
    async function giveUp() {
      await pass(6000)
      notice()
      if (typed) {
        steps.push('Escape')
        inputOf(typed.place, 'search').focus()
        at = { place: typed.place, field: 'search' }
        typed = undefined
        await key('Escape')
      }
    }
    async function turnAway() {
      await giveUp()
      at = undefined
      ;(document.activeElement as HTMLElement | null)?.blur()
    }
    /** He has turned to a stock on screen. */
    function turnTo(stock: string, ticket: Ticket, isNamed = false) {
      const { wish } = ticket
      const before = !wish.stock && !isBegun(wish) && wish.before?.stock === stock ? wish.before : undefined
      const isStill = wish.stock === stock && !(isNamed && wish.isSent)
      if (!isStill) ticket.wish = before && !before.isSent ? before : { stock }
      if (isStill && !isNamed) return
      ticket.wish.price ||= undefined // that of now
      ticket.wish.quantity ||= undefined
    }

    async function leave(name: 'Enter' | 'Tab') {
      if (!at) return
      const { place, field } = at
      if (field === 'search' && !typed) return
      steps.push(name)
      const before = look()
      await key(name)
      if (field !== 'search') at = field === 'price' ? { place, field: 'quantity' } : undefined
      else choose(before)
    }
    async function typeCode(place: Place, code = oneOf(CODES)) {
      notice()
      steps.push(`${nameOfPlace(place)}: ${code}`)
      const before = look()
      await click(inputOf(place, 'search'))
      if (typed?.isReturned && typed.place !== place) typed = undefined
      if (typed && typed.place !== place) choose(before, true)
      at = { place, field: 'search' }
      touch((active = place))
      inputOf(place, 'search').select()
      for (const letter of code) await key(letter)
      typed = { code, place }
    }
    async function clickInto(ticket: Ticket, field: 'price' | 'quantity') {
      if (!canFocus(inputOf(ticket, field))) return
      steps.push(`into ${nameOfPlace(ticket)}: ${field}`)
      const before = look()
      await click(inputOf(ticket, field))
      if (typed?.isReturned) typed = undefined
      if (typed) choose(before, true)
      at = { place: ticket, field }
      touch((active = ticket))
      inputOf(ticket, field).select()
    }
    async function typeFigure() {
      if (!at || at.field === 'search') return
      const { place, field } = at
      const figure = field === 'price' ? 30 + below(60) : 100 * (3 + below(6))
      steps.push(`${field} ${figure}`)
      const others = () =>
        [...document.querySelectorAll('input')]
          .filter((input) => input !== inputOf(place, field))
          .map(({ value }) => value)
          .join()
      const before = others()
      if (place.wish![field]) inputOf(place, field).select() // he types it anew
      for (const letter of String(figure)) await key(letter)
      const { value } = inputOf(place, field)
      if (Number(value) === figure) {
        Object.assign(place.wish!, { [field]: figure, isSent: false })
        touch((active = place))
      } else note('TYPED', { figure, value, before, now: others() })
    }
    async function order(ticket: Ticket, act: () => unknown) {
      pressed = typed ? {} : { ...ticket.wish }
      sender = ticket
      const before = [orders, told.mock.calls.length].join()
      await act()
      await pass(0)
      const isBusy = !!ticket.element.querySelector('[aria-busy=true]')
      if (!isBusy && before === [orders, told.mock.calls.length].join()) note('SILENT', pressed)
    }
    async function buy(ticket: Ticket) {
      notice()
      steps.push(`BUY in ${nameOfPlace(ticket)}`)
      const before = look()
      touch((active = ticket))
      await order(ticket, () => click(ticket.element.querySelector<HTMLElement>('.side.buy')!))
      if (!typed || inputOf(typed.place, 'search').value) return
      if (typed.isReturned) typed = undefined
      else choose(before, true)
      at = { place: ticket, field: ticket.wish.isAtMarket ? 'quantity' : 'price' }
    }

    const actions: (() => unknown)[] = [
      () => typeCode(oneOf(tickets)),
      () => typeCode(oneOf(panels)),
      () => leave('Enter'),
      () => leave('Enter'),
      () => leave('Tab'),
      typeFigure,
      typeFigure,
      typeFigure,
      () => clickInto(oneOf(tickets), 'price'),
      () => clickInto(oneOf(tickets), 'quantity'),
      () => buy(oneOf(tickets)),
      giveUp,
      async function pickMatch() {
        if (!typed) return
        await pass(6000) // he reads the list
        const input = inputOf(typed.place, 'search')
        const list = document.getElementById(input.getAttribute('aria-controls')!)
        if (input !== document.activeElement || !list) return
        const match = oneOf([...list.querySelectorAll('li')])
        typed.code = /\d{5}/.exec(match.textContent)![0]
        const isByKey = random() < 0.5
        steps.push(`${isByKey ? 'Down to' : 'click on'} ${typed.code}`)
        const before = look()
        while (isByKey && input.getAttribute('aria-activedescendant') !== match.id) await key('ArrowDown')
        await (isByKey ? key('Enter') : click(match))
        choose(before)
      },
      async function changeType() {
        await turnAway()
        const ticket = oneOf(tickets)
        if (!ticket.wish.stock) return
        Object.assign(ticket.wish, { isAtMarket: !ticket.wish.isAtMarket, isSent: false })
        ticket.wish.price ||= undefined // with its type a price comes back
        steps.push(`${nameOfPlace(ticket)} ${ticket.wish.isAtMarket ? 'at market' : 'with a price'}`)
        touch((active = ticket))
        const list = ticket.element.querySelector<HTMLElement>('.order-fields [role=combobox]')!
        await click(list)
        await pass(500)
        const types = document.getElementById(list.getAttribute('aria-controls')!)!.querySelectorAll('li')
        await click(types[ticket.wish.isAtMarket ? 1 : 0]!)
        await pass(500)
      },
      () => {
        steps.push('KEY')
        return order(tickets[0]!, () => {
          void findAnswer('SHORTCUT_TRADE_ACTION')!({ action: 'submit', type: 'buy' })
        })
      },
      /** Who takes his time gets what he wants. */
      async function takeTime() {
        if (random() < 0.5) return
        await giveUp()
        steps.push('CALM')
        isCalm = true
        const ticket = oneOf(tickets)
        await typeCode(ticket, oneOf(known))
        await pass(1000)
        await leave('Enter')
        await pass(1000)
        for (const field of ['price', 'quantity'] as const)
          if (ticket.wish[field] === 0) {
            await clickInto(ticket, field)
            await typeFigure()
          }
        const before = orders
        await buy(ticket)
        await pass(1000)
        if (orders !== before + 1) note('NOT ORDERED', ticket.wish)
        isCalm = false
      },
    ]

    if (quote) {
      const hearsPrice = (ticket: Ticket, stock: string) =>
        ticket.wish.stock === stock && FOLLOWERS.price[groupOf(quote)]!.includes(groupOf(ticket))
      actions.push(
        async function turnToQuote() {
          await turnAway()
          const stock = shownIn(quote)
          if (!stock) return
          steps.push(`click on the quote of ${stock}`)
          active = quote
          await click(quote.element.querySelector('.mini-quote')!)
          if (stock === INDEX) return
          const reached = followersOf(quote)
          const isMeant = hearsPrice(tickets[0]!, stock)
          for (const ticket of reached) turnTo(stock, ticket)
          if (!isMeant) touch(reached[0])
        },
        async function pickPrice() {
          await turnAway()
          const stock = shownIn(quote)
          if (!stock || stock === INDEX) return
          steps.push(`click on a price of ${stock}`)
          active = quote
          const reached = followersOf(quote)
          const taker = tickets.find((ticket) => hearsPrice(ticket, stock)) ?? reached[0]
          await click(quote.element.querySelector('.book-price')!)
          for (const ticket of reached) turnTo(stock, ticket)
          if (taker) Object.assign(taker.wish, { price: BOOK_PRICE, isSent: false })
          touch(taker)
        },
        async function trade() {
          if (tickets.every((ticket) => groupOf(ticket) === NO_GROUP)) return
          await turnAway()
          const symbol = oneOf(known)
          steps.push(`trade ${symbol}`)
          const reached = active && !active.wish ? followersOf(active) : []
          touch(reached[0])
          const linked = tickets.filter((ticket) => groupOf(ticket) !== NO_GROUP)
          const hearing = FOLLOWERS.quote[active && !active.wish ? groupOf(active) : ALL_GROUPS]!
          const ticket = linked.find((one) => hearing.includes(groupOf(one))) ?? linked[0]!
          const followers = reached.includes(ticket) ? reached : [...reached, ...followersOf(ticket)]
          const record = { market: 'hk', symbol, symbolName: nameOf(symbol).name, currentAmount: 0 }
          $bus.$emit('double-click-holding-stock', record as never)
          for (const one of new Set(followers)) turnTo(symbol, one, true)
          touch((active = ticket))
        },
        async function lookAtIndex() {
          await giveUp()
          await typeCode(quote, INDEX)
          await leave('Enter')
          await pass(6000)
        },
        async function changeGroup() {
          await turnAway()
          const panel = oneOf(panels)
          const group = oneOf([NO_GROUP, 1, 2, ALL_GROUPS, ALL_GROUPS])
          steps.push(`${nameOfPlace(panel)} to group ${group}`)
          workspace.setGroup(panel.id, group)
          await pass(6000)
          for (const ticket of tickets) {
            const stock = shownIn(ticket)
            if (stock === ticket.wish.stock) continue
            if (stock) turnTo(stock, ticket)
            else
              ticket.wish = { before: ticket.wish.stock ? { ...ticket.wish, before: undefined } : undefined }
          }
        },
      )
    }

    for (let step = 0; step < STEPS && !faults.length; step++) {
      notice()
      steps.push(`[${panels.map((panel) => shownIn(panel) ?? '-').join()}]`)
      if (isDesk && workspace.ticketInUse.value !== tickets[0]!.id) note('THE KEYS MEAN ANOTHER TICKET')
      for (const { element } of tickets) {
        const shown = element.querySelector('.stock-field')!.textContent
        if (/^\s*【/.test(shown)) note('NAMELESS', shown)
      }
      await oneOf(actions)()
      const time = oneOf([0, 0, 30, 120, 350, 1000, 3000])
      if (time) steps.push(`${time}ms`)
      await pass(time)
    }
    expect(faults).toEqual([])
    expect(orders).toBeGreaterThan(STEPS / 100)
    if (process.env.STEPS) console.info(`${orders} orders`)
  },
)

const { setImmediate } = globalThis
/** As `vi.advanceTimersByTimeAsync`, which waits a real millisecond for each timer. */
async function pass(time: number) {
  let isOver = false
  setTimeout(() => (isOver = true), time)
  while (!isOver) {
    vi.advanceTimersToNextTimer()
    await new Promise<void>((resolve) => setImmediate(resolve))
  }
  const active = document.activeElement as HTMLElement | null
  if (active && !canFocus(active)) active.blur()
}

const canFocus = (element: Element) => !element.closest('.hidden, [inert]')
/** In a browser what is hidden takes no focus, and a field that takes it back as it is left keeps it. */
const { focus } = HTMLElement.prototype
let isMoving = false
let last: HTMLElement | undefined
function moveFocus(this: HTMLElement) {
  if (!canFocus(this)) return
  if (isMoving) {
    last = this // eslint-disable-line @typescript-eslint/no-this-alias
    return
  }
  isMoving = true
  last = undefined
  focus.call(this)
  isMoving = false
  if (last) focus.call(last)
}

/** As a browser does it. */
async function key(name: string) {
  const target = document.activeElement ?? document.body
  const press = new KeyboardEvent('keydown', { key: name, code: name, bubbles: true, cancelable: true })
  if (target.dispatchEvent(press) && target instanceof HTMLInputElement && name.length === 1) {
    const [start, end] = [target.selectionStart ?? 0, target.selectionEnd ?? 0]
    target.value = target.value.slice(0, start) + name + target.value.slice(end)
    target.setSelectionRange(start + 1, start + 1)
    target.dispatchEvent(new InputEvent('input', { bubbles: true, data: name, inputType: 'insertText' }))
  } else if (name === 'Tab' && !press.defaultPrevented) {
    const stops = [...document.querySelectorAll<HTMLInputElement>('input, button')].filter(
      (one) => one.tabIndex >= 0 && !one.disabled && canFocus(one),
    )
    const next = stops[stops.indexOf(target as HTMLInputElement) + 1]
    if (next) next.focus()
    else (target as HTMLElement).blur()
  }
  await pass(oneOf([0, 0, 30, 100]))
}

async function click(element: HTMLElement) {
  const target = element.closest('[inert]')?.parentElement ?? element
  target.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  if (target.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, cancelable: true }))) {
    const focusable = target.closest<HTMLElement>('input, button, [tabindex]')
    if (focusable) focusable.focus()
    else (document.activeElement as HTMLElement | null)?.blur()
  }
  target.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }))
  target.dispatchEvent(new MouseEvent('mouseup', { bubbles: true }))
  target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))
  await pass(0)
}
