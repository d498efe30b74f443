import { QUICK } from '../timing'

/** Keys that press a button, answer a question or close it. */
const ACTS = /^(Enter|NumpadEnter|Space|Escape)$/

/** Where a click costs money, answers a question or takes a choice. `data-once` marks further places. */
const ONCE = '.el-message-box, .el-dialog__footer, [type=submit], [role=menuitem], [role=option], [data-once]'

/** What a click can be meant for; all else is the page. */
const AIM = 'button, a, [role^=menuitem], [role=option], .el-popper, [aria-modal=true]'

const WRITING = 'textarea, [contenteditable=true]'
const TEXT_FIELD = `${WRITING}, input:not([type=checkbox], [type=radio], [type=button], [type=submit])`

/** Where each key that is down was pressed. */
const pressedAt = new Map<string, EventTarget | null>()

/**
 * One press acts once, in the place where it was made. A key held down presses no button again, and writes nothing into
 * a field that has got the focus since. No key answers a question that nobody can have read yet: it was meant for what
 * stood there before. Of a double click the first alone counts where it would cost money, and the second is for nothing
 * that has come under the pointer meanwhile: a dialog, or what lay below a menu.
 */
export function letPressesActOnce() {
  window.addEventListener('keydown', (event) => (isHeldOn(event) || isUnread(event)) && suppress(event), true)
  window.addEventListener(
    'keyup',
    (event) => isOfAnotherPlace(event) && event.stopImmediatePropagation(),
    true,
  )
  // Else the panel below a menu would count as touched, and have the hot keys.
  window.addEventListener(
    'pointerdown',
    (event) => isStrayPress(event) && event.stopImmediatePropagation(),
    true,
  )
  // Else the keyboard would go there, and not stay where the first press has sent it.
  window.addEventListener(
    'mousedown',
    (event) => (isStray(event) || isSecondPress(event)) && suppress(event),
    true,
  )
  window.addEventListener('click', (event) => isSecondClick(event) && suppress(event), true)
  window.addEventListener('dblclick', (event) => isStray(event) && suppress(event), true)
  window.addEventListener('focusin', noteQuestion, true)
  // Who fills in a dialog has seen it.
  window.addEventListener('input', ({ target }) => dialogOf(target) && (unreadUntil = 0), true)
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

/** Who has answered too soon was impatient: only a pause tells that he has looked. */
const PAUSE = 750

const dialogOf = (target: EventTarget | null) =>
  (target as Element | null)?.closest?.('[aria-modal=true]') ?? null

/** Comes up at once, and as the trader knows it: who turns to its buttons has seen it. */
const AWAITED = '.order-confirm-dialog'
const QUICK_AWAITED = 400

/** What comes up to be answered, maybe long after the press that has led to it. A form is opened to be filled in. */
const QUESTION = `.el-message-box, ${AWAITED}`

/** The question that got the keyboard last, and until when nobody can have read it. */
let newest: Element | null = null
let unreadUntil = 0

function noteQuestion({ target, timeStamp }: FocusEvent) {
  const question = (target as Element | null)?.closest?.(QUESTION)
  if (!question || question === newest) return
  newest = question
  unreadUntil = timeStamp + (question.matches(AWAITED) ? QUICK_AWAITED : QUICK)
}

/** Who goes on typing has not looked up yet, nor has who presses the same key again and again. */
function isUnread({ code, repeat, target, timeStamp: time }: KeyboardEvent): boolean {
  const dialog = dialogOf(target)
  if (repeat || (dialog && (time >= unreadUntil || !dialog.querySelector(QUESTION)))) return false
  const isAnswer = !!dialog && /^(Enter|NumpadEnter|Space)$/.test(code)
  const isTurnedTo = (isAnswer || /^(Tab|Shift)/.test(code)) && dialog?.querySelector(AWAITED)
  if (!isTurnedTo) unreadUntil = time + (isAnswer ? PAUSE : QUICK)
  if (isAnswer) pressedAt.set(code, null)
  return isAnswer
}

function isOfAnotherPlace({ code, target }: KeyboardEvent): boolean {
  const place = pressedAt.get(code)
  pressedAt.delete(code)
  return ACTS.test(code) && place !== target
}

/** What the first of several quick clicks was meant for; undefined until one is heard. */
let aim: Element | null | undefined = null
let pressed: PointerEvent | undefined

const aimOf = (target: EventTarget | null) => (target as Element).closest(AIM)
const isOffTarget = ({ target }: Event) => aim !== undefined && aimOf(target) !== aim
const isStray = (event: MouseEvent) => event.detail > 1 && isOffTarget(event)

const isSecondPress = ({ detail, target }: MouseEvent) =>
  detail > 1 && !!(target as Element).closest('button, [role=menuitem], [role=option]')?.closest(ONCE)

function isSecondClick(event: MouseEvent): boolean {
  const { detail, target } = event
  if (!detail) return false // it comes from a key
  if (detail > 1 && aim !== undefined) return isOffTarget(event) || !!(target as Element).closest(ONCE)
  aim = aimOf(target)
  return false
}

function isStrayPress(event: PointerEvent): boolean {
  const isAgain = !!pressed && isSoonAfter(event, pressed)
  pressed = event
  // A button that is off hears no click: who goes on until it works clicks it for the first time then.
  if (!isAgain && (event.target as Element).closest(':disabled')) aim = undefined
  return isAgain && isOffTarget(event)
}

/** No pointer that goes down tells the number of its click. */
const isSoonAfter = ({ timeStamp, clientX, clientY }: PointerEvent, before: PointerEvent) =>
  timeStamp - before.timeStamp < QUICK && Math.hypot(clientX - before.clientX, clientY - before.clientY) < 5

function suppress(event: Event) {
  event.preventDefault()
  event.stopImmediatePropagation()
}
