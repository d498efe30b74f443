/** Keys that press a button, answer a question or close it. */
const ACTS = /^(Enter|NumpadEnter|Space|Escape)$/

/** Where a click costs money or answers a question. `data-once` marks further places. */
const ONCE = '.el-message-box, .el-dialog__footer, [type=submit], [data-once]'

const WRITING = 'textarea, [contenteditable=true]'
const TEXT_FIELD = `${WRITING}, input:not([type=checkbox], [type=radio], [type=button], [type=submit])`

/** Where each key that is down was pressed. */
const pressedAt = new Map<string, EventTarget | null>()

/**
 * One press acts once, in the place where it was made. A key held down presses no button again, answers no question
 * that has come up meanwhile, and writes nothing into a field that has got the focus since. Of a double click the first
 * alone counts where it would cost money, and the second is for no dialog that has come under the pointer meanwhile. So
 * it is with a key pressed twice.
 */
export function letPressesActOnce() {
  window.addEventListener(
    'keydown',
    (event) => (isHeldOn(event) || isSecondPress(event)) && suppress(event),
    true,
  )
  window.addEventListener(
    'keyup',
    (event) => isOfAnotherPlace(event) && event.stopImmediatePropagation(),
    true,
  )
  window.addEventListener('click', (event) => isSecondClick(event) && suppress(event), true)
  window.addEventListener('input', () => (pressed = undefined), true)
  // A key that comes up in another window is not heard of here.
  window.addEventListener('blur', () => pressedAt.clear())
}

function isHeldOn({ code, key, repeat, isComposing, target }: KeyboardEvent): boolean {
  if (!repeat) pressedAt.set(code, target)
  if (!repeat || isComposing) return false
  const writes = key.length === 1
  if (pressedAt.get(code) !== target) return writes || ACTS.test(code)
  return ACTS.test(code) && !(target as Element).matches?.(writes ? TEXT_FIELD : WRITING)
}

/** In milliseconds: nobody has read a question and answered it so soon. */
const QUICK = 500

/** The last press of a key that answers questions, and nothing since then. */
let pressed: { code: string; dialog: Element | null; time: number } | undefined

function isSecondPress({ code, repeat, target, timeStamp: time }: KeyboardEvent): boolean {
  if (repeat) return false
  const dialog = (target as Element).closest?.('[aria-modal=true]') ?? null
  const isSecond =
    !!dialog && code === pressed?.code && dialog !== pressed.dialog && time - pressed.time < QUICK
  if (isSecond) pressedAt.set(code, null)
  else pressed = /^(Enter|NumpadEnter|Space)$/.test(code) ? { code, dialog, time } : undefined
  return isSecond
}

function isOfAnotherPlace({ code, target }: KeyboardEvent): boolean {
  const place = pressedAt.get(code)
  pressedAt.delete(code)
  return ACTS.test(code) && place !== target
}

/** The dialog, if any, in which the first of several quick clicks was made. */
let clickedIn: Element | null = null

function isSecondClick({ detail, target }: MouseEvent): boolean {
  const dialog = (target as Element).closest('[aria-modal=true]')
  if (detail < 2) clickedIn = dialog
  return detail > 1 && ((!!dialog && dialog !== clickedIn) || !!(target as Element).closest(ONCE))
}

function suppress(event: Event) {
  event.preventDefault()
  event.stopImmediatePropagation()
}
