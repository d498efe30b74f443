/** What the customer wanted when he pressed a button or a key for an order. */
export interface Wish {
  press: number
  /** None after a code that does not exist: then no order may go out. */
  symbol?: string
  side?: 'B' | 'S'
}

declare global {
  interface Window {
    /** He presses Enter after a code. Without one what he has typed does not exist. */
    choose(symbol?: string): void
    chosen(): string | undefined
    /** How often he was told anything but that an order was placed. */
    told: number
  }
}

/** Carries the wishes of the presses of which an order may have come. */
export const WISHES = 'x-wishes'

/**
 * Runs in each page before the client does, and keeps in mind what the customer has chosen last, wherever he did so and
 * whatever the client makes of it.
 */
export function noteChoices(header: string) {
  let press = 0
  let choice: Omit<Wish, 'press'> = {}
  /** Since the ticket was free. */
  let wishes: Wish[] = []
  let pointed = ''

  window.choose = (symbol) => void (choice = { symbol })
  window.chosen = () => choice.symbol

  function order(side = choice.side) {
    if (!document.querySelector('.stock-trade [aria-busy=true]')) wishes = []
    wishes.push({ ...choice, side, press: ++press })
  }
  addEventListener('keydown', ({ code }) => /^F[12]$/.test(code) && order(code === 'F1' ? 'B' : 'S'), true)
  addEventListener(
    'contextmenu',
    ({ target }) => (pointed = (target as Element).closest<HTMLElement>('[data-code]')?.dataset.code ?? ''),
    true,
  )
  addEventListener(
    'click',
    ({ target }) => {
      const element = target as Element
      const button = element.closest('.stock-trade .side')
      // The hosted edition has one button, for the side that was chosen before.
      if (button) order(button.closest('.option-view') ? choice.side : button.matches('.buy') ? 'B' : 'S')
      const item = element.closest('.pop-menu [role=menuitem]')?.textContent ?? ''
      if (/買|賣/.test(item)) choice = { symbol: pointed, side: item.includes('買') ? 'B' : 'S' }
    },
    true,
  )

  // Not heard where the rows have just moved: nobody means what has come up there.
  addEventListener('click', ({ target }) => {
    const position = (target as Element).closest('button')?.closest('.positions .body .row')
    if (!position) return
    const texts = [...position.querySelectorAll('.cell')].map((cell) => cell.textContent.trim())
    choice = { symbol: texts.find((text) => /^(\d{5,6}|[A-Z]+)$/.test(text)) }
  })

  window.told = 0
  new MutationObserver((changes) => {
    for (const { target, addedNodes } of changes)
      for (const node of [target, ...addedNodes]) {
        const element = node instanceof Element ? node : node.parentElement
        const words = element?.closest('.el-message, .el-overlay')?.textContent
        if (words && !words.includes('提交成功')) window.told++
      }
  }).observe(document, { subtree: true, childList: true, characterData: true })

  const { open } = XMLHttpRequest.prototype
  XMLHttpRequest.prototype.open = function (...args: unknown[]) {
    open.apply(this, args as Parameters<typeof open>)
    if (String(args[1]).includes('order-create'))
      this.setRequestHeader(header, encodeURIComponent(JSON.stringify(wishes)))
  }
}
