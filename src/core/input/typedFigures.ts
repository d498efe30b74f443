/** Fields for a price, a quantity or an amount. */
const FIGURE = 'input[inputmode=decimal]'

export const isFigure = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLInputElement && target.matches(FIGURE)
const select = (target: EventTarget | null) => isFigure(target) && target.select()

/**
 * A figure is typed in one go. After any other press, such as one on a button, of Enter or of a hot key, what the user
 * types takes the place of the figure that stands there: a new quantity must not join the one just ordered. So it is
 * after the click by which he turns to the field, also where it had the keyboard. A second one places the caret, but
 * only between the digits: behind them he may just not be sure that the field has the keyboard.
 */
export function letFiguresBeTypedAnew() {
  /** Its caret is where the user has put it just now, or left it when he went to another window. */
  let placed: EventTarget | null = null
  function leaveCaret(target: EventTarget | null) {
    placed = target
    setTimeout(() => (placed = null))
  }
  /** Where he has typed or clicked last. */
  let inHand: EventTarget | null = null
  let isTyping = false
  let entered: EventTarget | null = null
  window.addEventListener(
    'mousedown',
    ({ target, button, shiftKey }) => {
      if (button || shiftKey) return // what is marked stays so, or grows
      leaveCaret(target)
      entered = target === inHand && target === document.activeElement ? null : target
      inHand = target
      if (entered) isTyping = false
      if (entered && entered !== document.activeElement) select(document.activeElement)
      if (!isFigure(target)) return
      // Within what is marked the browser places no caret until the click is over, and a field comes back marked.
      target.focus({ preventScroll: true })
      target.setSelectionRange(0, 0)
    },
    true,
  )
  window.addEventListener(
    'click',
    ({ target }) => {
      const { value, selectionStart, selectionEnd } = target as HTMLInputElement
      if (selectionStart !== selectionEnd) return // he has dragged over a part
      if (target === entered || (!isTyping && selectionStart === value?.length)) select(target)
    },
    true,
  )
  window.addEventListener(
    'focus',
    ({ target }) => {
      if (!(target instanceof Element)) leaveCaret(document.activeElement)
      else if (target !== placed) select(target)
    },
    true,
  )
  window.addEventListener('keydown', (event) => {
    const { key, target } = event
    // Where they step nothing, they would only put the caret at an end.
    if (isFigure(target) && /^Arrow(Up|Down)$/.test(key)) event.preventDefault()
    const isDone = event.defaultPrevented || key === 'Enter'
    inHand = isDone ? null : target
    isTyping = !isDone
    if (isDone) select(document.activeElement) // the key may have led on to another field
  })
}
