/** Fields for a price, a quantity or an amount. */
const FIGURE = 'input[inputmode=decimal]'

const select = (target: EventTarget | null) =>
  target instanceof HTMLInputElement && target.matches(FIGURE) && target.select()

/**
 * A figure is typed in one go. After any other press, such as one on a button or of a hot key, what the user types
 * takes the place of the figure that stands there: a new quantity must not join the one just ordered. So it is after
 * the click by which he enters the field. A second one places the caret.
 */
export function letFiguresBeTypedAnew() {
  /** Its caret is where the user has put it just now, or left it when he went to another window. */
  let placed: EventTarget | null = null
  function leaveCaret(target: EventTarget | null) {
    placed = target
    setTimeout(() => (placed = null))
  }
  let entered: EventTarget | null = null
  window.addEventListener(
    'mousedown',
    ({ target }) => {
      leaveCaret(target)
      entered = target === document.activeElement ? null : target
      if (entered) select(document.activeElement)
    },
    true,
  )
  window.addEventListener(
    'click',
    ({ target }) => {
      const { selectionStart, selectionEnd } = target as HTMLInputElement
      if (target === entered && selectionStart === selectionEnd) select(target) // else he has dragged over a part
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
  window.addEventListener('keydown', (event) => event.defaultPrevented && select(event.target))
}
