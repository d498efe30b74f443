export interface HotKey {
  side?: 'B' | 'S'
  /** The quantity is worked out after the press. */
  isWhole?: boolean
  cancels?: boolean
}

/** What a press may lead to. Who answers a question about it presses once more. */
export interface Wish {
  presses: number[]
  wanted: Record<string, unknown>
}

/** Carries the wishes of the page that sends an order or a cancel. */
export const WISHES = 'x-wishes'

/** So begins what a page says when a figure is not what was typed. */
export const JOINED = 'Typed'

/**
 * Runs in each page before the client does, and reads from the screen what every press may lead to: of each ticket
 * the order that it shows then, and the order that the user has clicked last.
 */
export function notePresses({
  keys,
  header,
  joined,
}: {
  keys: Record<string, HotKey>
  header: string
  joined: string
}) {
  /** A key held down and the second half of a double click belong to the press before. */
  let press = 0
  /** Undefined where the table was scrolled sideways and did not show it: then it may be any. */
  let clickedOrder: string | undefined = ''
  /** The mouse going up may change the ticket before the click. */
  let pressedStock = ''
  /** In the watch list, and nothing since then. */
  let chosenStock = ''
  const cancels: Wish[] = []
  const orders = new Map<Element, Wish>()

  const isBusy = (ticket: Element) => !!ticket.querySelector('[aria-busy=true]')
  const isSeen = (element: Element) =>
    element.checkVisibility({ visibilityProperty: true, opacityProperty: true })

  /** Nothing while the ticket has not followed the user's choice. */
  function stockOf(ticket: Element) {
    const stock = ticket.querySelector<HTMLElement>('.stock-field')?.innerText.match(/【(.+)\.\w+】/)?.[1]
    return stock && (!chosenStock || stock === chosenStock) ? stock : ''
  }

  const idIn = (row: Element) =>
    [...row.querySelectorAll('.cell')].map((cell) => cell.textContent).find((text) => /^\d{12,}$/.test(text))

  function read(ticket: Element, side: HotKey['side'], isWhole = false) {
    const valueOf = (field: string) => {
      const input = ticket.querySelector<HTMLInputElement>(`${field} input`)
      return Number(input && isSeen(input) ? input.value.replaceAll(',', '') : 0)
    }
    const type = ticket.querySelectorAll<HTMLElement>('.el-select')[1]!.innerText.trim()
    return {
      symbol: stockOf(ticket),
      side,
      type,
      price: valueOf('.mq-price'),
      quantity: isWhole ? undefined : valueOf('.quantity-field'),
    }
  }

  function noteOrder(tickets: Iterable<Element>, { side, isWhole }: HotKey, known = {}) {
    for (const ticket of tickets)
      if (ticket.closest('[inert]')) orders.delete(ticket)
      else if (!isBusy(ticket))
        orders.set(ticket, { presses: [press], wanted: { ...read(ticket, side, isWhole), ...known } })
  }
  const noteCancel = () => cancels.push({ presses: [press], wanted: { orderId: clickedOrder } })

  function noteAnswer(target: Element) {
    if (!target.closest('.el-overlay')) return
    for (const [ticket, { presses }] of orders) if (isBusy(ticket)) presses.push(press)
  }

  addEventListener(
    'keydown',
    ({ code, key, repeat, target }) => {
      if (!repeat) press++
      if (key === 'Enter') chosenStock = ''
      isGoing = /^(Tab|Enter)$/.test(key) && !!(target as Element).closest('.stock-trade')
      if (!/^\d$/.test(key)) reached = null
      const hotKey = keys[code]
      const marked = document.querySelectorAll('.panel-frame.active .stock-trade')
      if (hotKey?.side) noteOrder(marked.length ? marked : document.querySelectorAll('.stock-trade'), hotKey)
      if (hotKey?.cancels) noteCancel()
      noteAnswer(target as Element)
    },
    true,
  )
  addEventListener(
    'mousedown',
    ({ detail, target }) => {
      if (detail < 2) press++
      isGoing = false
      reached = null
      if (!(target as Element).closest('.side')) chosenStock = ''
      const ticket = (target as Element).closest('.stock-trade')
      pressedStock = ticket ? stockOf(ticket) : ''
    },
    true,
  )
  addEventListener(
    'click',
    (event) => {
      const target = event.target as Element
      const button = target.closest('.stock-trade .side')
      const side = button?.matches('.buy') ? 'B' : 'S'
      const known = event.detail ? { symbol: pressedStock } : {}
      if (button) noteOrder([button.closest('.stock-trade')!], { side }, known)
      const row = target.closest('.orders-panel .body .row')
      if (row) clickedOrder = idIn(row)
      if (row && target.closest('button')) noteCancel()
      noteAnswer(target)
      const code = target.closest('.optional-stock-bar li')?.querySelector('.symbol')?.textContent ?? ''
      if (code && event.detail === 1 && !code.startsWith('HS')) chosenStock = code // no index
    },
    true,
  )

  /** By key, to a field of the ticket: what is typed first takes the place of the figure there. */
  let isGoing = false
  let reached: EventTarget | null = null
  addEventListener('focusin', ({ target }) => {
    reached = isGoing && (target as Element).matches('.mq-price input, .quantity-field input') ? target : null
    isGoing = false
  })
  addEventListener(
    'input',
    ({ target }) => {
      const { value } = target as HTMLInputElement
      if (target === reached && value.length > 1) console.error(joined, value)
      reached = null
    },
    true,
  )

  const { open } = XMLHttpRequest.prototype
  XMLHttpRequest.prototype.open = function (...args: unknown[]) {
    open.apply(this, args as Parameters<typeof open>)
    const address = String(args[1])
    const wishes = address.includes('order-create')
      ? [...orders.values()]
      : address.includes('order-cancel') && cancels
    if (wishes) this.setRequestHeader(header, encodeURIComponent(JSON.stringify(wishes)))
  }
}
